namespace TovraSDK;

/// <summary>Leads between the views of the dashboard.</summary>
public sealed class UIController : SingleInstance<UIController>
{
    const string kSLIDE_PRESET_CATEGORY = "Tovra";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UIController>();

    UIView? _currentView;

    /// <summary>The views by name.</summary>
    public enum View { Dashboard, Auth, Account, Verification, CashOut }

    /// <summary>How a view comes.</summary>
    public enum ShowAnimation { FromLeft, FromRight, FromTop, FromBottom, None }

    /// <summary>How a view goes.</summary>
    public enum HideAnimation { ToLeft, ToRight, ToTop, ToBottom, None }

    public required UIView Dashboard { get; init; }

    public required UIView Background { get; init; }

    public UIView? Account { get; init; }

    public UIView? Auth { get; init; }

    public UIView? Verification { get; init; }

    public UIView? CashOut { get; init; }

    /// <summary>Switches an object on when it is off, and off when it is on.</summary>
    public static void ToggleSceneObject(SceneObject thing) => thing.Active = !thing.Active;

    /// <summary>Opens the dashboard.</summary>
    public void ToDashboard() => Open(Dashboard, "dashboard");

    /// <summary>Opens the cash-out.</summary>
    public void ToCashOut() => Open(CashOut, "cashout");

    /// <summary>Opens the account and its settings.</summary>
    public void ToSettings() => Open(Account, "account");

    /// <summary>Opens the sign-in.</summary>
    public void ToAuth() => Open(Auth, "auth");

    /// <summary>The view that was opened last here, if any.</summary>
    public UIView? GetCurrentView() => _currentView;

    /// <summary>A view by its name.</summary>
    public UIView? GetUIView(View view)
    {
        switch (view)
        {
            case View.Dashboard: return Dashboard;
            case View.Auth: return Auth;
            case View.Account: return Account;
            case View.Verification: return Verification;
            case View.CashOut: return CashOut;
            default:
                log.LogError($"The following view is not valid: {view}");
                return null;
        }
    }

    /// <summary>Sets how a view comes the next time.</summary>
    public void ChangeShowAnimation(View view, ShowAnimation direction)
    {
        Log.Info($"UIController: Change {view} to show {direction}");
        GetUIView(view)?.ShowBehavior.LoadPreset(kSLIDE_PRESET_CATEGORY, direction.ToString());
        if (view == View.Dashboard) Background.ShowBehavior.LoadPreset(kSLIDE_PRESET_CATEGORY, direction.ToString());
    }

    /// <summary>Sets how a view goes the next time.</summary>
    public void ChangeHideAnimation(View view, HideAnimation direction)
    {
        Log.Info($"UIController: Change {view} to hide {direction}");
        GetUIView(view)?.HideBehavior.LoadPreset(kSLIDE_PRESET_CATEGORY, direction.ToString());
        if (view == View.Dashboard) Background.HideBehavior.LoadPreset(kSLIDE_PRESET_CATEGORY, direction.ToString());
    }

    /// <summary>Sets how one view goes and another comes the next time; the answer can open it.</summary>
    public UIController PrepareTurn(View from, HideAnimation hide, View to, ShowAnimation show)
    {
        ChangeHideAnimation(from, hide);
        ChangeShowAnimation(to, show);
        return this;
    }

    /// <summary>Sets whether a view's object rests while the view is hidden.</summary>
    public void DisableObjectWhenHidden(View view, bool toggle) => GetUIView(view)?.DisableObjectWhenHidden = toggle;

    /// <summary>Whether the player sees the dashboard and nothing over it.</summary>
    public bool IsViewingDashboard() => Dashboard.State == VisibilityState.Visible
        && IsGone(Auth) && IsGone(Account) && IsGone(Verification) && IsGone(CashOut);

    static bool IsGone(UIView? view) => view is null or { State: VisibilityState.NotVisible };

    void Open(UIView? view, string message)
    {
        _currentView = view;
        GameEventMessage.Send(message);
    }

    // For what opens a view and goes on when the player has left it.

    /// <summary>Opens a view if wanted, and ends when it is in one of the states; without any, when it is visible.</summary>
    public async Task<UIView> WaitForViewStateAsync(View which, bool shouldOpen, CancellationToken cancelToken, params VisibilityState[]? finishStates)
    {
        var view = GetUIView(which) ?? throw new ArgumentOutOfRangeException(nameof(which));
        if (shouldOpen && view.State is not (VisibilityState.Visible or VisibilityState.Showing)) Open(which);
        using var life = this.DestroyedOrExitedCancellationTokenSource(out var own);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(own.Token, cancelToken);
        await Task.Yield();
        await WaitForAsync(view, either.Token, finishStates is { Length: > 0 } ? finishStates : [VisibilityState.Visible]);
        either.Token.ThrowIfCancellationRequested();
        return view;
    }

    /// <summary>Ends when a view is in one of the states, or gone with its scene.</summary>
    public async Task WaitForAsync(UIView view, CancellationToken cancelToken, params VisibilityState[] states)
    {
        using var life = this.DestroyedOrExitedCancellationTokenSource(out var own);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(own.Token, cancelToken);
        do
        {
            await Task.Yield();
            either.Token.ThrowIfCancellationRequested();
        }
        while (!view.IsDestroyed && !states.Contains(view.State));
    }

    void Open(View which)
    {
        switch (which)
        {
            case View.Dashboard: ToDashboard(); break;
            case View.Auth: ToAuth(); break;
            case View.Account: ToSettings(); break;
            case View.CashOut: ToCashOut(); break;
            default: throw new NotImplementedException("not supported: verification view needs a handler. See VerificationHandler");
        }
    }
}
