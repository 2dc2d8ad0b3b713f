namespace Pelmora.Platform;

/// <summary>What the attribution service has to know, and whom it tells.</summary>
/// <param name="AppToken">By what it knows the app.</param>
/// <param name="Succeeded">Hears of every event that the service has taken.</param>
/// <param name="Failed">Hears of every event that it hasn't.</param>
public sealed record AttributionSettings(string AppToken, Action<AttributionResult> Succeeded, Action<AttributionResult> Failed)
{
    /// <summary>Whether the events are real ones, and not those of a trial.</summary>
    public bool IsProduction { get; init; }

    /// <summary>Whether the service writes all it does into the log, or only errors.</summary>
    public bool IsVerbose { get; init; }

    public bool SendsInBackground { get; init; }

    /// <summary>Hears of the link that has brought the player to the shop in which the app was found.</summary>
    public Action<string>? DeferredLinkArrived { get; init; }

    /// <summary>By what the social network knows the app.</summary>
    public string SocialAppId { get; init; } = "";

    /// <summary>By what the maker knows this device.</summary>
    public string ExternalDeviceId { get; init; } = "";

    /// <summary>How long events wait for the player's answer whether they may be followed.</summary>
    public int ConsentWaitingSeconds { get; init; }
}

/// <summary>What came of an event.</summary>
public sealed record AttributionResult(string? EventToken, string Message)
{
    /// <summary>Whether the service sends a failed event again by itself.</summary>
    public bool WillRetry { get; init; }
}
