namespace Pelmora.Game;

/// <summary>
/// Tells how far the player has come, after a boss or at the end of a run: the score counts up, then ribbon and buttons come one after
/// another.
/// </summary>
sealed class ResultPopup : Component
{
    /// <summary>When paper flies for a new best, in seconds.</summary>
    public const float Paper = Counted + 0.1f;

    const float Landed = 0.15f, Counted = 0.5f, Coming = 0.32f;

    // Once the player is on the way, the buttons are locked; that isn't worth a change of looks.
    static readonly ControlLook look = ControlLook.Default with { Disabled = Color.White };

    readonly Label score = new(Looks.Number), stage = new(Looks.Strong with { Size = 48 }), toBeat = new(Looks.Strong with { Size = 48, Color = Looks.Accent });
    readonly Image emblem = new();
    readonly CountdownTimer refill = new()
    {
        countdownText = new(Looks.Body) { SmallestSize = 30 }, timerStyle = CountdownTimer.Style.TwoMostSignificant, prefixSuffixFormat = "No party power left: new in {0}",
    };
    readonly SceneObject power;
    readonly SceneObject rays = Rays.Build(Area.Top(20, 900, 900), Looks.Accent.WithAlpha(0.25f)), best = BestRibbon.Build();
    Label next = null!;
    string usualNext = "";
    Timeline? story;

    public ResultPopup() => power = new("Party power") { Active = false, Area = Popup.Line(50), Components = [refill, refill.countdownText] };

    /// <summary>The icon of a result that is a success whatever the score is.</summary>
    public string? Success { get; init; }

    /// <summary>The ways on, the main one first.</summary>
    public required SceneObject[] Ways { get; init; }

    public ResultView Build(string title)
    {
        var view = Popups.Amid(title,
            rays,
            Popups.Emblem(emblem), Popup.Room(40),
            Looks.Title.Label(title, Popup.Line(90)),
            new("Score") { Area = Popup.Line(120), Components = [score, new RunningNumber { IsCounted = true, Seconds = Counted - Landed, Wait = static () => Landed }] },
            new("Stage") { Area = Popup.Line(50), Components = [new Row { Spacing = 44 }], Children = [Word.Of(stage), Word.Of(toBeat)] },
            best,
            power,
            Ways[0],
            new("Ways") { Area = Popup.Line(116), Components = [new Row { Spacing = 36 }], Children = Ways[1..] });
        view.Add(this);
        next = Ways[0].GetInChildren<Label>()!;
        usualNext = next.Text;
        foreach (var way in Ways) way.Get<Button>()!.Look = look;
        return new(view, score, stage, best, toBeat);
    }

    protected override void Enabled()
    {
        TellPower();
        var isSuccess = rays.Active = Success is not null || best.Active;
        SoundManager.instance?.PlaySingle(isSuccess ? Sounds.Triumph : Sounds.Defeat, 1);
        emblem.Sprite = Icons.Sprite(Success ?? (isSuccess ? "crown" : "broken"));

        var reveal = isSuccess && Success is null ? Counted : Landed; // Nobody knows of a crown before the score has counted up.
        story = new Timeline()
            .At(reveal, emblem.Object.ScaleTo(1, Coming, Ease.OutBack, from: 0))
            .At(reveal, rays.ScaleTo(1, Coming, Ease.OutBack, from: 0))
            .At(Counted, score.Object.PunchScale(new(0.14f), Coming, vibrato: 1))
            .At(Counted, best.ScaleTo(1, Coming, Ease.OutBack, from: 0));
        if (best.Active) story.At(Paper, static () => SoundEffects.Play(static sounds => sounds.confettiExplosion));
        story.InRealTime().Play();
    }

    protected override void Disabled() => story?.Kill();

    // The last reward may be counted while the popup is up already.
    protected override void Step() => TellPower();

    /// <summary>Without party power the main way ends at the dashboard, and says so.</summary>
    void TellPower()
    {
        var rewards = UserDataManager.Instance.UserRewardConfig;
        var isOut = rewards is { IsWaitingForNextPeriod: true };
        if (isOut == power.Active) return;
        if (isOut) refill.SetEndTime(DateTimeOffset.FromUnixTimeMilliseconds(rewards!.NextRewardPeriodResetAt).UtcDateTime, notifyStart: false);
        power.Active = isOut;
        next.Text = isOut ? "To the dashboard" : usualNext;
    }
}
