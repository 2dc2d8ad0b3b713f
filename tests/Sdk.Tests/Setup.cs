// There is one application a process, so tests that run one can't run side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Sdk.Tests;

static class Setup
{
    /// <summary>The texts of the log at a level.</summary>
    public static IEnumerable<string> Said(this Headless app, LogLevel level) =>
        app.Lines.Where(line => line.Level == level).Select(line => line.Text);
}
