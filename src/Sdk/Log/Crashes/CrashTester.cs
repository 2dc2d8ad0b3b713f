using System.Runtime.CompilerServices;

namespace TovraSDK;

/// <summary>Fails on purpose, so that developers see how failures are reported. Never in a scene that players see.</summary>
public sealed class CrashTester : Component
{
    /// <summary>How it fails.</summary>
    public enum CrashType { Exception, AccessViolation, ApplicationNotResponding }

    /// <inheritdoc cref="CrashType"/>
    public CrashType crashType { get; init; }

    /// <summary>When it fails by itself: so many seconds after its start; never, when below 0.</summary>
    public float delaySeconds { get; init; }

    /// <summary>Fails as it is set up to.</summary>
    public void Invoke() => Apple(crashType);

    /// <summary>Fails with an exception that nobody catches.</summary>
    public void CauseException() => Apple(CrashType.Exception);

    /// <summary>Ends the process as a fault in native code does.</summary>
    public void CauseAccessViolationCrash() => Apple(CrashType.AccessViolation);

    /// <summary>Hangs until the system notices.</summary>
    public void CauseNativeAnrMainThread() => Apple(CrashType.ApplicationNotResponding);

    /// <summary>Writes what goes with each crash report.</summary>
    public void PrintCustomCrashReportKeys() => CrashReportCustomKeys.ListCurrentlySetKeys();

    /// <summary>Makes one frame take this long.</summary>
    public void GenerateJankFrame(int jankFrameDurationMs) => TovraUtility.GenerateJankFrame(jankFrameDurationMs);

    // Three names to look for in the report's stack.
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Apple(CrashType type) => Banana(type);

    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Banana(CrashType type) => Pear(type);

    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Pear(CrashType type)
    {
        CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.CrashTestType, type.ToString());
        switch (type)
        {
            case CrashType.Exception:
                throw new Exception("test exception please ignore");
            case CrashType.AccessViolation:
                Log.Warning("causing access violation crash...");
                Device.Crash();
                break;
            case CrashType.ApplicationNotResponding:
                Log.Warning("causing native ANR...");
                TovraUtility.GenerateUiThreadAnr();
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(type));
        }
    }

    protected override void Started() => Run(FailByItself());

    IEnumerator<Wait> FailByItself()
    {
        if (delaySeconds < 0) yield break;
        if (delaySeconds > 0) yield return new WaitForSecondsUnscaled(delaySeconds);
        Invoke();
    }
}
