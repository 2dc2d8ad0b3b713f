namespace TovraSDK;

/// <summary>Why an earlier run of the app has ended, in the numbers of the device. The names are sent: they stay as they are written.</summary>
public enum ExitReason
{
    Unknown, ExitSelf, Signaled, LowMemory, Crash, CrashNative, ANR, InititalizationFailure, PermissionChange, ExcessiveResourceUsage,
    UserRequested, UserStopped, DependencyDied, Other, Freezer, PackageStateChange, PackageUpdated,
}
