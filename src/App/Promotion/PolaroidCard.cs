namespace Pelmora.Promotion;

/// <summary>A photo of another game that moves now and then.</summary>
static class PolaroidCard
{
    const float Width = 244, Height = 304, Margin = 14, Line = 42;

    static readonly Template<Polaroid> card = new(Card);
    static readonly BoxStyle paper = new(Color.White) { FillBelow = Looks.Cloud, Radius = 14 };

    /// <summary>The place of the photo in a row. It opens when the back end has a photo to show.</summary>
    public static SceneObject Build() => new("Polaroid")
    {
        Area = Area.Center(0, Height),
        Components = [new PolaroidAd { polaroidTemplate = card }, new Unfold { Width = Width }],
    };

    static SceneObject Card()
    {
        var (title, left, right) = (Text(34, Looks.Ink), Text(28, Looks.Ink), Text(28, Looks.Edge));
        var (player, picture) = (new MoviePlayer { Ended = new(clip => clip.After(Clip.Rest, clip.Play)) }, new RawImage { TakesPointer = false });
        var press = new Button();
        return new("Card")
        {
            Area = Area.Center(Width, Height, -18, 8), LocalAngle = 6,
            Components =
            [
                new Image { Box = new(Looks.Ink) { Radius = 18, Shadow = Looks.Below.WithAlpha(0.5f), ShadowOffset = new(0, -8) } },
                press,
                new Polaroid { top = title, bottomLeft = left, bottomRight = right, videoPlayer = player, rawImage = picture, button = press },
            ],
            Children =
            [
                Paper(),
                new("Top") { Area = Area.Top(-Margin / 2 - Line / 2, Width - 2 * Margin, Line), Components = [title] },
                Clip.Build(Area.Fill(Margin, Margin / 2 + Line, Margin, Margin / 2 + Line), picture, player),
                new("Lower left") { Area = Area.Bottom(Margin / 2 + Line / 2, 84, Line, -66), Components = [left] },
                new("Lower right") { Area = Area.Bottom(Margin / 2 + Line / 2, 126, Line, 45), Components = [right] },
            ],
        };
    }

    public static SceneObject Paper() => new("Paper") { Area = Area.Fill(4), Components = [new Image { Box = paper, TakesPointer = false }] };

    static Label Text(float size, Color color) => new(Looks.Strong with { Size = size, Color = color }) { SmallestSize = 14 };
}
