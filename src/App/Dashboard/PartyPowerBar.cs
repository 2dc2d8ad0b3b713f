namespace Pelmora.Dashboard;

/// <summary>How many rewards are left in this period, and when there are new ones. A press tells what that means.</summary>
static class PartyPowerBar
{
    const float Left = 156, Right = 28, Edge = 5, Radius = 23;

    public static SceneObject Build(out PartyPowerView view)
    {
        var total = new Label(Looks.Strong with { Size = 34, OutlineWidth = 6, Outline = Looks.Ink }) { Text = "?" };
        var unit = new Label(Looks.Strong with { Size = 27, OutlineWidth = 6, Outline = Looks.Ink }) { Text = "rewards" };
        var fill = new Image { Box = new(Color.Parse("#FF8AC2")) { FillBelow = Color.Parse("#D9468F"), Radius = Radius }, TakesPointer = false, Fill = 0 };
        var time = new Label(Looks.WallCaption with { Size = 28 }) { Align = Align.Left };
        var refill = new CountdownTimer
        {
            countdownText = time, timerStyle = CountdownTimer.Style.TwoMostSignificant, prefixSuffixFormat = "New in {0}", hasEndText = true, textShownOnEnd = "One for each full bar",
        };
        var bar = new SceneObject("Party power")
        {
            Components =
            [
                new Image { Box = Looks.QuietButton.Box }, new Button { Clicked = new(PartyPowerView.Explain) }, refill,
                new LayoutElement { MinWidth = CardColumn.Half, PreferredHeight = CardColumn.Low },
            ],
            Children =
            [
                Icons.Icon("party-power", Area.At(Align.Left, Align.Center, 126, 126, 82)),
                new("Caption") { Area = Area.Fill(Left + 4, 8, Right, 98), Components = [new Label(Looks.Strong) { Text = "Party power", Align = Align.Left }] },
                new("Track")
                {
                    Area = Area.Fill(Left, 54, Right, 48),
                    Components = [new Image { Box = new(Looks.Ink) { Radius = Radius } }],
                    Children = [new("Left") { Area = Area.Fill(Edge), Components = [new Mask { Radius = Radius - Edge }, fill] }, new("Total") { Area = Area.Fill(), Components = [new Row { Spacing = 8 }], Children = [Word.Of(total), Word.Of(unit)] }],
                },
                new("Time") { Area = Area.Fill(Left + 4, 106, Right, 10), Components = [time] },
            ],
        };
        view = new() { StaminaBar = bar, StaminaTotal = total, StaminaFill = fill, Refill = refill };
        return bar;
    }
}
