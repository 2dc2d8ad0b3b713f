namespace Pelmora.CashOut;

/// <summary>Tell how the last cash-out stands, or why there is none.</summary>
sealed class EndPages
{
    /// <summary>The switch of <see cref="Sending"/>.</summary>
    public const string IsSending = "Sending";

    static readonly BoxStyle paper = new(Looks.Cloud) { Radius = 32 };

    readonly LoadingAnimation done = new();
    readonly SceneObject traveller = Icons.Icon("coin", Area.Center(210, 210));
    readonly SceneObject trophy = Icons.Icon("trophy", Area.Center(190, 190));
    readonly ParticleSystem farewell = Confetti.Burst(40, (800, 1700)), confetti = Confetti.Burst(70, (900, 1900));

    public EndPages(Func<CashOutUI> screen, Func<TovraSDK.CashOut> flow)
    {
        var time = new Label(Looks.Strong with { Color = Looks.Accent });
        var countdown = new SceneObject("Countdown")
        {
            Active = false,
            Area = Popup.Line(110),
            Components = [new Image { Box = Looks.Inset }, new Row { Spacing = 18 }],
            Children = [Icons.Icon("clock", Area.Center(60, 60)), Word.Of(new(Looks.Body) { Text = "Next cash-out:" }), Word.Of(time)],
        };
        Last = new()
        {
            ResetTimer = countdown, ResetTime = time,
            LastCashOutAmount = new(Looks.Title) { Text = "See you soon" },
            LastCashOutBody = new(Looks.Body) { Text = "Your last cash-out wasn't long ago. Come back a little later." },
            LastCashOutSubtext = new(Looks.Caption with { Size = 32 }),
            CompleteTitle = new(Looks.Title), CompleteBody = new(Looks.Body) { MarkColor = Looks.Accent }, CompleteAvailableTitle = new(Looks.Title with { Size = 48 }),
            CompleteAvailableBody = new(Looks.Body) { MarkColor = Looks.Accent },
        };
        Offer = Looks.AccentButton.Button("See what your wallet offers", Popup.Line(120));
        Offer.Active = false;
        TooSoon = Sheet.Build("Too soon", Sheet.HighHead, Icons.Icon("clock", Popup.Line(150)), Sheet.Title(Last.LastCashOutAmount), Sheet.Text(Last.LastCashOutBody), Sheet.Text(Last.LastCashOutSubtext),
            countdown, Offer, Sheet.Next("Done", () => screen().OnCashoutConfirmedButton()), Sheet.Note());
        Complete = Sheet.Build("Complete", Sheet.HighHead, Shine(-155), new("Sign") { Area = Popup.Line(190), Components = [confetti], Children = [trophy] },
            Sheet.Title(Last.CompleteTitle), Sheet.Text(Last.CompleteBody), Popup.Room(4), Sheet.Next("Great!", () => flow().OnCashOutCompleteButtonPressed()), Sheet.Note());

        ProcessingAnimator = new()
        {
            Active = false, RealTime = true,
            States = [new State("Moving", traveller.MoveToY(16, 0.9f, Ease.InOutQuad).AndBack().Repeat())],
        };
        Processing = Sheet.Build("Processing", Sheet.HighHead, Shine(-185),
            new("Sign")
            {
                Area = Popup.Line(250),
                Components = [farewell, done, ProcessingAnimator],
                Children = [traveller],
            },
            Sheet.Title(Last.CompleteAvailableTitle), Sheet.Text(Last.CompleteAvailableBody), Sheet.Text(ProcessingNote), Popup.Room(4),
            Sheet.Next("Done", () => screen().OnCashoutConfirmedButton()), Sheet.Note());

        NotEnough = Sheet.Build("Not enough points", Sheet.Head, Icons.Icon("coin", Popup.Line(150)), Looks.Title.Label("Keep playing!", Popup.Line(92)),
            new("Paper")
            {
                Components = [new Image { Box = paper }, new Column { Padding = new(30), Align = Align.Center }, new FitToContent()],
                Area = Popup.Line(140),
                Children = [new("Text") { Area = Area.Center(Popup.Inner - 60, 100), Components = [NotEnoughText, new FitToContent()] }],
            },
            Bars.Plain(Popup.Line(44), Looks.Inset, 6, Progress),
            Popup.Room(4), Sheet.Next("Earn more", () => screen().ToDashboardScene()));
        Unavailable = Sheet.Build("Unavailable", Sheet.Head, Icons.Icon("alert", Popup.Line(150)), Looks.Title.Label("Not now", Popup.Line(92)), Sheet.Text(Reason), Popup.Room(4), Sheet.Next("Okay", () => screen().ToDashboardScene()));
    }

    static SceneObject BuildSending()
    {
        var coin = Icons.Icon("coin", Area.Center(280, 280));
        coin.Add(Animator.InRealTime(new State("Hopping", coin.MoveToY(60, 0.3f, Ease.OutQuad, from: 0).AndBack().Repeat())));
        return new("Sending")
        {
            Active = false,
            Area = Area.Fill(),
            Children =
            [
                Rays.Build(Area.Top(-760, 1500, 1500), Looks.Accent.WithAlpha(0.12f)),
                new("Coin") { Area = Area.Top(-760, 280, 280), Children = [coin] },
                Looks.Title.Label("Here they go!", Area.Top(-990, 860, 92)),
            ],
        };
    }

    /// <summary>Lays rays behind the sign of a page, as far as its panel goes.</summary>
    static SceneObject Shine(float y) => new("Shine")
    {
        Area = Area.Fill(Looks.Card.OutlineWidth),
        Components = [new Mask { Radius = Looks.Card.Radius - Looks.Card.OutlineWidth }, new LayoutElement { Ignored = true }],
        Children = [Rays.Build(Area.Top(y, 1500, 1500), Looks.Accent.WithAlpha(0.16f))],
    };

    public SceneObject TooSoon { get; }

    public SceneObject Complete { get; }

    public SceneObject Processing { get; }

    /// <summary>What the player sees between the right code and the page that says how the cash-out stands.</summary>
    public SceneObject Sending { get; } = BuildSending();

    public SceneObject NotEnough { get; }

    public SceneObject Unavailable { get; }

    public LastCashOutView Last { get; }

    public SceneObject Offer { get; }

    public Label ProcessingNote { get; } = new(Looks.Caption with { Size = 32 });

    /// <summary>Moves the coin as long as the cash-out is on its way; off until the page has come.</summary>
    public Animator ProcessingAnimator { get; }

    public Label NotEnoughText { get; } = new(Looks.Body with { Color = Looks.Ink }) { Wraps = true };

    public Image Progress { get; } = new() { Box = new(Looks.Accent) { Radius = 16 } };

    public Label Reason { get; } = new(Looks.Body);

    /// <summary>What happens when the page of a cash-out on its way comes: the coin sets out.</summary>
    public Timeline SetOut() => new Timeline()
        .At(0, traveller.ScaleTo(1, 0.5f, Ease.OutBack, from: 0))
        .At(0.15f, () => farewell.Play())
        .At(0.2f, done.ProcesingBitcoinAnimationDone)
        .At(0.7f, done.ProcessingAnimationDone);

    /// <summary>What happens when the page of an arrived cash-out comes.</summary>
    public Timeline Celebrate() => new Timeline().At(0.1f, trophy.ScaleTo(1, 0.6f, Ease.OutBack, from: 0.3f)).At(0.2f, () => confetti.Play());
}
