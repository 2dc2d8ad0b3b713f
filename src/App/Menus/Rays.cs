namespace Pelmora.Menus;

/// <summary>Golden rays that turn slowly behind something precious.</summary>
static class Rays
{
    public const string Picture = "art/scene/rays.png";

    public static SceneObject Build(float size, float strength)
    {
        var rays = new SceneObject("Rays")
        {
            Area = Area.Center(size, size),
            Components = [new Image { Sprite = Assets.Sprite(Picture), Color = Looks.Accent.WithAlpha(strength), TakesPointer = false }],
        };
        rays.Add(new Animator { RealTime = true, States = [new("Turning", rays.TurnBy(-360, 40).Repeat())] });
        return rays;
    }
}
