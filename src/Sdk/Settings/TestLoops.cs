namespace TovraSDK;

/// <summary>Whether a device test lab drives this run.</summary>
public static class TestLoops
{
    /// <summary>Whether a test lab drives this run: never, so far, because none knows this app.</summary>
    public static bool IsTestScenario => false;
}
