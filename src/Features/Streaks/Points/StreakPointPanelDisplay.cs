namespace TovraSDK;

/// <summary>The player's streak points, with the badge of the tier: on the dashboard the way to the streak window, after a level where they count up.</summary>
public sealed class StreakPointPanelDisplay : Component
{
    const string VisibleHash = "Visible", InstantlyVisibleHash = "Instantly Visible", ShiningHash = "Shining";

    ICommand? _onCommandClicked;

    /// <summary>Raised when the panel is ready.</summary>
    public Signal onSetup { get; init; } = new();
    public Button? button { get; init; }
    public required Label streakPointsText { get; init; }

    /// <summary>Moves the panel in while "Visible" is on, in no time with "Instantly Visible".</summary>
    public required Animator panelAnimator { get; init; }

    /// <summary>Lets the panel shine while "Shining" is on.</summary>
    public Animator? shineAnimator { get; init; }
    public required BadgeLoader badgeLoader { get; init; }
    public QuestRewardDisplay? panelIcon { get; init; }

    /// <summary>Whether the number follows the rewards; otherwise whoever owns the panel sets <see cref="StreakPoints"/>.</summary>
    public bool autoUpdateStreakPoints { get; init; } = true;

    /// <summary>Whether the panel shines while the reward of a quest waits.</summary>
    public bool shineWhenClaimableQuestAvailable { get; init; } = true;

    /// <summary>Whether the icon has the effect of the tier.</summary>
    public bool enableTierEffects { get; init; }

    public int StreakPoints { set => streakPointsText.Text = Formatting.FormatTovraPoints(value); }
    public bool Shining { set => shineAnimator?.Set(ShiningHash, value); }
    public bool Interactable { set => button?.Interactable = value; }

    /// <summary>Shows somebody's streak, and says what a press does.</summary>
    public void Setup(UserRewardConfig? currentUrc, ICommand onClick)
    {
        _onCommandClicked = onClick ?? throw new ArgumentNullException(nameof(onClick));
        OnUserRewardConfigUpdated(currentUrc);
        onSetup.Raise();
    }

    /// <summary>Does what a press does.</summary>
    public void Open() => _onCommandClicked?.Execute();

    /// <summary>Lets the panel come.</summary>
    public void SlideIn()
    {
        Object.Active = true;
        panelAnimator.Set(VisibleHash, true);
    }

    /// <summary>Lets the panel leave.</summary>
    public void SlideOut()
    {
        if (!Object.ActiveInScene) return;
        panelAnimator.Reset(InstantlyVisibleHash);
        panelAnimator.Set(VisibleHash, false);
    }

    /// <summary>Shows the panel without a movement.</summary>
    public void ShowInstantly()
    {
        SlideIn();
        panelAnimator.Fire(InstantlyVisibleHash);
    }

    /// <summary>Fetches the number anew.</summary>
    public async void UpdatePointsToCurrentValue()
    {
        if (!App.Running) return;
        streakPointsText.Text = "???";
        var rewards = await UserDataManager.Instance.GetUserRewardConfig();
        if (!IsDestroyed && rewards is not null) StreakPoints = rewards.StreakConfig.Points;
    }

    protected override void Created() => UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;

    protected override void Destroyed() => UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;

    protected override void Enabled()
    {
        if (UserDataManager.Instance.UserRewardConfig is { } rewards) OnUserRewardConfigUpdated(rewards);
        else if (autoUpdateStreakPoints) UpdatePointsToCurrentValue();
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? urc)
    {
        if (urc is null)
        {
            streakPointsText.Text = "???";
            return;
        }
        if (urc.StreakConfig is not { IsEmpty: false } streak) return;
        if (autoUpdateStreakPoints) StreakPoints = streak.Points;
        if (shineWhenClaimableQuestAvailable) Shining = urc.QuestConfig.Any(quest => quest.CanBeClaimed);
        badgeLoader.LoadFireAndForget(streak.CurrentLevel, null);
        if (enableTierEffects) panelIcon?.EnableTierEffect(streak.CurrentLevel.Level);
    }
}
