namespace Pelmora.Game;

/// <summary>The knives that are still to be thrown, and a shadow for each that is gone.</summary>
static class KnivesLeft
{
    // The knives lie across, and closer to each other than they are long.
    const float Length = 130, Width = 39, Tilt = -66, Step = 52;

    static readonly Template<Image> knife = new(() => new("Knife") { Area = Area.Center(Width, Length), LocalAngle = Tilt, Components = [Picture(), new Arrival()] });

    static readonly Template thrown = new(() => new("Thrown") { Area = Area.Fill(), Components = [Picture(), new Departure()] });

    public static SceneObject Build() => new("Knives")
    {
        Area = Area.At(Align.BottomLeft, Align.BottomLeft, Length, 900, 22, 150),
        Components =
        [
            new Column { Spacing = Step - Length, Align = Align.Bottom },
            new KnifeCounter { knifeIcon = knife, activeColor = Color.White, deactiveColor = Color.Black.WithAlpha(0.35f), Thrown = static icon => thrown.Spawn(icon.Object) },
        ],
    };

    static Image Picture() => new() { Sprite = (GameManager.selectedKnifeTemplate ?? KnifeTable.All[0]).Sample.Get<SpriteRenderer>()!.Sprite };

    /// <summary>Lets the knives of a new target spring up one after the other, from below.</summary>
    sealed class Arrival : Component
    {
        protected override void Started() => Object.ScaleTo(1, 0.25f, Ease.OutBack, from: 0).Delay(0.025f * (Object.Parent!.Children.Count - Object.Place)).Play();
    }

    /// <summary>Lets a knife shoot out of the row, point first, when it is thrown.</summary>
    sealed class Departure : Component
    {
        const float Way = 230, Seconds = 0.3f;

        protected override void Started()
        {
            Object.MoveToY(Way, Seconds, Ease.OutQuad).Play();
            Object.FadeTo(0, Seconds, Ease.InQuad).Then(() => Object.Destroy()).Play();
        }
    }
}
