namespace TovraSDK.Constants;

/// <summary>Those who can sign a player in.</summary>
public static class Providers
{
    /// <summary>How players know a provider.</summary>
    public static string IdToName(string providerID) => providerID switch
    {
        "facebook.com" => "Facebook",
        "google.com" => "Google",
        "apple.com" => "Apple",
        _ => providerID,
    };

    /// <summary>How to reach a provider; none for one that the apps don't sign in with by themselves.</summary>
    public static ProviderSettings? SettingsOf(string providerID) => providerID switch
    {
        "facebook.com" => AppFamily.Instance.Facebook,
        "google.com" => AppFamily.Instance.Google,
        _ => null,
    };
}
