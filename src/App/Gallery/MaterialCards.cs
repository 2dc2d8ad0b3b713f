using Pelmora.Streaks;
using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>Pictures and particles whose material changes.</summary>
static class MaterialCards
{
    public static SceneObject[] Build() => [Dissolving(), Glowing(), Sparks()];

    static SceneObject Dissolving()
    {
        var picture = Picture(Badges.Picture(4), 130, 0, 30);
        var image = picture.Get<Image>()!;
        image.Material = Materials.Dissolving();
        var effect = picture.Add(new FloatTweenForImage { target = image, propertyName = "_Dissolve", toValue = 1, loopCount = 0, effectDuration = 1.2f, endDelay = 0.5f, Active = false });
        effect.onEffectEnded.Add(() =>
        {
            effect.Active = false;
            picture.ScaleTo(1, 0.3f, Ease.OutBack, from: 0).Play();
        });
        return Of("FloatTweenForImage", picture, Press("Dissolve", effect.Play));
    }

    static SceneObject Glowing()
    {
        var picture = Picture(StreakCoin.Picture, 130);
        var image = picture.Get<Image>()!;
        image.Material = Materials.Glowing();
        picture.Add(new ColorTweenForImage { target = image, propertyName = "_Glow", toValue = Looks.Text.WithAlpha(0.7f), effectDuration = 0.5f, endDelay = 0.5f, easeType = Ease.InOutQuad });
        return Of("ColorTweenForImage", picture);
    }

    static SceneObject Sparks()
    {
        var sparks = CrystalCard.Sparks(38);
        var fade = new ColorTweenForRenderer { target = sparks, propertyName = "_Light", toValue = Color.Clear, loopCount = 0, Active = false };
        return Of("ColorTweenForRenderer", new SceneObject("Sparks") { Area = Area.Center(10, 10, 0, 34), Components = [sparks, fade] }, Press("Fade", () => fade.Active = !fade.Active));
    }
}
