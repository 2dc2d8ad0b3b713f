namespace Pelmora.Platform;

/// <summary>A call of a cloud function that failed.</summary>
public sealed class FunctionException(FunctionError code, string message, CloudException? cause = null) : Exception(message, cause)
{
    /// <summary>Why the call failed.</summary>
    public FunctionError Code => code;
}
