namespace TovraSDK;

// For what opens a view and goes on when the player has left it.
public sealed partial class UIController
{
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
