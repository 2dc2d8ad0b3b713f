namespace Pelmora.Streaks;

/// <summary>The window of the streak: the tier, the way to the next one, streak points, quests, and one way on at its foot.</summary>
static class StreakScreen
{
    const float Width = 1000, Margin = 24, Gap = 18;

    public static readonly ComponentReference<StreakWindow> Reference = new("Streak/Window");

    public static readonly Template<StreakWindow> Template = new(Build);

    static SceneObject Build()
    {
        StreakWindow window = null!;
        var whole = new SceneObject("Streak window");
        var progress = TokenCard.Build(out var progression);
        var points = StreakPointsCard.Build(() => window.OnAttemptedToCollectStreakPoints(), () => window.OnAttemptedToCollectStreakPoints(), () => window.OnCollectionTimerExpired(),
            out var balance, out var collection, out var claim);
        var quests = QuestCard.Build(() => window.OnQuestTimerExpired(), out var list, out var reset);
        SceneObject collect = Forced("Collect your streak points", () => claim.OnClaimButtonPressed(), () => window.OnAttemptedToCollectStreakPoints()),
            claimAll = Forced("Claim your rewards", () => window.OnCollectAllQuestsPressed());
        var content = new SceneObject("Content")
        {
            Area = Area.Column(Width, Margin),
            Components = [new Column { Spacing = Gap, StretchesWidth = true }],
            Children = [Header(() => window.OnInfoButtonPressed()), progress, points, quests],
        };
        var animator = new Animator
        {
            RealTime = true,
            Layers =
            [
                [
                    new State("Loading", content.FadeTo(0, 0)).To("Shown", "Loading", false),
                    new("Shown", content.FadeTo(1, 0).At(0, () => InTurn.Come(content))),
                ],
                [new("Coming", whole.FadeTo(1, 0.12f, from: 0))],
            ],
        };
        var close = ClaimButtons.Build("Continue", Looks.GoButton, Area.Fill(), () => window.Close()).OnEscape().OnEnter();
        close.Get<ClaimButton>()!.buttonText.Text = "Continue";
        content.Add(new("Way on") { Area = Area.Center(Width, 128), Children = [close, collect, claimAll] });
        var canvas = new Canvas { Order = Layers.WindowOrder, HidesAllBelow = true };
        window = new()
        {
            ownCanvas = canvas, progressionDisplay = progression, questListDisplay = list, streakPointsText = balance, collectionDayTimer = collection, claimButton = claim,
            questResetTimer = reset, ownAnimator = animator, closeButton = close.Get<ClaimButton>()!, forcedCollectButton = collect.Get<Button>()!,
            forcedQuestClaimButton = claimAll.Get<Button>()!, infoWindowTemplate = StreakInfo.Template,
        };
        foreach (var component in new Component[] { new PopOut { Panel = content }, canvas, new Wall.Next(), animator, new PauseWhileOpen(), window }) whole.Add(component);
        foreach (var part in new[] { content, Shield.Build() }) whole.Add(part);
        whole.SetLayerRecursively(Layers.Overlay);
        return whole;
    }

    static SceneObject Header(Action explain) => new("Header")
    {
        Area = Area.Center(Width, 104),
        Children =
        [
            Looks.Title.Label("Your streak", Area.Fill(120, 0, 120, 0)),
            Looks.QuietButton.Button("?", Area.At(Align.Right, Align.Right, 96, 96), explain),
        ],
    };

    /// <summary>A button that is the only way on while there is something to claim.</summary>
    static SceneObject Forced(string caption, params Action[] clicked)
    {
        var button = Looks.AccentButton.Button(caption, Area.Fill(), clicked);
        button.Active = false;
        button.Add(new Inviting());
        return button.OnEnter();
    }
}
