namespace RizizeZUZ;

/// <summary>How exceptions read in the log.</summary>
public static class ExceptionLines
{
    /// <summary>One line for each failure in an exception, with what of it belongs into a crash report, if anything.</summary>
    public static IEnumerable<(string Line, Exception? Cause)> Of(Exception? e, string source, bool fullStackTrace)
    {
        if (OfOne(e, source, fullStackTrace) is { } failure) return [failure];
        return ((AggregateException)e!).InnerExceptions.SelectMany(inner => Of(inner, source + "/inner", fullStackTrace));
    }

    /// <summary>The same for an exception that stands for one failure; none for one that holds several.</summary>
    public static (string Line, Exception? Cause)? OfOne(Exception? e, string source, bool fullStackTrace)
    {
        if (e is null) return ($"{source}: <null exception>", null);
        if (e.TryGetException<FunctionException>(out var call))
        {
            return call.IsOffline()
                ? ($"{source}: user is offline", null)
                : ($"{source}: functions exception code {call.Code}; {call.Message}; {Trace(e, fullStackTrace)}", call);
        }
        if (e.TryGetException<CloudException>(out var cloud))
            return ($"{source}: cloud exception code {cloud.Code}; {cloud.Message}; {Trace(e, fullStackTrace)}", cloud);
        if (e is AggregateException) return null;
        return ($"{source}: exception type {e.GetType().Name}: {e.Message}; {Trace(e, fullStackTrace)}", e);
    }

    /// <summary>Where it came from; only the first line in release builds, unless all is wanted.</summary>
    public static string Trace(Exception e, bool full)
    {
        var trace = e.StackTrace ?? "";
        return full || App.IsDebugBuild ? trace : trace.Split('\n', 2)[0].TrimEnd();
    }
}
