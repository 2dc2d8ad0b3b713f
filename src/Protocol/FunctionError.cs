namespace Pelmora.Protocol;

/// <summary>Why a call of a cloud function failed. Sent as its name in capitals: <c>NOT_FOUND</c>.</summary>
public enum FunctionError
{
    None, Cancelled, Unknown, InvalidArgument, DeadlineExceeded, NotFound, AlreadyExists, PermissionDenied, ResourceExhausted,
    FailedPrecondition, Aborted, OutOfRange, Unimplemented, Internal, Unavailable, DataLoss, Unauthenticated,
}
