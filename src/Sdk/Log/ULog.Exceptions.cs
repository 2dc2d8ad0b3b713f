/*
 * Turns an exception into log text, calling itself for the failures inside an AggregateException.
 */
using System.Text;

namespace TovraSDK;

public static partial class ULog
{
    /// <summary>How an exception reads in the log: one text, also for several failures in one.</summary>
    public static string BuildMessage(Exception? e, string source, bool fullStackTrace = false)
    {
        if (e.TryGetException<FunctionException>(out var call) && call.IsOffline())
            return $"{source}: user is offline; {ExceptionLines.Trace(e!, fullStackTrace)}";
        // OfOne must give a line for anything but an AggregateException, null included, or the
        // cast and loop below throw.
        if (ExceptionLines.OfOne(e, source, fullStackTrace) is { } failure) return failure.Line;

        var lines = new StringBuilder().Append($"--- agg exception ({source}) ---\n");
        // Nesting shows in the source: "Load" becomes "Load/inner", then "Load/inner/inner".
        foreach (var inner in ((AggregateException)e!).InnerExceptions) lines.Append(BuildMessage(inner, $"{source}/inner", fullStackTrace)).Append('\n');
        return lines.Append("--- end aggregate exception ---\n").ToString();
    }
}
