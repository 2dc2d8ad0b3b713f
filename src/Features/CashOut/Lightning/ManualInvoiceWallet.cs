namespace TovraSDK;

/// <summary>Copies the invoice, for any wallet that the player likes.</summary>
public class ManualInvoiceWallet : LightningWallet
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ManualInvoiceWallet>();

    public override bool IsPseudoWallet => true;

    public override bool HandleUrl(string lnurl)
    {
        CopyLnUrlToClipboard(lnurl, TellUserAboutManualInvoice);
        return true;
    }

    /// <summary>Copies an invoice; what is to follow follows only if that worked.</summary>
    public void CopyLnUrlToClipboard(string lnurl, Action successAction)
    {
        if (Clipboard.Copy(lnurl)) successAction();
        else log.LogError($"{WalletID}: the system didn't let the invoice be copied");
    }

    /// <summary>Explains the wallet.</summary>
    public void ShowHelpAlert() => Alert.Tell("Manual Invoice",
        "This is a manual lightning invoice for play values. You can copy it, but no wallet has to take it: they arrive by themselves in a few minutes.");

    /// <summary>Says what to do with a copied invoice.</summary>
    public static void TellUserAboutManualInvoice() => Alert.Tell("Copied!",
        "The invoice has been copied to your clipboard. It is worth play values only, and they arrive by themselves in a few minutes.");
}
