namespace TovraSDK;

/// <summary>
/// Offers points for a visit to a page of ours. The page opens outside the app; the player is thanked after coming back, and only
/// then the balance counts up.
/// </summary>
public sealed partial class FollowButtonManager : SingleInstance<FollowButtonManager>
{
    const string UserFollowedFunc = "userFollowed", UserNotifiedOfFollowRewardFunc = "userNotifiedOfFollowReward";

    UserRewardConfig? _userReward;
    Auth.UserSnapshot? _userSnapshot;

    /// <summary>A page that the app can offer.</summary>
    /// <param name="networkName">The name by which the back end knows the page.</param>
    /// <param name="color">The colour of the way there.</param>
    /// <param name="icon">The picture on the way there.</param>
    /// <param name="url">The address of the page.</param>
    /// <param name="allowFollow">Whether the player can follow the page, and not only visit it.</param>
    public sealed record Media(string networkName, Color color, Sprite? icon, string url, bool allowFollow);

    /// <summary>Thanks the player. Its first child is the button that fetches the points; the button's first child holds the texts.</summary>
    public required SceneObject rewardWindow { get; init; }

    /// <summary>Asks before the app is left. The first child of its second child holds what is shown.</summary>
    public required SceneObject alertWindow { get; init; }

    /// <summary>Takes all presses while the player has to wait.</summary>
    public required SceneObject loadScreen { get; init; }
    public required Template<FollowButton> followButtonTemplate { get; init; }

    /// <summary>The balance, which counts up when the reward is fetched.</summary>
    public required Label NumPoints { get; init; }

    /// <summary>Lets coins fly to the balance.</summary>
    public required CoinFlyAnimation coinAnimation { get; init; }

    /// <summary>Which part of the way the balance counts up in a second.</summary>
    public float AnimationTime { get; init; } = 0.6f;

    /// <summary>All pages that the app can offer.</summary>
    public required IReadOnlyList<Media> medias { get; init; }

    /// <summary>Whether the player is here, so that the thanks are seen.</summary>
    public bool ShowReward { get; set; }

    /// <summary>Whether a visit is just being reported; until the answer is known, nothing new is offered.</summary>
    public bool LockButton { get; private set; }

    /// <summary>Whether the player is being thanked.</summary>
    public bool RewardWindowVisible
    {
        get => rewardWindow.Active;
        set
        {
            rewardWindow.Active = value;
            _rewardShown = true;
            LoadScreenVisible = false;
        }
    }

    /// <summary>Whether the player has to wait.</summary>
    public bool LoadScreenVisible
    {
        set
        {
            if (value && RewardWindowVisible) Log.Warning("FollowButtonManager: Tried to show load screen while reward window is visible; ignoring");
            else loadScreen.Active = value;
        }
    }

    /// <summary>Shows what there is for the current player: the thanks for a visit, and the page on offer.</summary>
    public void SetUp()
    {
        SetUpPoints();
        CheckForReward(null);
        if (!LockButton) CheckForMedia();
    }

    /// <summary>Takes back what is shown.</summary>
    public void ResetPanel()
    {
        if (!App.Running || IsDestroyed) return;
        Object.DestroyAllChildren();
        RewardWindowVisible = _rewardShown = ShowReward = false;
        _currentNetwork = new();
    }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        ResetPanel();
    }

    /// <inheritdoc/>
    protected override void Enabled() => Auth.IdentityChangedImmediate += OnUserIdentityChanged;

    /// <inheritdoc/>
    protected override void Disabled() => Auth.IdentityChangedImmediate -= OnUserIdentityChanged;

    // The window stays in view without the keyboard, so nothing is taken back; but thanks that nobody sees can wait.
    /// <inheritdoc/>
    protected override void AppFocused(bool focused)
    {
        ShowReward = focused;
        if (focused && Auth.User.IsAuthenticated) SetUp();
    }

    void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        if (user.IsAuthenticated && user.IsSame(_userSnapshot)) return;
        (LockButton, _pointsChanging) = (false, false);
        ResetPanel();
        alertWindow.Active = false;
    }
}
