namespace RizizeZUZ;

/// <summary>Shows what shows web pages.</summary>
public sealed class WebViewVersionDisplay : Component
{
    /// <summary>Gets its name.</summary>
    public Label? WebViewPackageNameLabel { get; init; }

    /// <summary>Gets its version.</summary>
    public Label? WebViewPackageVersionLabel { get; init; }

    /// <inheritdoc/>
    protected override void Started()
    {
        WebViewPackageNameLabel?.Text = "WebView Package: " + EnvironmentHelper.WebViewPackageName;
        WebViewPackageVersionLabel?.Text = "WebView Version: " + EnvironmentHelper.WebViewVersionName;
    }
}
