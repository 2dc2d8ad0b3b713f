namespace Pelmora.Ads;

/// <summary>An ad as a strip along the lower edge of the picture.</summary>
static class Strip
{
    /// <summary>How much of the picture's height it takes; popups leave it free.</summary>
    public const float Part = 0.075f;

    public static SceneObject Build(Poster poster)
    {
        var ground = new Image { Box = new(Color.White) };
        return new("Banner")
        {
            Layer = Layers.AdStrip,
            Components = [new Canvas(), new AdBanner { Ground = ground }],
            Children =
            [
                new("Ground")
                {
                    Area = new() { AnchorMin = Vector2.Zero, AnchorMax = new(1, Part), Extra = default },
                    Components = [ground],
                    Children =
                    [
                        new("Content")
                        {
                            Area = Area.Fill(),
                            Components = [new Image { Box = poster.Ground, TakesPointer = false }, new Row { Spacing = 28 }],
                            Children = [poster.Draw(Area.Center(112, 112)), Word.Of(new(Looks.Strong with { Size = 50 }) { Text = poster.Title })],
                        },
                        Icons.Icon("ad", Area.At(Align.TopLeft, Align.TopLeft, 44, 44, 14, -12)),
                    ],
                },
            ],
        };
    }
}
