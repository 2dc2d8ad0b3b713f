namespace TovraSDK;

// The pages on which the player says where the payout goes, and the ways back from them.
public sealed partial class CashOutUI
{
    const string OwnedAccountSubject = "Time to cash out!", NewAccountSubject = "Let's create your account!",
        ConfirmationAlertSubject = "Cash Out Confirmation",
        ConfirmationAlertBody = "You are about to cash out to <color=#00B5D0><b>{0}</b></color>, are you sure you want to do this?",
        Envelope = "\uF0E0";

    /// <summary>Asks for the address at a platform; before that, without an earlier cash-out there, whether the player has an account.</summary>
    public void ShowOwnForm(bool hasCashedOut, CashOut.CashoutPlatform platform)
    {
        var name = platform.name;
        PreCashoutTitle.Text = CashoutTitle.Text = name;
        CashoutSubject.Text = OwnedAccountSubject;
        CashoutBody.Text = OwnAddress(name);
        InputField.Placeholder = $"{Envelope} {name} Email";
        CreateAccountButton.Text = $"Create a {name} account";
        OwnAccountButton.Text = $"I have a {name} account";
        if (!hasCashedOut) PreCashoutBody.Text = NewAddress(name);
        ShowStep(hasCashedOut ? 2 : 1);
    }

    /// <summary>The player has an account at the platform.</summary>
    public void OnOwnAccountButtonPressed() => GoOn(ownsAccount: true, OwnedAccountSubject, OwnAddress(Platform), OnOwnAccount);

    /// <summary>The player has none yet.</summary>
    public void OnNewAccountButtonPressed() => GoOn(ownsAccount: false, NewAccountSubject, NewAddress(Platform), OnNewAccount);

    /// <summary>Shows the button that goes with what is typed.</summary>
    public void OnFieldValueChanged(string val) => (CashOutButton.Active, GreyCashOutButton.Active) = (val.Contains('@'), !val.Contains('@'));

    /// <summary>Asks the last question.</summary>
    public void ConfirmCashout(bool noArgFunction, CashOut.CashoutPlatform platform) =>
        new Alert(ConfirmationAlertSubject, string.Format(ConfirmationAlertBody, InputField.Text), cancelable: true)
            .SetPositiveButton("OK", () => OnConfirmCashout(), dismissOnClick: true).SetNegativeButton("Cancel", null, dismissOnClick: true).Show();

    /// <summary>Lets both back buttons lead to the dashboard, or to the question for an account.</summary>
    public void SetBackButton(bool toDashboard)
    {
        Action way = toDashboard ? ToDashboardScene : ToStepOne;
        foreach (var button in new[] { BackButton, BackButtonCurrencyPanel }) button.LeadBack(toDashboard ? closeButtonSprite : backButtonSprite, way);
    }

    /// <summary>Asks again whether the player has an account.</summary>
    public void ToStepOne()
    {
        SoundEffects.PlayClick();
        EmailErrorText.Text = "";
        ShowStep(1);
        SetBackButtonStepOne();
    }

    /// <summary>From that question the way back leads to the currencies, and from there to the dashboard.</summary>
    public void SetBackButtonStepOne()
    {
        BackButton.LeadBack(backButtonSprite, () =>
        {
            UIAnimator.Fire("BackToCurrencySelection");
            var currencies = CashOut.Instance!.CurrencySelectionAnimator;
            currencies.Reset("NextPage");
            currencies.Fire("Return");
        });
        BackButtonCurrencyPanel.LeadBack(backButtonSprite, ToDashboardScene);
    }

    /// <summary>Asks for the address.</summary>
    public void ToCashOut()
    {
        ShowStep(2);
        SetBackButton(toDashboard: false);
    }

    static string Platform => CashOut.Instance!.CurrentPlatform.name;

    static string OwnAddress(string platform) => $"This is the {platform} email address that you are cashing out to.";

    static string NewAddress(string platform) => $"Enter the email address you want to use as your {platform} account.";

    void GoOn(bool ownsAccount, string subject, string body, CashoutUIEvent tell)
    {
        SoundEffects.PlayClick();
        ULog.LogEvent("cashout_first_choice", "owns_coinbase_acc", ownsAccount ? 1 : 0);
        (CashoutSubject.Text, CashoutBody.Text) = (subject, body);
        tell();
        ToCashOut();
    }

    void ShowStep(int step)
    {
        UIAnimator.Set("Step 1", step == 1);
        UIAnimator.Set("Step 2", step == 2);
    }
}
