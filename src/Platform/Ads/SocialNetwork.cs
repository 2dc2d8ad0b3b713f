namespace Pelmora.Platform;

/// <summary>What the social network may learn from the app. On a desktop it learns nothing, whatever is set.</summary>
public static class SocialNetwork
{
    static SocialNetwork() => App.OnReset(() =>
        (CollectsAdvertiserId, LogsAppEvents, AllowsAdvertiserTracking, DataProcessingOptions) = (false, false, false, []));

    /// <summary>Whether it may know the advertising id of the device.</summary>
    public static bool CollectsAdvertiserId { get; set; }

    /// <summary>Whether it is told by itself what happens in the app.</summary>
    public static bool LogsAppEvents { get; set; }

    /// <summary>Whether its advertisers may follow the player.</summary>
    public static bool AllowsAdvertiserTracking { get; set; }

    /// <summary>How it has to treat what it learns.</summary>
    public static IReadOnlyList<string> DataProcessingOptions { get; set; } = [];

    /// <summary>The names of the maker's apps that the network knows.</summary>
    public static IReadOnlyList<string> AppLabels => [];

    /// <summary>The ids of these apps, in the same order.</summary>
    public static IReadOnlyList<string> AppIds => [];
}
