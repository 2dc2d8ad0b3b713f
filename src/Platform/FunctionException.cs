namespace Pelmora.Platform;

/// <summary>Why a call of a cloud function failed. The names are written to logs, the numbers are sent.</summary>
public enum FunctionError
{
    None, Cancelled, Unknown, InvalidArgument, DeadlineExceeded, NotFound, AlreadyExists, PermissionDenied, ResourceExhausted,
    FailedPrecondition, Aborted, OutOfRange, Unimplemented, Internal, Unavailable, DataLoss, Unauthenticated,
}

/// <summary>A call of a cloud function that failed.</summary>
public sealed class FunctionException(FunctionError code, string message) : Exception(message)
{
    /// <summary>Why it failed.</summary>
    public FunctionError Code => code;
}
