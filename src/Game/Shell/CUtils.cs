namespace Velkard;

/// <summary>Stored switches, and the moments at which the app around the game may show something of its own.</summary>
public static class CUtils
{
    /// <summary>Stores a switch as 1 or 0.</summary>
    public static void SetBool(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);

    /// <summary>A stored switch; only 1 is on.</summary>
    public static bool GetBool(string key, bool defaultValue) => Preferences.GetInt(key, defaultValue ? 1 : 0) == 1;

    /// <summary>Called when a panel opens, where an ad could be shown; this game shows none.</summary>
    public static void ShowInterstitialAd() { }

    /// <summary>Called when the player wants to rate the game; nothing happens, because it has no page in a store.</summary>
    public static void OpenStore() { }
}
