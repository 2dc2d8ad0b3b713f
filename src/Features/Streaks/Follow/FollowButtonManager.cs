namespace TovraSDK;

/// <summary>
/// Offers points for a visit to a page of ours. The page opens outside the app; the player is thanked after coming back, and only
/// then the balance counts up.
/// </summary>
public sealed class FollowButtonManager : SingleInstance<FollowButtonManager>
{
    /// <summary>Which part of the way the balance counts up in a second when the player has been thanked.</summary>
    public const float AnimationTime = 0.6f;

    const string UserFollowedFunc = "userFollowed", UserNotifiedOfFollowRewardFunc = "userNotifiedOfFollowReward";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<FollowButtonManager>();

    // With a heading above it the text lies lower.
    static readonly Vector2 belowBanner = new(-607.1f, -186.5f), withoutBanner = new(-607.1f, -156.5f);

    FollowNetwork _currentNetwork = new();
    Auth.UserSnapshot? _userSnapshot;
    bool _claiming;

    /// <summary>A page that the app can offer.</summary>
    /// <param name="networkName">The name by which the back end knows the page.</param>
    /// <param name="color">The colour of the way there.</param>
    /// <param name="icon">The picture on the way there.</param>
    /// <param name="url">The address of the page.</param>
    /// <param name="allowFollow">Whether the player can follow the page, and not only visit it.</param>
    public sealed record Media(string networkName, Color color, Sprite? icon, string url, bool allowFollow);

    /// <summary>Whether the player is here, so that the thanks are seen.</summary>
    public static bool ShowReward => App.Focused;

    /// <summary>Thanks the player. Its first child is the button that fetches the points; the button's first child holds the texts.</summary>
    public required SceneObject rewardWindow { get; init; }

    /// <summary>Asks before the app is left. The first child of its second child holds what is shown.</summary>
    public required SceneObject alertWindow { get; init; }

    /// <summary>Takes all presses while the player has to wait.</summary>
    public required SceneObject loadScreen { get; init; }
    public required Template<FollowButton> followButtonTemplate { get; init; }

    /// <summary>Lets coins fly to the balance.</summary>
    public required CoinFlyAnimation coinAnimation { get; init; }

    /// <summary>All pages that the app can offer.</summary>
    public required IReadOnlyList<Media> medias { get; init; }

    /// <summary>The balance from before the player was thanked.</summary>
    public int InitialNumber { get; private set; }

    /// <summary>The balance as it is seen: without the points for a visit until the player is thanked, then counting up.</summary>
    public static int CurrentNumber => Balance.Shown ?? 0;

    /// <summary>Whether a visit is just being reported; until the answer is known, nothing new is offered.</summary>
    public bool LockButton { get; private set; }

