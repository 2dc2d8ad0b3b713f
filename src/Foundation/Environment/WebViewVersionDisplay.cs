namespace RizizeZUZ;

/// <summary>Shows the name and the version of what shows web pages.</summary>
public sealed class WebViewVersionDisplay : Component
{
    /// <summary>The label that gets the name of what shows web pages.</summary>
    public Label? WebViewPackageNameLabel { get; init; }

    /// <summary>The label that gets the version of what shows web pages.</summary>
    public Label? WebViewPackageVersionLabel { get; init; }

    protected override void Started()
    {
        WebViewPackageNameLabel?.Text = "WebView Package: " + EnvironmentHelper.WebViewPackageName;
        WebViewPackageVersionLabel?.Text = "WebView Version: " + EnvironmentHelper.WebViewVersionName;
    }
}
