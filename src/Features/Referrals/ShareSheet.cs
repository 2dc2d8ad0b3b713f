namespace TovraSDK;

/// <summary>Hands a text to other apps: a desktop has the clipboard and mails for that.</summary>
public sealed class ShareSheet : Component
{
    /// <summary>Where the application puts what the sheet looks like.</summary>
    public const string TemplatePath = "Share Sheet";

    /// <summary>What the text is about.</summary>
    public required Label titleLabel { get; init; }

    public required Label textLabel { get; init; }

    /// <summary>Raised when the text is on the clipboard.</summary>
    public Signal Copied { get; init; } = new();

    /// <summary>Offers a text to be sent.</summary>
    /// <param name="title">What it is about; a mail gets it as its subject.</param>
    /// <param name="text">The text.</param>
    public static void Show(string title, string text) =>
        Assets.Get<Template<ShareSheet>>(TemplatePath).Spawn(set: sheet => (sheet.titleLabel.Text, sheet.textLabel.Text) = (title, text));

    /// <summary>Puts the text on the clipboard.</summary>
    public void Copy()
    {
        Clipboard.Text = textLabel.Text;
        Copied.Raise();
    }

    /// <summary>Begins a mail with the text.</summary>
    public void Mail() => Links.Open($"mailto:?subject={Uri.EscapeDataString(titleLabel.Text)}&body={Uri.EscapeDataString(textLabel.Text)}");
}
