/*
 * Opens the cash-out view when the cash-out button is pressed: at once on a visible dashboard, or,
 * from another scene, after QueuedFlow has led there.
 */
namespace TovraSDK;

/// <summary>Leads to the cash-out from wherever the player sees the balance.</summary>
public sealed class CashOutFlow : QueuedFlow<CashOutFlow>
{
    protected override void Enabled() => PointsAnimation.CashoutButtonPressed += QueueForExecution;

    protected override void Disabled() => PointsAnimation.CashoutButtonPressed -= QueueForExecution;

    protected override bool GetsAlongWithOthers()
    {
        if (!EnvironmentHelper.IsAndroid || !SignInFlow.IsQueued) return true;
        // On Android the cash-out wins: with this flag cleared, SignInFlow doesn't begin when the
        // dashboard starts. The other way round, SignInFlow refuses to queue behind a waiting
        // cash-out.
        SignInFlow.IsQueued = false;
        log.LogError("SignInFlow is already queued but cash out flow will override it");
        return true;
    }

    protected override void Begin()
    {
        log.Log("beginning cash out flow");
        Run(Open());
    }

    IEnumerator<Wait> Open()
    {
        yield return Wait.NextFrame;
        uiController!.PrepareTurn(UIController.View.Dashboard, UIController.HideAnimation.ToTop, UIController.View.CashOut, UIController.ShowAnimation.FromBottom).ToCashOut();
    }
}
