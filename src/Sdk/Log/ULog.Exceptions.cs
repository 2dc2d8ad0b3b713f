using System.Text;

namespace TovraSDK;

public static partial class ULog
{
    /// <summary>How an exception reads in the log: one text, also for several failures in one.</summary>
    public static string BuildMessage(Exception? e, string source, bool fullStackTrace = false)
    {
        if (e is null) return $"{source}: <null exception>";
        var trace = e.StackTrace ?? "";
        if (!fullStackTrace && !App.IsDebugBuild) trace = trace.Split('\n', 2)[0].TrimEnd();
        if (e.TryGetException<FunctionException>(out var call))
        {
            return call.IsOffline()
                ? $"{source}: user is offline; {trace}"
                : $"{source}: functions exception code {call.Code}; {call.Message}; {trace}";
        }
        if (e.TryGetException<CloudException>(out var cloud)) return $"{source}: cloud exception code {cloud.Code}; {cloud.Message}; {trace}";
        if (e is not AggregateException several) return $"{source}: exception type {e.GetType().Name}: {e.Message}; {trace}";

        var lines = new StringBuilder().Append($"--- agg exception ({source}) ---\n");
        foreach (var inner in several.InnerExceptions) lines.Append(BuildMessage(inner, $"{source}/inner", fullStackTrace)).Append('\n');
        return lines.Append("--- end aggregate exception ---\n").ToString();
    }
}
