namespace TovraSDK;

// A cash-out has been made, at once or after the code of a mail.
public sealed partial class CashOutUI
{
    /// <summary>Shows that the cash-out is on its way.</summary>
    public async void CashoutComplete(bool noArgFunction, CashOut.CashoutPlatform platform)
    {
        completeBody.Text = platform.name == "Lightning" ? "Look out for a confirmation email with further details." : $"{platform.name} will send you an email when complete.";
        await UserDataManager.Instance.UpdateUserRewardConfig();
        if (!IsRunning) return;
        ToggleLoading(false);
        CashingOut = true;
        ShowEnd("Processing");
    }

    /// <summary>The code was right, and the view is back.</summary>
    public async void VerifiedCashOut()
    {
        ToggleLoading(true);
        await UserDataManager.Instance.UpdateUserRewardConfig();
        if (IsRunning) Run(GoOnAfterCode());
    }

    /// <summary>The player has left the code for the dashboard: the view ends, too.</summary>
    public void VerifyBackButtonPressed()
    {
        Views.DisableObjectWhenHidden(UIController.View.CashOut, true);
        Views.CashOut!.Object.Active = false;
        ToggleLoading(false);
    }

    /// <summary>The page has come; from now on its coin moves.</summary>
    public void ProcessingAnimationDone() => ProcessingAnimator.Active = true;

    public void ProcessingBitcoinShown() => SoundEffects.Play(sounds => sounds.onCashOut);

    IEnumerator<Wait> GoOnAfterCode()
    {
        yield return Wait.Seconds(SecondsAfterCode);
        CashOut.Instance!.SetCashOutProcessingUI();
        SetBackButton(toDashboard: true);
        CashingOut = true;
        Views.DisableObjectWhenHidden(UIController.View.CashOut, true);
        OnVerified();
    }
}
