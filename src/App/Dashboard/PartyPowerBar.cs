namespace Pelmora.Dashboard;

/// <summary>How many rewards are left in this period.</summary>
static class PartyPowerBar
{
    const float Height = 168, Left = 190, Right = 40, Edge = 6, Radius = 24;

    public static SceneObject Build(out PartyPowerView view)
    {
        var total = new Label(Looks.Strong with { Size = 52 }) { Text = "?", Align = Align.TopRight };
        var fill = new Image { Box = new(Color.Parse("#FF8AC2")) { FillBelow = Color.Parse("#D9468F"), Radius = Radius }, TakesPointer = false, Fill = 0 };
        var bar = new SceneObject("Party power")
        {
            Components = [new Image { Box = Looks.Card }, new LayoutElement { MinWidth = 600, PreferredHeight = Height }],
            Children =
            [
                Icons.Icon("party-power", Area.At(Align.Left, Align.Center, 156, 156, 100)),
                new("Text and bar")
                {
                    Area = new() { AnchorMin = Align.Left, AnchorMax = Align.Right, Extra = new(-Left - Right, 116), Position = new((Left - Right) / 2, 0) },
                    Children =
                    [
                        new("Caption") { Area = Area.Fill(), Components = [new Label(Looks.Strong with { Size = 44 }) { Text = "Party power", Align = Align.TopLeft }] },
                        new("Total") { Area = Area.Fill(), Components = [total] },
                        new("Track")
                        {
                            Area = Area.Fill(0, 68, 0, 0),
                            Components = [new Image { Box = new(Looks.Ink) { Radius = Radius } }],
                            Children = [new("Left") { Area = Area.Fill(Edge), Components = [new Mask { Radius = Radius - Edge }, fill] }],
                        },
                    ],
                },
            ],
        };
        view = new() { StaminaBar = bar, StaminaTotal = total, StaminaFill = fill };
        return bar;
    }
}
