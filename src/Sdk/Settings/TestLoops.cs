namespace TovraSDK;

/// <summary>Whether a device test lab drives this run.</summary>
public static class TestLoops
{
    /// <summary>Never, so far: no test lab knows this app.</summary>
    public static bool IsTestScenario => false;
}
