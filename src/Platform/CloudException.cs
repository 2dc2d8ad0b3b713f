namespace Pelmora.Platform;

/// <summary>A failure of any of the hosted services but the functions.</summary>
/// <param name="code">The number of an <see cref="AuthError"/>.</param>
/// <param name="message">A sentence for the log.</param>
/// <param name="cause">What led to it.</param>
public sealed class CloudException(int code, string message, Exception? cause = null) : Exception(message, cause)
{
    /// <summary>What failed: the number of an <see cref="AuthError"/>.</summary>
    public int Code => code;

    /// <summary>What to use in place of a credential that was good only once; none in most cases.</summary>
    public HostedCredential? UpdatedCredential { get; init; }
}