    /// <summary>Whether the player is being thanked.</summary>
    public bool RewardWindowVisible
    {
        get => rewardWindow.Active;
        set
        {
            rewardWindow.Active = value;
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

    /// <summary>The name of a page as players read it.</summary>
    public static string FormatNetworkName(string network) => network is "" ? "" : char.ToUpperInvariant(network[0]) + network[1..].ToLowerInvariant();

    /// <summary>Opens a page outside the app.</summary>
    public static void OpenUrl(string url)
    {
        Links.Open(url);
        Log.Info($"FollowButtonManager: User opened url: {url}");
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
        RewardWindowVisible = false;
        _currentNetwork = new();
    }

    // The way to the page on offer.

    /// <summary>Offers the page that the back end wants to be visited, if there is one.</summary>
    public async void CheckForMedia()
    {
        if (IsDestroyed) return;
        if (rewardWindow.ActiveInScene)
        {
            Log.Warning("FollowButtonManager: CheckForMedia called while reward window is open, ignoring");
            return;
        }
        log.Log("Checking for Media");
        Object.Place = int.MaxValue; // Drawn above the others.
        _userSnapshot = Auth.User.Snapshot();
        var rewards = await UserDataManager.Instance.GetUserRewardConfig();
        if (!IsDestroyed && !rewardWindow.ActiveInScene) Offer(rewards?.FollowNetwork ?? "", rewards?.FollowTovraReward ?? 0);
    }

    /// <summary>Asks whether the player wants to leave the app for a page.</summary>
    public void PopUpMessage(string url)
    {
        Log.Info("FollowButtonManager: PopUpMessage()");
        var (window, follows, name) = (alertWindow.Children[1].Children[0], _currentNetwork.AllowFollow, FormatNetworkName(_currentNetwork.Network));
        window.Find("Icon")!.Get<Image>()!.Sprite = _currentNetwork.Icon;
        window.Find("amount")!.Get<Label>()!.Text = $"{_currentNetwork.RewardAmount}";
        var text = window.Find("Scroll Snap")!;
        text.LocalPosition = follows ? belowBanner : withoutBanner;
        text.Children[0].Get<Label>()!.Text =
            $"You are about to leave the app to {(follows ? $"follow us on {name}" : $"visit our {name} page")}. Do you still want to proceed?";
        window.Find("Banner")!.Children[0].Get<Label>()!.Text = follows ? "Follow Us!" : "";
        window.Find("Button - Open")!.Get<Button>()!.Clicked.Replace(() => Leave(url));
        alertWindow.Active = true;
    }

    /// <summary>Reports that the player visits the page on offer. The reward arrives with the next rewards.</summary>
    public async void CallUserFollowed()
    {
        Log.Info("FollowButtonManager: CallUserFollowed()");
        if (_currentNetwork.Network is "")
        {
            Log.Info("FollowButtonManager: CallUserFollowed - currentNetwork is empty");
            return;
        }
        Dictionary<string, object?> data = new() { ["followNetwork"] = _currentNetwork.Network, ["followTovraReward"] = _currentNetwork.RewardAmount };
        ResetPanel();
        alertWindow.Active = false;
        (_userSnapshot, LockButton) = (Auth.User.Snapshot(), true);
        try
        {
            await CloudFunctions.CallHttpsFunctionAsync(UserFollowedFunc, data, CloudFunctions.Paying);
            Life.ThrowIfCancellationRequested();
            await UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true);
        }
        catch (OperationCanceledException)
        {
            Log.Warning("FollowButtonManager: CallUserFollowed - operation cancelled");
        }
        catch (Exception e)
        {
            TellFailure(e);
        }
        finally
        {
            LockButton = false;
        }
    }

    // The thanks for a visit, and the balance that counts up then.

    /// <summary>Lets the player wait for the thanks, if there are any.</summary>
    public async void SetUpPoints()
    {
        if (IsDestroyed) return;
        Log.Info("FollowButtonManager : Setting Up Dashboard points");
        var rewards = UserDataManager.Instance.UserRewardConfig ?? await UserDataManager.Instance.GetUserRewardConfig();
        if (!IsDestroyed && !RewardWindowVisible && rewards is { HasFollowReward: true }) LoadScreenVisible = true;
    }

    /// <summary>Thanks the player for a visit that nobody has told of yet.</summary>
    public async void CheckForReward(UserRewardConfig? userReward)
    {
        if (IsDestroyed || rewardWindow.ActiveInScene) return;
        Log.Info("FollowButtonManager : Checking for Reward");
        userReward ??= await UserDataManager.Instance.GetUserRewardConfig();
        if (IsDestroyed || rewardWindow.ActiveInScene) return;
        if (_claiming || !ShowReward || userReward is not { HasFollowReward: true })
        {
            log.Log("Reward not found");
            LoadScreenVisible = _claiming;
            return;
        }
        Log.Info("FollowButtonManager: Reward found");
        CloseAlert("follow reward");
        Thank(userReward);
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        ResetPanel();
    }

    protected override void Enabled() => Auth.IdentityChangedImmediate += OnUserIdentityChanged;

    protected override void Disabled() => Auth.IdentityChangedImmediate -= OnUserIdentityChanged;

    // The window stays in view without the keyboard, so nothing is taken back; but thanks that nobody sees can wait.
    protected override void AppFocused(bool focused)
    {
        if (focused && Auth.User.IsAuthenticated) SetUp();
    }

    static void TellFailure(Exception e)
    {
        log.LogError($"ReceiveFollowReward() - Error - {e.Message}");
        Alert.Tell("Follow Reward Failed", "Oops..something went wrong on our end. Please try again.", "Try Again");
    }

    void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        if (user.IsAuthenticated && user.IsSame(_userSnapshot)) return;
        LockButton = false;
        ResetPanel();
        alertWindow.Active = false;
    }

