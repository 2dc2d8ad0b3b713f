namespace Pelmora.Platform;

/// <summary>The formats of ads that there are; the app has no place for some of them.</summary>
public enum AdFormat { Banner, Interstitial, Native, Rewarded, RewardedInterstitial, SplashScreen }
