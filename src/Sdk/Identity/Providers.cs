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
}