    // Nothing changes while the same page stays on offer: the player may be about to press.
    void Offer(string network, int points)
    {
        if (network is not "" && (network, points) == (_currentNetwork.Network, _currentNetwork.RewardAmount)) return;
        ResetPanel();
        CloseAlert("media swap");
        if (network is "") log.Log("No Follow Networks");
        else if (medias.FirstOrDefault(media => media.networkName == network) is { } found)
        {
            log.Log($"Media Network is found: {network}");
            _currentNetwork = new(network, points, found.icon, found.url, found.color, found.allowFollow);
            Initialize();
        }
        else log.LogError($"Media Network is unsupported: {network}");
    }

    void Initialize()
    {
        Log.Info("FollowButtonManager: Creating Follow button");
        var (page, button) = (_currentNetwork, followButtonTemplate.Spawn(Object));
        if (page.AllowFollow) button.CreateFollowButton(page.RewardAmount, page.Icon, page.Url, page.Color);
        else button.CreateFollowButton(page.RewardAmount, page.Icon, page.Url, page.Color, FormatNetworkName(page.Network));
        log.Log($"Creating follow button for: {page.Network}{(page.AllowFollow ? "" : " (no follow us text)")}");
    }

    void CloseAlert(string why)
    {
        if (!alertWindow.Active) return;
        log.Log($"Delete open alert window during {why}");
        alertWindow.Active = false;
    }

    void Leave(string url)
    {
        var (network, points) = (_currentNetwork.Network, UserDataManager.Instance.UserRewardConfig?.TovraPoints ?? 0);
        CallUserFollowed();
        log.LogEvent("follow_button_click", new AnalyticsParameter("generic_string_param", network));
        log.Log($"User followed: {network}  Current points: {points}");
        OpenUrl(url);
    }

    void Thank(UserRewardConfig reward)
    {
        var button = rewardWindow.Children[0];
        button.Get<Button>()!.Clicked.Replace(() => Claim(reward.NotifyRewardFollowNetwork));
        if (medias.LastOrDefault(media => media.networkName == reward.NotifyRewardFollowNetwork) is { } page)
            button.Children[0].Children[0].Get<Label>()!.Text = page.allowFollow ? "Thanks for following us!" : "Thanks for visiting our page!";
        button.Children[0].Find("amount")!.Get<Label>()!.Text = $"{reward.NotifyRewardFollowTovraReward}";
        RewardWindowVisible = true;
    }

    // No newer rewards came, but the player has been thanked: the points for the visit are on the account already.
    static void TakeAsAnnounced(UserRewardConfig rewards)
    {
        rewards.NotifyRewardFollowTovraReward = 0;
        UserDataManager.Instance.UserRewardConfig = rewards;
    }

    // However this ends, the player can go on: what failed is offered again when the dashboard is set up the next time.
    async void Claim(string? network)
    {
        _claiming = LoadScreenVisible = true;
        try
        {
            await CloudFunctions.CallHttpsFunctionAsync(UserNotifiedOfFollowRewardFunc, new() { ["followNetwork"] = network }, CloudFunctions.Paying);
            InitialNumber = CurrentNumber;
            if (await UserDataManager.Instance.GetUserRewardConfig(forceUpdate: true) is not { } rewards || IsDestroyed) return;
            if (rewards.NotifyRewardFollowNetwork == network) TakeAsAnnounced(rewards);
            coinAnimation.Animate();
            rewardWindow.Children[0].Get<PlayAudio>()?.PlaySound();
            log.Log($"User received reward for: {network}  Earned points: {rewards.TovraPoints - InitialNumber}");
        }
        catch (Exception e)
        {
            if (!IsDestroyed) TellFailure(e);
        }
        finally
        {
            _claiming = false;
            if (!IsDestroyed) LoadScreenVisible = false;
        }
    }
}
