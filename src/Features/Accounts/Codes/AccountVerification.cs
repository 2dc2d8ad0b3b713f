using static TovraSDK.UIController;

namespace TovraSDK;

/// <summary>A code for a change of the account. The account's screen waits below that of the code, and is there again when it goes.</summary>
/// <typeparam name="TReply">What the back end answers to the code.</typeparam>
public abstract class AccountVerification<TReply>(IVerificationHandler handler) : VerificationController(handler)
{
    bool _restoreDisableState, _isOver;

    public override void AboutToShowVerificationView()
    {
        if (UIController.Instance is not { Account: { } account } views) return;
        views.ChangeShowAnimation(View.Verification, ShowAnimation.FromBottom);
        _restoreDisableState = account.DisableObjectWhenHidden;
        account.DisableObjectWhenHidden = false;
    }

    public sealed override async void Verify(string verificationCode)
    {
        try
        {
            var reply = await AskAsync(verificationCode);
            if (!_isOver) React(reply);
        }
        catch (Exception e)
        {
            Log.Log(e, $"{GetType().Name}:{nameof(Verify)}");
            if (!_isOver) Handler.SetInvalidCode();
        }
    }

    public override void UserWantsToCancel()
    {
        try
        {
            HideVerificationView();
            ShowAccountView();
            Cancel();
        }
        finally
        {
            Handler.SetFinished();
        }
    }

    public override void UserHasVerified()
    {
        Log.Log("Done verifying!");
        HideVerificationView();
        ShowAccountView(); // Switched off again when it is hidden, it reads the account anew the next time.
        Complete();
        Handler.SetFinished();
    }

    /// <summary>Sends the code to the back end.</summary>
    protected abstract Task<TReply> AskAsync(string verificationCode);

    /// <summary>Answers through the <see cref="VerificationController.Handler"/> to what the back end said.</summary>
    protected abstract void React(TReply reply);

    /// <summary>Tells whoever waits that the player has left, or couldn't go on.</summary>
    protected abstract void Cancel();

    /// <summary>Tells whoever waits that the code was right.</summary>
    protected abstract void Complete();

    /// <summary>Leaves at once, with an alert that says why.</summary>
    protected void GiveUp(Action alert)
    {
        Handler.AbortVerification();
        alert();
        ShowAccountView();
        Cancel();
        Handler.SetFinished();
    }

    static void HideVerificationView()
    {
        UIController.Instance?.ChangeHideAnimation(View.Verification, HideAnimation.ToBottom);
        UIController.Instance?.Verification?.Hide();
    }

    void ShowAccountView()
    {
        _isOver = true;
        if (UIController.Instance?.Account is not { } account) return;
        account.DisableObjectWhenHidden = _restoreDisableState;
        account.Show(instant: true);
    }
}
