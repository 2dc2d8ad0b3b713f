namespace Pelmora.Platform;

/// <summary>How the last fetch of the remote configuration went.</summary>
public enum FetchStatus
{
    /// <summary>No fetch has ended yet, or a new one is under way.</summary>
    Pending,
    /// <summary>The values are here.</summary>
    Success,
    /// <summary>The values didn't come.</summary>
    Failure,
}

/// <summary>Why a fetch of the remote configuration failed.</summary>
public enum FetchFailure
{
    /// <summary>The fetch didn't fail.</summary>
    None,
    /// <summary>There were too many fetches; ask again after <see cref="SettingsFetch.ThrottledUntil"/>.</summary>
    Throttled,
    /// <summary>The back end couldn't be reached or gave no proper answer.</summary>
    Error,
}

/// <summary>The last fetch of the remote configuration.</summary>
/// <param name="Status">How the fetch went.</param>
/// <param name="Failure">Why the fetch failed.</param>
/// <param name="FetchedAt">When values came last, also in an earlier run.</param>
/// <param name="ThrottledUntil">When it makes sense to ask again, after too many fetches.</param>
public sealed record SettingsFetch(FetchStatus Status, FetchFailure Failure = FetchFailure.None, DateTimeOffset FetchedAt = default, DateTimeOffset ThrottledUntil = default);
