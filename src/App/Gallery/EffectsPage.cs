using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>What glows, waves, turns and fades.</summary>
static class EffectsPage
{
    public static SceneObject Build() => Cards("Effects",
        Waving(), Stars(), Gradients(), Shadows(), Turning(), Swelling(), Gleam(), Running(), Blurred(), Tint(), Growth(), Presence());

    static SceneObject Waving()
    {
        var text = new Label(Looks.Title) { Text = "Letters in a row" };
        return Of("TextAnimateCurve", new SceneObject("Text")
        {
            Area = Area.Fill(),
            Components = [text, new TextAnimateCurve { label = text, curve = static x => MathF.Sin(x * MathF.Tau), amplitudeMultiplier = 18, speed = 0.4f }],
        });
    }

    static SceneObject Stars() => Of("TwinkleStarEffect", [.. new[] { (110, -130, 10), (80, 0, -25), (130, 130, 20) }.Select(star =>
    {
        var picture = Picture(Spark, star.Item1, star.Item2, star.Item3);
        picture.Add(new TwinkleStarEffect { scaleCurve = Ease.OutQuad, alphaCurve = Ease.Smooth, rotationCurve = static way => way / 4, randomizeStart = true });
        return picture;
    })]);

    static SceneObject Gradients()
    {
        ColorGradient warm = new((0, Looks.Accent), (1, Looks.Danger)), cool = new((0, Looks.Edge), (0.5f, Looks.Below), (1, Looks.Cloud));
        return Of("GradientImage", [.. new[] { GradientImage.Style.Horizontal, GradientImage.Style.Vertical, GradientImage.Style.Both }.Select((style, i) => new SceneObject($"{style}")
        {
            Area = Area.Center(145, 170, (i - 1) * 157),
            Components = [new Image { TakesPointer = false }, new GradientImage { style = style, horizontalGradient = warm, verticalGradient = cool }],
        })]);
    }

    static SceneObject Shadows()
    {
        var text = new SceneObject("Text") { Area = Area.Center(260, 100, -90), Components = [new Label(Looks.Title) { Text = "Shadow" }, Shadow()] };
        var coin = Picture(Coin, 140, 140);
        coin.Add(Shadow());
        return Of("DropShadow", text, coin);

        static DropShadow Shadow() => new() { EffectDistance = new(8, -14), ShadowSpread = new(4), Iterations = 8, effectColor = Color.Black.WithAlpha(0.7f) };
    }

    static SceneObject Turning()
    {
        var (steady, nervous) = (Picture(Rays.Picture, 190, -110), Picture(Blade, 130, 110));
        steady.Add(new RotateImageEffect { rotationPerSecondDegrees = 45 });
        nervous.Add(new RotateImageEffect { style = RotateImageEffect.RotationStyle.Jitter, jitterRangeDegrees = (-12, 12), jitterFrequencySeconds = 0.06f });
        return Of("RotateImageEffect", steady, nervous);
    }

    static SceneObject Swelling()
    {
        var coin = Picture(Coin, 100, 0, 34);
        var swell = coin.Add(new ScaleOnEventEffect { scaleFactorOnHit = 0.25f });
        return Of("ScaleOnEventEffect", coin, Press("Hit", swell.Hit));
    }

    static SceneObject Gleam()
    {
        var stripe = new SceneObject("Stripe") { Area = Area.Center(40, 260), LocalAngle = -20, Components = [new Image { Color = Color.White.WithAlpha(0.5f), TakesPointer = false }] };
        var shine = new Shine { shine = stripe, localXRange = new(-260, 260), speed = 0.7f, delayBetweenCycles = 2, isLooping = true, autoPlay = true };
        var bar = Box(Area.Center(400, 110), Looks.Accent, new Mask { Radius = 16 }, shine);
        bar.Add(stripe);
        return Of("Shine", bar);
    }

    static SceneObject Running()
    {
        var raw = new RawImage { Part = new(0, 0, 1.2f, 0.5f), TakesPointer = false };
        return Of("TextureUvScroller", new SceneObject("Pattern")
        {
            Area = Area.Center(440, 180),
            Components = [raw, new TextureUvScroller { target = raw, textureToScroll = Assets.Texture("art/scene/pattern.png"), scrollSpeed = new(0.05f, 0.02f) }],
        });
    }

    static SceneObject Blurred() => Of("BlurredBlockingOverlay", Picture(Coin, 100, 0, 34), Press("Blur", () =>
    {
        var overlay = BlockingOverlay.CreateBlurOverlay(persistent: false);
        overlay.Blur(0, 1, 0.25f, Ease.OutQuad);
        overlay.ShowLoadingIndicator = true;
        overlay.After(1.5f, () => overlay.Blur(0, 0.25f, Ease.InQuad, () => overlay.Object.Destroy()));
    }));

    static SceneObject Tint()
    {
        var box = Box(Area.Center(300, 80, 0, 34), Color.White);
        box.Get<Image>()!.Color = Looks.Edge;
        var change = new ChangeColorByFactor { targetGraphic = box.Get<Image>(), minColor = Looks.Edge, maxColor = Looks.Accent };
        return Led("ChangeColorByFactor", box, change);
    }

    static SceneObject Growth()
    {
        var change = new ChangeSizeByFactor { propertiesToDrive = ChangeSizeByFactor.DrivenProperties.Width, minWidth = 60, maxWidth = 400 };
        return Led("ChangeSizeByFactor", Box(Area.Center(60, 80, 0, 34), Looks.Accent), change);
    }

    static SceneObject Presence()
    {
        var coin = Picture(Coin, 100, 0, 34);
        return Led("DeactivateSceneObjectByFactor", new("Switch") { Area = Area.Fill(), Children = [coin] }, new DeactivateSceneObjectByFactor { targets = [coin] });
    }

    /// <summary>A change with a button that leads it to its other end.</summary>
    static SceneObject Led(string name, SceneObject thing, ChangeByFactor change)
    {
        thing.Add(change);
        return Of(name, thing, Press("0 or 1", () =>
            Timeline.Change(() => MathF.Max(change.NormalizedFactor, 0), change.SetFactor, change.NormalizedFactor > 0.5f ? 0 : 1, 0.5f, Ease.InOutQuad).OwnedBy(change).Play()));
    }
}
