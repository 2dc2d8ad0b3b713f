/*
 * Puts the points overlay on a canvas in the kept scene and lets tests change what the back end
 * says. The constructor starts the app, wires the animators and labels, and returns once the
 * balance can be read. After that Earn, Change and SwitchPlayer first edit the shared reply and
 * then make the app fetch it, so the overlay reacts as it would to a real answer. The animations
 * continue after these calls return, and a test moves them on through App.
 */
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

/// <summary>The overlay that shows what a level has earned, without looks, over an app whose back end answers as a test wants.</summary>
sealed class Overlay : IDisposable
{
    readonly CloudRun run;
    /// <summary>
    /// The state of the pretended back end, shared by the level and the reward function. Numbers
    /// are stored as long, because Earn unboxes the balance as long and an int would throw there.
    /// </summary>
    readonly Reply reward = new() { ["adUnitIdList"] = new Reply { ["rewarded"] = "NA" }, ["tovraPoints"] = 1000L, ["multiplier"] = 1.0, ["maxPartyPower"] = 10L };
    readonly Animator panel;

    /// <summary>Starts the app; the balance is 1000.</summary>
    /// <param name="counter">Whether there is a counter to which coins can fly.</param>
    /// <param name="tiers">Whether there are coins at all.</param>
    public Overlay(bool counter = true, bool tiers = true)
    {
        // Each answer is a copy of the reward, so a later Earn cannot change a reply that the app
        // already holds. Cashout is handed out itself, so a test may edit its entries before the
        // next call.
        run = new(instead: name => name is "tovrasdk-levelComplete" or "tovrasdk-userRewardConfig" ? new(reward) : name == "tovrasdk-cashoutConfig" ? Cashout : null);
        TimeEx.Install();
        run.Ready();
        // The default scale is zero, so the popup cannot be seen until its timeline lets it grow.
        var popup = new SceneObject("Panel") { LocalScale = default };
        // The two appearing states can be entered from any state, so a new award may interrupt the
        // one on show. Both then lead to Away without a condition.
        panel = new()
        {
            States =
            [
                new("Away"), new State("Default", Shown(popup)).To("Away"), new State("Multiplier", Shown(popup)).To("Away"),
                State.Any.To("Default", "Points Animation - Appear [Default]").To("Multiplier", "Points Animation - Appear [Multiplier]"),
            ],
        };
        // Two layers in one animator: the first slides the balance in and out, the second keeps
        // whether the player can cash out. It is given to both animator fields of Points below.
        var balance = new Animator
        {
            Layers = [[new State("Away").To("Here", "Slide"), new State("Here").To("Away", "Slide", false)], [new State("No").To("Yes", "CanCashOut").To("Yes", "ReadyInstant").To("Yes", "Bounce"), new State("Yes").To("No", "CanCashOut", false)]],
        };
        var (pulse, fill) = (new ScaleOnEventEffect(), new Image());
        Progress = new() { fillBar = fill };
        // The points are called up at 0.6 s of the Here state, so they follow only when the party
        // power has been shown.
        var party = new Animator { States = [new State("Away").To("Here", "Show").To("Here", "ShowNone"), new State("Here", new Timeline().At(0.6f, () => PartyPower.Instance.ShowPoints())).To("Away", "Show", false)] };
        var canvas = new SceneObject("Canvas") { Components = [new Canvas()] };
        Points = new()
        {
            Canvas = canvas, PopupPanel = popup, ownAnimator = panel, TotalPointsUI = canvas, TotalPointsAnim = balance, canCashOutAnim = balance, CashOutProgress = Progress,
            NumPoints = new(), PreMultiplierPointsEarned = new(), MultiplierText = new(), PostMultiplierPointsEarned = new(), ParticleSpawnPoint = canvas, TextUI = canvas,
            PointsEarned_Slots = new("Slots") { Children = [Slot("Text - Points Earned"), Slot("A"), Slot("B"), Slot("C")] },
            RewardTiers = tiers ? [.. Enumerable.Range(0, 3).Select(_ => new PointsAnimation.RewardTier(Coins))] : [],
        };
        Component[] all = [Points, Progress, panel, balance, party, fill, new PartyPower { PartyPowerText = Power, PartyPowerAnimator = party, Icon = canvas }];
        foreach (var component in all) canvas.Add(component);
        canvas.Add(popup);
        // Without this object the coins find no target, which is the case that counter: false is
        // there to try.
        if (counter) canvas.Add(new SceneObject("Counter") { Components = [pulse, new TovraCoinTarget { scaleOnEventEffect = pulse }] });
        Scenes.Kept.Add(canvas);
        // Waits until the first balance has been fetched and written, so that no test mistakes it
        // for a change of its own.
        App.Until(() => Balance == "1 000");
    }

