namespace Pelmora.CashOut;

/// <summary>The way to the cash-out: a button, or what the player waits for.</summary>
static class CashOutArea
{
    const float Width = 860, Height = 140, IconSize = 76;

    static readonly TextStyle gold = Looks.Strong with { Color = Looks.Accent };

    public static SceneObject Build(out CashOutView view)
    {
        var time = new Label(gold);
        var notEnough = Distance(out var goal, out var progress);
        var processing = Line("Your cash-out is on its way", "clock", Looks.Strong);
        var complete = Line("Cash-out complete!", "check", Looks.GoButton.Caption with { Size = 46 });
        var later = Line("Next cash-out in", "clock", Looks.Strong, Word.Of(time));
        var available = Button("Cash out", Looks.AccentButton, Line("Cash out", "cash-out", Looks.AccentButton.Caption with { Size = 52 }));
        var unavailable = Button("Cash-out state", Looks.QuietButton, Gleam(out var shine), notEnough, processing, complete, later);
        unavailable.Add(shine);
        var distance = Distance(out var guestGoal, out var guestProgress);
        distance.Add(new Image { Box = new(Looks.Below.WithAlpha(0.45f)) { Radius = 32 }, TakesPointer = false });
        view = new()
        {
            CashOutButtonContainer = new("Cash-out") { Active = false, Area = Area.Center(Width, Height), Children = [available, unavailable] },
            SignedOutButtonContainer = Guest(distance), CashOutDistance = distance, CashOutGoal = [goal, guestGoal], CashOutProgress = [progress, guestProgress],
            CashOutButtons = [available], CashOutUnavailableButtons = [unavailable],
            CashOutNotEnoughPoints = [notEnough], CashOutProcessing = [processing], CashOutComplete = [complete], CashOutTimers = [later], CashOutResetTime = [time],
            CashOutGreenBG = Looks.GoButton.Box, CashOutGrayBG = Looks.QuietButton.Box,
        };
        return new("Cash-out area") { Components = [new Column(), new FitToContent()], Children = [view.CashOutButtonContainer, view.SignedOutButtonContainer] };
    }

    static SceneObject Guest(SceneObject distance) => new("Guest")
    {
        Active = false,
        Components = [new Column { Spacing = 24 }, new FitToContent()],
        Children =
        [
            distance,
            Looks.QuietButton.Button("Sign in to keep your points", Area.Center(Width, 112), () => DashboardManager.Instance!.OnAuthButtonPressed()),
        ],
    };

    // How far the player still has to go.
    static SceneObject Distance(out Label goal, out Image progress)
    {
        goal = new(gold);
        progress = new() { Box = new(Color.Parse("#FFDC73")) { FillBelow = Looks.Accent, Radius = 8 }, TakesPointer = false, Fill = 0 };
        return new("Distance")
        {
            Area = Area.Center(Width, Height),
            Children =
            [
                new("Goal")
                {
                    Area = Area.Fill(0, 0, 0, 40),
                    Children = [Line("Cash out from", "cash-out", Looks.Strong, Word.Of(goal), Word.Of(new(Looks.Strong) { Text = "points" }))],
                },
                Bars.Plain(Area.Fill(36, 96, 36, 22), new(Looks.Ink) { Radius = 11 }, 3, progress),
            ],
        };
    }

    static SceneObject Gleam(out Shine shine)
    {
        var stripe = new SceneObject("Stripe")
        {
            Area = Area.Center(70, 240), LocalAngle = -20,
            Components = [new Image { Box = new(Color.White.WithAlpha(0.35f)), TakesPointer = false }],
        };
        shine = new()
        {
            shine = stripe, localXRange = new(-720, 720), speed = 0.9f, isLooping = true, delayBetweenCycles = 2.5f,
            shineTransformOnlyActiveDuringAnimation = true,
        };
        return new("Gleam") { Area = Area.Fill(), Components = [new Mask { Radius = Looks.QuietButton.Box.Radius }], Children = [stripe] };
    }

    static SceneObject Button(string name, ButtonStyle style, params SceneObject[] content) => new(name)
    {
        Area = Area.Fill(),
        Components = [new Image { Box = style.Box }, new Button { Clicked = new(() => DashboardManager.Instance!.OnCashoutButtonPressed()) }],
        Children = content,
    };

    static SceneObject Line(string text, string icon, TextStyle style, params SceneObject[] more) => new(text)
    {
        Area = Area.Fill(),
        Components = [new Row { Spacing = 18 }],
        Children = [Icons.Icon(icon, Area.Center(IconSize, IconSize)), Word.Of(new(style) { Text = text }), .. more],
    };
}
