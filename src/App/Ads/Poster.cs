namespace Pelmora.Ads;

/// <summary>What an ad says and shows, in whatever format.</summary>
/// <param name="Id">The ad's name in reports.</param>
/// <param name="Title">The promise.</param>
/// <param name="Text">A sentence that keeps it, or is worth knowing.</param>
/// <param name="Picture">What it is about.</param>
/// <param name="Light">The colour of the light behind the picture.</param>
sealed record Poster(string Id, string Title, string Text, string Picture, Color Light)
{
    /// <summary>The files of the pictures that all posters share.</summary>
    public static IEnumerable<string> Pictures => [Rays.Picture, Backdrop.Spot, Sparkles.Picture];

    /// <summary>How large the picture is on a whole screen.</summary>
    public float Size { get; init; } = 820;

    /// <summary>How far the picture leans, in degrees.</summary>
    public float Tilt { get; init; }

    /// <summary>The ground, in the colour of the light.</summary>
    public BoxStyle Ground => Looks.Background with { Fill = Color.Mix(Looks.Background.Fill, Light, 0.12f) };

    /// <summary>The picture, as large as its place allows.</summary>
    public SceneObject Draw(Area area) => new("Picture")
    {
        Area = area, LocalAngle = Tilt,
        Components = [new Image { Sprite = Assets.Sprite(Picture), KeepsAspect = true, TakesPointer = false }],
    };
}