    /// <summary>What the back end tells about cashing out.</summary>
    public Reply Cashout { get; } = new()
    {
        ["isCashoutAvailable"] = false, ["unavailableCashoutCode"] = "BELOW_MINIMUM_POINTS", ["nextCashoutAvailableAt"] = 0L, ["minRequiredPoints"] = 2000L,
        ["exchangeRate"] = 1.0, ["bitcoinExchangeRate"] = 1.0, ["lastCashout"] = new Reply(),
    };

    public Headless App => run.App;

    public PointsAnimation Points { get; }

    public CashOutProgressDisplay Progress { get; }

    public Label Power { get; } = new();

    public string Balance => Points.NumPoints.Text;

    /// <summary>The numbers that roll past before the earned points.</summary>
    public IEnumerable<int> Decoys => Points.PointsEarned_Slots!.Children.Skip(1).Select(slot => int.Parse(slot.Get<Label>()!.Text));

    /// <summary>The state of the panel that shows what was earned.</summary>
    public string Panel => panel.StateName();

    public void Dispose() => run.Dispose();

    /// <summary>Lets a level earn something.</summary>
    public void Earn(long points, double multiplier = 1, long celebration = 1, long partyPower = 4)
    {
        // Points are added as given and the multiplier is only reported, not applied: Earn(50, 2)
        // takes 1000 to 1050.
        reward["tovraPoints"] = (long)reward["tovraPoints"]! + points;
        (reward["pointsAwarded"], reward["multiplier"], reward["celebrationLevel"], reward["partyPower"]) = (points, multiplier, celebration, partyPower);
        // Returns when the report has been answered, which is earlier than the end of the show.
        App.End(UserDataManager.Instance.ReportLevelCompleted());
    }

    /// <summary>Lets the balance change without a level, as a cash-out or a gift does.</summary>
    public void Change(long balance)
    {
        // Only the balance changes; what the last Earn wrote about its award stays in the reply.
        reward["tovraPoints"] = balance;
        App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
    }

    /// <summary>Lets somebody else play from now on.</summary>
    public void SwitchPlayer(long balance)
    {
        // Set before the change of identity is announced, so that whatever is fetched because of
        // it finds the new balance.
        reward["tovraPoints"] = balance;
        App.End(Auth.User.UpdateCurrentUserAsync(Auth.IdentityChangedEmitCondition.ForceEmit));
    }

    /// <summary>
    /// Grows within 0.1 s, sets off the coins at 0.3 s and shrinks from 0.5 s on. The coins must
    /// start while the popup is still visible.
    /// </summary>
    static Timeline Shown(SceneObject popup) => new Timeline()
        .At(0, popup.ScaleTo(1, 0.1f, from: 0)).At(0.3f, () => PointsAnimation.Instance.PlayExplosionAnimation()).At(0.5f, popup.ScaleTo(0, 0.1f));

    static SceneObject Slot(string name) => new(name) { Components = [new Label()] };

    /// <summary>
    /// The factory makes a new system, animation and reward each time, so several flights can be
    /// under way at once. The short attraction of 0.2 s keeps the tests brief.
    /// </summary>
    static readonly Template<RewardAnimation> Coins = new(() =>
    {
        RewardAnimation reward = null!;
        var system = new ParticleSystem { Bursts = [5], Lifetime = 20, RealTime = true };
        var coins = new ParticleAttractionAnimation
        {
            ownParticleSystem = system, useUnscaledTime = true, timeBeforeParticleAttraction = 0.1f, durationOfAttraction = 0.2f,
            progressChanged = new(part => reward.OnTovraPointProgress(part)), finished = new(() => reward.OnTovraPointAnimationFinished()),
        };
        reward = new() { tovraPointAnimation = coins, IncrementSpeed = 1.2f };
        return new("Coins") { Components = [system, coins, reward] };
    });
}
