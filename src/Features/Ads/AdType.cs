namespace TovraSDK;

/// <summary>The formats of ads; analytics know them by name.</summary>
public enum AdType
{
    Rewarded, Interstitial, Banner,

    /// <summary>A format that is switched off.</summary>
    Banned,
}
