namespace Pelmora.Tests;

public class PromoTests
{
    [Fact]
    public void After_a_refused_code_one_types_on()
    {
        using var run = new AccountRun(isGuest: true);
        run.Open();
        run.Choose("Promo code");
        run.App.Type("wrong");
        var promo = PromoRedemptionManager.Instance!;
        run.App.ClickOn(promo.submitButton.Object);
        run.App.Until(() => AccountRun.AlertTitle == "Error", 1 / 60.0);
        run.App.Run(0.5);
        run.App.Tap(Key.Enter);
        run.App.Run(0.5);
        run.App.Tap(Key.Space);
        run.App.Type("er");
        Assert.Equal(("wronger", false), (promo.promoCodeInputField.Text, promo.loadingScreen.Active));
    }
}
