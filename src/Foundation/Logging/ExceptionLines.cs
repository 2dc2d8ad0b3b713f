namespace RizizeZUZ;

/// <summary>How exceptions read in the log.</summary>
static class ExceptionLines
{
    /// <summary>One line for each failure in an exception, with what of it belongs into a crash report, if anything.</summary>
    public static IEnumerable<(string Line, Exception? Cause)> Of(Exception? e, string source, bool fullStackTrace)
    {
        if (e is null)
        {
            yield return ($"{source}: <null exception>", null);
        }
        else if (e.TryGetException<FunctionException>(out var call))
        {
            if (call.IsOffline()) yield return ($"{source}: user is offline", null);
            else yield return ($"{source}: functions exception code {call.Code}; {call.Message}; {Trace(e, fullStackTrace)}", call);
        }
        else if (e.TryGetException<CloudException>(out var cloud))
        {
            yield return ($"{source}: cloud exception code {cloud.Code}; {cloud.Message}; {Trace(e, fullStackTrace)}", cloud);
        }
        else if (e is AggregateException several)
        {
            foreach (var inner in several.InnerExceptions)
            {
                foreach (var line in Of(inner, source + "/inner", fullStackTrace)) yield return line;
            }
        }
        else
        {
            yield return ($"{source}: exception type {e.GetType().Name}: {e.Message}; {Trace(e, fullStackTrace)}", e);
        }
    }

    static string Trace(Exception e, bool full)
    {
        var trace = e.StackTrace ?? "";
        return full || App.IsDebugBuild ? trace : trace.Split('\n', 2)[0].TrimEnd();
    }
}
