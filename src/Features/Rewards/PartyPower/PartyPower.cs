namespace TovraSDK;

/// <summary>
/// Shows how many more levels earn points in this period. Each such level takes one away: the panel counts down, and then hands
/// over to whoever shows the points.
/// </summary>
public sealed class PartyPower : Singleton<PartyPower, OverlayFactory<PartyPower>>
{
    const float StepAfterSeconds = 0.5f, HideAfterSeconds = 3;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PartyPower>();

    UserRewardConfig? _userRewardConfig;

    static PartyPower() => App.OnReset(() => OnPartyPowerPopupShown = OnPartyPowerPopupAnimationDone = OnPartyPowerAnimationDone = delegate { });

    /// <summary>Raised when the panel comes into view.</summary>
    public static event Action OnPartyPowerPopupShown = delegate { };

    /// <summary>Raised when the panel has shown what it has to show.</summary>
    public static event Action OnPartyPowerPopupAnimationDone = delegate { };

    /// <summary>Raised when the earned points can be shown.</summary>
    public static event Action OnPartyPowerAnimationDone = delegate { };

    /// <summary>Shows how much party power is left, and of how much.</summary>
    public required Label PartyPowerText { get; init; }

    /// <summary>Shows and hides the panel: "Show" counts down, "ShowNone" doesn't.</summary>
    public required Animator PartyPowerAnimator { get; init; }

    /// <summary>The icon that explodes when the panel counts down.</summary>
    public required SceneObject Icon { get; init; }

    /// <summary>The effect that is seen when the icon explodes.</summary>
    public Template? Explosion { get; init; }

    /// <summary>Whether the panel is in view.</summary>
    public bool IsVisible { get; private set; }

    string CurrentText => TextOf(_userRewardConfig!.PartyPower);

    /// <summary>
    /// Counts down for a level that has earned points. For one that earned nothing, <see cref="OnPartyPowerAnimationDone"/> comes
    /// at once.
    /// </summary>
    public void AnimatePartyPower(LevelCompletedResult? result)
    {
        log.Log("AnimatePartyPower()");
        if (result is null) return;
        _userRewardConfig = result.RewardConfig;
        if (!result.EarnedLoyaltyPoints || _userRewardConfig.MaxPartyPower < 1)
        {
            OnPartyPowerAnimationDone();
            return;
        }
        PartyPowerText.Text = TextOf(Math.Min(_userRewardConfig.PartyPower + 1, _userRewardConfig.MaxPartyPower));
        Show("Show");
        Run(UpdatePartyPower());
    }

    /// <summary>Shows how much party power is left, without counting down.</summary>
    public void AnimateNoPartyPower(LevelCompletedResult? result)
    {
        log.Log("AnimateNoPartyPower()");
        if (result is null) return;
        _userRewardConfig = result.RewardConfig;
        PartyPowerText.Text = CurrentText;
        log.Log($"AnimateNoPartyPower() => Set Party Power to {CurrentText}");
        log.Log("AnimateNoPartyPower() => Show Party Power()");
        Show("ShowNone");
    }

    /// <summary>Lets the icon explode.</summary>
    public void DeductPartyPower()
    {
        log.Log("DeductPartyPower()");
        Explosion?.Spawn(Icon);
        SoundEffects.Play(sounds => sounds.partyPowerExplosion);
    }

    /// <summary>Hands over to whoever shows the earned points.</summary>
    public void ShowPoints() => OnPartyPowerAnimationDone();

    /// <summary>Lets the panel leave after some seconds, unless a run has just ended.</summary>
    public void PartyPowerAnimationDone()
    {
        log.Log("PartyPower animation is done.");
        Run(CheckGameStatus());
    }

    /// <summary>Called when the panel has shown what it has to show.</summary>
    public void PartyPowerPopupAnimationDone()
    {
        log.Log("PartyPower popup animation is done.");
        OnPartyPowerPopupAnimationDone();
    }

    /// <summary>Called when the panel comes into view.</summary>
    public void SetIsVisible()
    {
        IsVisible = true;
        OnPartyPowerPopupShown();
    }

    /// <summary>Called when the panel has gone.</summary>
    public void SetIsHidden() => IsVisible = false;

    void Show(string how)
    {
        // The panel may still be up from the last level; then it begins anew.
        PartyPowerAnimator.Active = false;
        PartyPowerAnimator.Active = true;
        PartyPowerAnimator.Set(how, true);
        SoundEffects.Play(sounds => sounds.partyPowerPanelAppear);
    }

    IEnumerator<Wait> UpdatePartyPower()
    {
        yield return new WaitForSecondsUnscaled(StepAfterSeconds);
        log.Log($"UpdatePartyPower() => from {PartyPowerText.Text} to {CurrentText}");
        PartyPowerText.Text = CurrentText;
    }

    IEnumerator<Wait> CheckGameStatus()
    {
        log.Log("CheckGameStatus()");
        yield return new WaitForSecondsUnscaled(HideAfterSeconds);
        if (PlatformGameManager.Instance?.GameStatus is not (PlatformGameState.Win or PlatformGameState.Lose)) HidePanel();
    }

    void HidePanel()
    {
        log.Log("HidePanel()");
        PartyPowerAnimator.Set("Show", false);
        PartyPowerAnimator.Set("ShowNone", false);
    }

    string TextOf(int partyPower) => $"{partyPower}/{_userRewardConfig!.MaxPartyPower}";
}
