using Screen = TovraSDK.CashOutUI;

namespace Pelmora.Tests;

/// <summary>A player with points and a mailbox, who uses nothing but the keyboard.</summary>
sealed class CashOutRun : IDisposable
{
    public const int Points = 5200;
    public const string Address = "pay@example.com", Redeem = "functions/tovrasdk-redeemTovraPoints", Confirm = "functions/handleVerificationCode_V2",
        Config = "functions/tovrasdk-cashoutConfig";

    /// <param name="isGuest">Whether the player has no account yet.</param>
    /// <param name="country">Whether the back end knows where the player lives.</param>
    public CashOutRun(bool isGuest = false, bool country = true)
    {
        Account = new(isGuest);
        Account.Earn(Points);
        if (country) Account.App.End(CloudFunctions.CallHttpsFunctionAsync("tovrasdk-submitCountry", new() { ["countryCode"] = "DE" }));
    }

    public AccountRun Account { get; }

    public Headless App => Account.App;

    /// <summary>The page that is seen.</summary>
    public string Page => Flow.Loading.Active ? "waiting" : UI.UIAnimator.StateName();

    public static TovraSDK.CashOut Flow => TovraSDK.CashOut.Instance!;

    public static Screen UI => Scenes.Find<Screen>()!;

    public int Balance => UserDataManager.Instance.UserRewardConfig!.TovraPoints;

    /// <summary>Opens the cash-out, and waits for a page.</summary>
    public void Open(string page = "Platforms")
    {
        DashboardManager.Instance!.OnCashoutButtonPressed();
        WaitFor(page);
    }

    public void WaitFor(string page)
    {
        App.Until(() => TovraSDK.CashOut.Instance is not null && Page == page, 1 / 60.0);
        App.Run(0.5);
    }

    /// <summary>Goes from the platforms to the last question, and answers it.</summary>
    public void AskForGold()
    {
        Account.Choose("Play Wallet");
        Account.Choose("Play Gold");
        Account.Choose("I have a Play Wallet account");
        App.Type(Address);
        App.Tap(Key.Enter);
        Account.Answer("Cash Out Confirmation", "OK");
    }

    /// <summary>Types the code that came by mail.</summary>
    public void TypeCode()
    {
        Account.Answer("Verify Cash Out Email!", "Okay!");
        Account.Paste(Account.CodeFor(Address));
    }

    /// <summary>Leaves with Escape.</summary>
    public void Leave()
    {
        App.Tap(Key.Escape);
        App.Until(() => UIController.Instance!.IsViewingDashboard(), 1 / 60.0);
    }

    public void Dispose() => Account.Dispose();
}
