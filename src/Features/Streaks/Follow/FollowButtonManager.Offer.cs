/*
 * Turns the page named in the reward config into a button, asks before leaving the app, and
 * reports the visit. CheckForMedia fetches the config and hands it to Offer, which replaces the
 * page in _currentNetwork and has Initialize spawn the button. Its press leads to PopUpMessage,
 * whose open button runs Leave; that stores the balance, starts CallUserFollowed and opens the
 * address. PopUpMessage and CallUserFollowed both read _currentNetwork, so it has to be filled by
 * Offer first, and ResetPanel empties it again.
 */
namespace TovraSDK;

// The way to the page on offer, and the question before the app is left.
public sealed partial class FollowButtonManager
{
    // With a heading above it the text lies lower.
    static readonly Vector2 belowBanner = new(-607.1f, -186.5f), withoutBanner = new(-607.1f, -156.5f);

    /// <summary>
    /// An empty Network means that nothing is on offer.
    /// </summary>
    FollowNetwork _currentNetwork = new();
    /// <summary>
    /// True only while CheckForMedia awaits the config, so that overlapping calls return at once.
    /// </summary>
    bool _checkMedia;

    /// <summary>The name of a page as players read it.</summary>
    public static string FormatNetworkName(string network) => network is "" ? "" : char.ToUpperInvariant(network[0]) + network[1..].ToLowerInvariant();

    /// <summary>Opens a page outside the app.</summary>
    public static void OpenUrl(string url)
    {
        Links.Open(url);
        Log.Info($"FollowButtonManager: User opened url: {url}");
    }

    /// <summary>Offers the page that the back end wants to be visited, if there is one.</summary>
    public async void CheckForMedia()
    {
        if (IsDestroyed || _checkMedia) return;
        if (rewardWindow.ActiveInScene)
        {
            Log.Warning("FollowButtonManager: CheckForMedia called while reward window is open, ignoring");
            return;
        }
        ULog.Log("FollowButtonManager : Checking for Media");
        _checkMedia = true;
        try
        {
            Object.Place = int.MaxValue; // Drawn above the others.
            // OnUserIdentityChanged compares against this and leaves the offer alone while the
            // same user stays signed in.
            _userSnapshot = Auth.User.Snapshot();
            _userReward = await UserDataManager.Instance.GetUserRewardConfig();
        }
        finally
        {
            // Cleared on failure too; otherwise each later check would return at its first line.
            _checkMedia = false;
        }
        // Both conditions are tested again because either can change during the await. A missing
        // config becomes an empty name with 0 points, which makes Offer clear the panel.
        if (!IsDestroyed && !rewardWindow.ActiveInScene) Offer(_userReward?.FollowNetwork ?? "", _userReward?.FollowTovraReward ?? 0);
    }

    /// <summary>Asks whether the player wants to leave the app for a page.</summary>
    public void PopUpMessage(string url)
    {
        Log.Info("FollowButtonManager: PopUpMessage()");
        var (window, follows, name) = (alertWindow.Children[1].Children[0], _currentNetwork.AllowFollow, FormatNetworkName(_currentNetwork.Network));
        window.Find("Icon")!.Get<Image>()!.Sprite = _currentNetwork.Icon;
        window.Find("amount")!.Get<Label>()!.Text = $"{_userReward?.FollowTovraReward}";
        var text = window.Find("Scroll Snap")!;
        text.LocalPosition = follows ? belowBanner : withoutBanner;
        text.Children[0].Get<Label>()!.Text =
            $"You are about to leave the app to {(follows ? $"follow us on {name}" : $"visit our {name} page")}. Do you still want to proceed?";
        window.Find("Banner")!.Children[0].Get<Label>()!.Text = follows ? "Follow Us!" : "";
        var open = window.Find("Button - Open")!.Get<Button>()!.Clicked;
        // Without this, the handler from an earlier opening would run as well, reporting twice and
        // opening its own address.
        open.Clear();
        open.Add(() => Leave(url));
        alertWindow.Active = true;
    }

    /// <summary>Reports that the player visits the page on offer. The reward arrives with the next rewards.</summary>
    public async void CallUserFollowed()
    {
        Log.Info("FollowButtonManager: CallUserFollowed()");
        // ResetPanel below empties the name, so a second call for the same offer ends here.
        if (_currentNetwork.Network is "")
        {
            Log.Info("FollowButtonManager: CallUserFollowed - currentNetwork is empty");
            return;
        }
        // Must be built before ResetPanel, which replaces _currentNetwork with an empty one.
        Dictionary<string, object?> data = new() { ["followNetwork"] = _currentNetwork.Network, ["followTovraReward"] = _currentNetwork.RewardAmount };
        ResetPanel();
        alertWindow.Active = false;
        (_userSnapshot, LockButton) = (Auth.User.Snapshot(), true);
        try
        {
            await CloudFunctions.CallHttpsFunctionAsync(UserFollowedFunc, data, CloudFunctions.Paying);
            // The visit has been reported by now; cancellation only skips the refresh and is
            // logged without an alert.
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
            // Reached after success, cancellation and failure alike. SetUp skips CheckForMedia as
            // long as this is true.
            LockButton = false;
        }
    }

    // Nothing changes while the same page stays on offer: the player may be about to press.
    void Offer(string network, int points)
    {
        // Name and points must both match: a page offered at 50 and then at 60 is built anew. An
        // empty name always goes on, so that an old offer disappears.
        if (network is not "" && (network, points) == (_currentNetwork.Network, _currentNetwork.RewardAmount)) return;
        // Comes before the lookup, so an unsupported name leaves no button and an empty
        // _currentNetwork.
        ResetPanel();
        ShowReward = App.Focused;
        if (alertWindow.Active)
        {
            ULog.Log("FollowButtonManager: Delete open alert window during media swap");
            alertWindow.Active = false;
        }
        if (network is "") ULog.Log("FollowButtonManager: No Follow Networks");
        else if (medias.FirstOrDefault(media => media.networkName == network) is { } found)
        {
            ULog.Log($"FollowButtonManager: Media Network is found: {network}");
            _currentNetwork = new(network, points, found.icon, found.url, found.color, found.allowFollow);
            Initialize();
        }
        else ULog.LogError($"FollowButtonManager: Media Network is unsupported: {network}");
    }

    void Initialize()
    {
        Log.Info("FollowButtonManager: Creating Follow button");
        var (page, button) = (_currentNetwork, followButtonTemplate.Spawn(Object));
        if (page.AllowFollow) button.CreateFollowButton(page.RewardAmount, page.Icon, page.Url, page.Color);
        else button.CreateFollowButton(page.RewardAmount, page.Icon, page.Url, page.Color, FormatNetworkName(page.Network));
        ULog.Log($"FollowButtonManager: Creating follow button for: {page.Network}{(page.AllowFollow ? "" : " (no follow us text)")}");
    }

    void Leave(string url)
    {
        var (network, points) = (_userReward?.FollowNetwork ?? "", _userReward?.TovraPoints ?? 0);
        // PointsBefore reads the stored value, which keeps the balance from before the visit on
        // display until the thanks.
        CurrentNumber = HeldPoints = points;
        // Not awaited: it runs up to its first await, closing the alert and emptying the panel,
        // and then the address opens without waiting for the answer. The url parameter is
        // unaffected by that reset.
        CallUserFollowed();
        ULog.LogEvent("follow_button_click", "generic_string_param", network);
        ULog.Log($"FollowButtonManager: User followed: {network}  Current points: {points}");
        OpenUrl(url);
    }
}
