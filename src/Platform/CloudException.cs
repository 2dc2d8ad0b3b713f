namespace Pelmora.Platform;

/// <summary>A failure that the hosted back end reports by number, of any of its services but the functions.</summary>
public sealed class CloudException(int code, string message) : Exception(message)
{
    /// <summary>What failed, in the numbers of the service.</summary>
    public int Code => code;
}
