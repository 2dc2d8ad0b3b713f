using System.Diagnostics.CodeAnalysis;

namespace RizizeZUZ;

/// <summary>Looks into exceptions.</summary>
public static class ExceptionExtensions
{
    /// <summary>
    /// Finds a failure of a kind: the exception itself, the one inside it, or the first such one among several inside it.
    /// </summary>
    public static bool TryGetException<T>(this Exception? e, [NotNullWhen(true)] out T? fe) where T : Exception
    {
        fe = e as T ?? e?.InnerException as T ?? (e?.InnerException as AggregateException)?.InnerExceptions.OfType<T>().FirstOrDefault();
        return fe is not null;
    }

    /// <summary>Whether work was only cancelled because the application ends: no failure, and nothing for the log.</summary>
    public static bool IsExit(this Exception? e) => e is OperationCanceledException && !App.Running;

    /// <summary>Whether a call failed because the device has no connection.</summary>
    public static bool IsOffline(this FunctionException fe) =>
        fe is { Code: FunctionError.Internal, Message: "The Internet connection appears to be offline." };
}
