namespace TovraSDK;

/// <summary>
/// The screen between two games: the balance, what can still be earned, whether it can be cashed out, and the way into the next
/// game. It is built anew for each player and each change of the rewards.
/// </summary>
public sealed partial class DashboardManager : SingleInstance<DashboardManager>
{
    UserRewardConfig? _userRewardConfig;
    Auth.UserSnapshot? _userSnapshot;
    UserDataManager _userDataManager = null!;
    bool _settingUpUI;

    static DashboardManager() => App.OnReset(() => OnUIConfigured = delegate { });

    public delegate void DashboardUIEvent();

    /// <summary>The screen has been built, or that has failed.</summary>
    public static event DashboardUIEvent OnUIConfigured = delegate { };

    /// <summary>Shows the balance; hidden while nobody plays.</summary>
    public SceneObject? LoyaltyPoints { get; init; }

    /// <summary>The balance.</summary>
    public Label LoyaltyPointsTotal { get; init; } = null!;

    /// <summary>Shows the party power; hidden while nobody plays.</summary>
    public SceneObject StaminaBar { get; init; } = null!;

    /// <summary>The party power, and how much there is in a period.</summary>
    public Label StaminaTotal { get; init; } = null!;

    /// <summary>Fills with the party power that is left.</summary>
    public Image? StaminaFill { get; init; }

    /// <summary>Tells that points count more for a while.</summary>
    public SceneObject Multiplier { get; init; } = null!;

    /// <summary>How much more.</summary>
    public Label MultiplierAmount { get; init; } = null!;

    /// <summary>For how long.</summary>
    public Label MultiplierTimer { get; init; } = null!;

    /// <summary>Names the back end, unless it is the players' own.</summary>
    public SceneObject StagingLabel { get; init; } = null!;

    /// <summary>The version of the application.</summary>
    public Label VersionText { get; init; } = null!;

    /// <summary>Ends when the screen has been built the next time, or fails when that takes too long.</summary>
    public static async Task<bool> WaitForUIConfiguredAsync(CancellationTokenSource cancelSource, TimeSpan delay)
    {
        if (!IsCreated) throw new InvalidOperationException("DashboardHandler is not created yet.");
        var configured = MainThread.Completion<bool>();
        OnUIConfigured += Complete;
        return await configured.Task.WithTimeout(cancelSource.Token, delay, () =>
        {
            OnUIConfigured -= Complete;
            Log.Error("it timed out, welp");
        });

        void Complete()
        {
            OnUIConfigured -= Complete;
            configured.TrySetResult(true);
        }
    }

    /// <summary>Builds the screen anew, with fresh rewards if wanted.</summary>
    public async void RefreshUI(bool updateUrc)
    {
        try
        {
            if (updateUrc) await _userDataManager.UpdateUserRewardConfig(forceUpdate: true);
        }
        catch (Exception e)
        {
            Log.Error($"DashboardManager: Error updating user reward config: {e.Message}");
        }
        await Rebuild();
    }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        _userDataManager = UserDataManager.Instance;
        AdMediator.EnsureCreatedIfNotBootedNormally();
        (untilPlay, untilCashOut, untilMultiplierEnds) = (new(TimerText), new([.. CashOutResetTime]), new(MultiplierTimer));
        DisplayLevelManager.SetAnalyticsKeys();
    }

    /// <inheritdoc/>
    protected override void Started() => Run(Begin());

    /// <inheritdoc/>
    protected override void Disabled() => StopListening();

    IEnumerator<Wait> Begin()
    {
        Log.Info($"DashboardManager: Initializing for [{GameConfig.GameName}]");
        VersionText.Text = $"V{App.Version}";
        Log.Info("DashboardManager: Wait for Remote Config to be ready...");
        while (!RemoteConfig.IsReady) yield return Wait.NextFrame;
        Log.Info("DashboardManager: Fetch latest remote configs...");
        RemoteConfig.Instance.UpdateConfigs();
        NameEnvironment();
        Object.Add<UpgradeCheck>();
        SetUpFirst();
    }

    void NameEnvironment()
    {
        StagingLabel.Active = EnvironmentHelper.IsStaging;
        if (StagingLabel.Get<Label>() is not { } label) return;
        (label.Text, label.SmallestSize) = (EnvironmentHelper.StagingLabelText, label.Size / 2);
        if (EnvironmentHelper.IsEmulated) label.Color = new(0, 0, 1);
    }

    // However this ends, the screen has to hear what happens from then on: the cure for a failure may be somebody else signing in.
    async void SetUpFirst()
    {
        await Rebuild();
        if (!IsRunning) return;
        Listen();
        if (!Auth.User.IsSame(_userSnapshot)) OnUserIdentityChanged(Auth.User);
    }
}
