namespace Pelmora.Platform;

/// <summary>Why a sign-in with another service failed.</summary>
public enum ProviderStatus
{
    /// <summary>The service can't be reached.</summary>
    NetworkError,

    /// <summary>The service refused, or its answer doesn't fit what was asked.</summary>
    Error,
}

/// <summary>A sign-in with another service that failed.</summary>
/// <param name="status">What failed.</param>
/// <param name="message">A sentence for the log.</param>
/// <param name="cause">What led to it.</param>
public sealed class ProviderException(ProviderStatus status, string message, Exception? cause = null) : Exception(message, cause)
{
    /// <summary>What failed.</summary>
    public ProviderStatus Status => status;
}
