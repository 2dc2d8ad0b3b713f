namespace Pelmora.Game;

/// <summary>Lies for a moment over a popup that comes amid the throws, so that the next throw doesn't answer it.</summary>
sealed class Shield : Component
{
    const float Seconds = 0.6f;

    public static SceneObject Build() => new("Shield") { Area = Area.Fill(), Components = [new Image { Color = Color.Clear }, new Shield()] };

    protected override void Enabled()
    {
        var cover = Get<Image>()!;
        cover.TakesPointer = true;
        After(Seconds, () => cover.TakesPointer = false);
    }
}
