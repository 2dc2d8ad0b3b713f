/*
 * Opens the page of the old wallet in a running app and checks that it switches itself off, shows
 * no balance and refuses to copy a private key.
 */
namespace Features.Tests;

public class B3Tests
{
    [Fact]
    public void ThePageOfTheOldWalletClosesItself()
    {
        using var run = new CloudRun();
        run.Ready();
        var it = new B3WalletOverview
        {
            walletBalance = new(), walletBalanceUnavailableContainer = new(), walletAddress = new(), walletAddressCopied = new(), walletPrivateKey = new(), privateKeyCopied = new(),
        };
        // The balance label gets a child object of its own, so it can count as active although the
        // page around it is off.
        Scenes.Kept.Add(new SceneObject("Page") { Components = [it], Children = [new("Balance") { Components = [it.walletBalance] }] });
        run.App.Until(() => !it.Object.Active);
        // Accepts null even after the page has closed, and shows "N/A" for it.
        it.OnUserRewardConfigUpdated(null);
        Assert.Equal(("N/A", true, false), (it.walletBalance.Text, it.walletBalance.Object.Active, it.walletBalanceUnavailableContainer.Active));
        Assert.Throws<InvalidOperationException>(it.OnClipPrivateKeyButtonPressed);
        Assert.False(B3Wallet.HasWallet());
    }
}
