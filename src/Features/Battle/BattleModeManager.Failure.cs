/*
 * Leads the player out of a battle that has failed. HandleExceptionAndLeave has Explain log the
 * exception and choose a title and message, then shows them in an alert; dismissing it runs
 * ReturnToDashboard, which leaves once no scene is loading.
 */
namespace TovraSDK;

// What happens when a battle can't go on.
public sealed partial class BattleModeManager
{
    const string TryAgain = "Something has gone wrong! Please try again.";

    void HandleExceptionAndLeave(Exception exception, string source)
    {
        // A destroyed component can no longer run the way back, so nothing is logged or shown
        // then.
        if (IsDestroyed || exception.IsExit()) return;
        var (title, message) = Explain(exception, source);
        ULog.LogError($"{source}: battle config was: {_battleConfig?.ToString() ?? "<null>"}");
        new Alert(title, message, cancelable: false).SetPositiveButton("Okay", null, dismissOnClick: true).SetOnDismiss(() => Run(ReturnToDashboard())).Show();
    }

    static (string Title, string Message) Explain(Exception exception, string source)
    {
        if (exception.TryGetException<FunctionException>(out var call))
        {
            ULog.LogError($"{source}: functions exception: {call.Code}, {call.Message}");
            // Being offline gets its own advice; for other codes the player sees the number, so a
            // code that casts to 7 reads "Error Code F7".
            return call.IsOffline() ? ("Network Error", "You must have a network connection to battle!") : ($"Error Code F{(int)call.Code}", TryAgain);
        }
        if (CloudUtil.TryGetCloudException(exception, out var cloud))
        {
            ULog.LogError($"{source}: {cloud.Code}, {cloud.Message}");
            return ($"Error Code {cloud.Code}", TryAgain);
        }
        ULog.Log(exception, source);
        return ("Something went wrong!", TryAgain);
    }

    IEnumerator<Wait> ReturnToDashboard()
    {
        ULog.LogTagged("waiting to return to dashboard ...", nameof(ReturnToDashboard));
        yield return Wait.While(() => SceneChecker.IsLoading);
        _gameController.ToDashboard();
    }
}
