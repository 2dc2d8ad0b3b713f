using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>Stands for a cash-out that the player made on the web page.</summary>
public sealed class WebWallet : ManualInvoiceWallet
{
    /// <summary>Explains where the cash-out came from, and leads there.</summary>
    public void ShowWebHelpAlert() =>
        new Alert("Info", "You have cashed out using the website. You can visit our website to see its status or use the confirm button to copy the invoice to your clipboard.", cancelable: true)
            .SetPositiveButton("Okay").SetNegativeButton("Visit", () => Pelmora.Engine.Links.Open(URLs.TOVRA_CASHOUT_WEB)).Show();
}
