namespace Pelmora.Dashboard;

/// <summary>How many rewards are left in this period.</summary>
static class PartyPowerBar
{
    const float Left = 156, Right = 32, Edge = 5, Radius = 27;

    public static SceneObject Build(out PartyPowerView view)
    {
        var total = new Label(Looks.Strong with { Size = 36, OutlineWidth = 6, Outline = Looks.Ink }) { Text = "?" };
        var fill = new Image { Box = new(Color.Parse("#FF8AC2")) { FillBelow = Color.Parse("#D9468F"), Radius = Radius }, TakesPointer = false, Fill = 0 };
        var bar = new SceneObject("Party power")
        {
            Components = [new Image { Box = Looks.Card }, new LayoutElement { MinWidth = CardColumn.Half, PreferredHeight = CardColumn.Low }],
            Children =
            [
                Icons.Icon("party-power", Area.At(Align.Left, Align.Center, 126, 126, 82)),
                new("Caption") { Area = Area.Fill(Left + 4, 18, Right, 84), Components = [new Label(Looks.Strong) { Text = "Party power", Align = Align.Left }] },
                new("Track")
                {
                    Area = Area.Fill(Left, 74, Right, 22),
                    Components = [new Image { Box = new(Looks.Ink) { Radius = Radius } }],
                    Children = [new("Left") { Area = Area.Fill(Edge), Components = [new Mask { Radius = Radius - Edge }, fill] }, new("Total") { Area = Area.Fill(), Components = [total] }],
                },
            ],
        };
        view = new() { StaminaBar = bar, StaminaTotal = total, StaminaFill = fill };
        return bar;
    }
}
