namespace TovraSDK;

/// <summary>Leads a guest to the sign-in from anywhere, and goes along until they have signed in or changed their mind.</summary>
public sealed class SignInFlow : QueuedFlow<SignInFlow>
{
    protected override void Enabled() => FirstRunLoginPrompt.Pressed += QueueForExecution;

    protected override void Disabled() => FirstRunLoginPrompt.Pressed -= QueueForExecution;

    protected override bool GetsAlongWithOthers()
    {
        if (!EnvironmentHelper.IsAndroid || !CashOutFlow.IsQueued) return true;
        log.LogError("SignInFlow should not be queued if cash out flow is already queued");
        return false;
    }

    protected override async void Begin()
    {
        log.Log("beginning sign in flow");
        using var life = this.DestroyedOrExitedCancellationToken(out var destroyed);
        using var loading = TaskUtil.CreateSceneLoadedCancellationToken("loading", out var leaving);
        using var identity = Auth.CreateIdentityChangedCancellationToken(out var signedIn);
        using var any = CancellationTokenSource.CreateLinkedTokenSource(destroyed, leaving, signedIn);
        try
        {
            await SignInIfRequiredAsync(any);
            // Not by an exception: the first one of a run takes long enough for the dashboard to come with a jerk.
            if (any.IsCancellationRequested) log.LogWarning("sign-in flow cancelled");
            else log.Log("sign in flow completed");
        }
        catch (OperationCanceledException e)
        {
            log.LogWarning($"sign-in flow cancelled: {e.Message}");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(SignInFlow));
        }
    }

    /// <summary>Opens the sign-in for a guest, and ends when they have signed in; if they leave it as a guest, the source is cancelled.</summary>
    public async Task SignInIfRequiredAsync(CancellationTokenSource cancelSource)
    {
        if (!Auth.User.IsLimitedAccount) return;
        var token = cancelSource.Token;
        await TaskUtil.WaitForFramesTask(2, token);
        var view = await uiController!.WaitForViewStateAsync(UIController.View.Auth, shouldOpen: true, token);

        var signedIn = MainThread.Completion<bool>();
        using var cancelled = token.Register(() => signedIn.TrySetCanceled(token));
        Auth.IdentityChanged += OnIdentityChanged;
        try
        {
            await Task.WhenAny(signedIn.Task, uiController.WaitForAsync(view, token, VisibilityState.Hiding, VisibilityState.NotVisible));
            token.ThrowIfCancellationRequested();
        }
        finally
        {
            Auth.IdentityChanged -= OnIdentityChanged;
        }
        if (!Auth.User.IsLimitedAccount) return;
        log.Log("the player did not sign in");
        cancelSource.Cancel();

        void OnIdentityChanged(Auth.IProxyUser user)
        {
            if (!user.IsLimitedAccount) signedIn.TrySetResult(true);
        }
    }
}
