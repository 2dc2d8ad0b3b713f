namespace Pelmora.CashOut;

/// <summary>How much the player has, and beside it what that becomes.</summary>
sealed class ValueBox
{
    const float Height = 176, Y = -300, Welcome = -800, Large = 1.12f, Seconds = 0.45f, Coming = 0.3f, Away = 0.4f;

    static readonly TextStyle small = Looks.Caption with { Size = 26, Bold = true };

    public ValueBox()
    {
        var (coin, number) = (Icons.Icon("coin", Area.Center(84, 84)), Word.Of(Points));
        number.Add(new LayoutElement { MinWidth = 0 }); // A fortune is written smaller.
        Display = new() { pointsText = Points, TovraCoin = coin, listenToUserRewardConfigUpdates = true };
        Becomes = new("Becomes")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Column { Padding = new(28, 0, 0, 0), StretchesWidth = true, Spacing = 2 }],
            Children = [Line(Above, 34), Line(Value, 62), Line(Below, 34)],
        };
        Object = new("Value")
        {
            Area = Area.Top(Y, 860, Height),
            Components = [new Image { Box = Looks.Card }, new Row { StretchesHeight = true, Padding = new(36, 20, 36, 20) }, Display],
            Children =
            [
                new("Points")
                {
                    Components = [new Column { Spacing = 4, StretchesWidth = true }, new LayoutElement { MinWidth = 0, FlexibleWidth = 1 }],
                    Children =
                    [
                        small.Label("YOUR POINTS", Area.Center(340, 34)),
                        new("Number") { Area = Area.Center(360, 96), Components = [new Row { Spacing = 16 }], Children = [coin, number] },
                    ],
                },
                new("Room") { Area = Area.Center(430, 100), Components = [new Unfold { Width = 430 }, new Mask()], Children = [Becomes] },
            ],
        };
    }

    public SceneObject Object { get; }

    /// <summary>What the points become; seen once that is chosen.</summary>
    public SceneObject Becomes { get; }

    public TovraPointsDashboardDisplay Display { get; }

    public Label Points { get; } = new(Looks.Strong with { Size = 72 }) { Text = "?", SmallestSize = 30 };

    public Label Above { get; } = new(small);

    public Label Value { get; } = new(Looks.Strong with { Size = 50, Color = Looks.Accent }) { SmallestSize = 24 };

    public Label Below { get; } = new(small with { Size = 24 });

    /// <summary>Puts the box large into the middle of the view, until there is a page.</summary>
    public void Begin()
    {
        Object.Area!.Position = new(0, Welcome);
        Object.ScaleTo(Large, Seconds, Ease.OutBack, from: 0.9f).Delay(Coming).InRealTime().Play();
    }

    /// <summary>Makes room for a page.</summary>
    public Timeline MakeRoom() => Object.MoveToY(Y, Away, Ease.OutQuart).At(0, Object.ScaleTo(1, Away, Ease.OutQuart));

    static SceneObject Line(Label text, float height) => new("Line") { Area = Area.Center(430, height), Components = [text] };
}
