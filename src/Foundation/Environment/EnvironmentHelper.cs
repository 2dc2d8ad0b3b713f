namespace RizizeZUZ;

/// <summary>Which build is running and what is switched on in it.</summary>
public static class EnvironmentHelper
{
    const string EmulatorAddressKey = "__CloudEmulatorIPAddress__";

    static EmulationState emulation;

    static EnvironmentHelper() => App.OnReset(() => emulation = EmulationState.Unknown);

    /// <summary>The back end that a build talks to. The names are stored and sent.</summary>
    public enum EnvironmentType { PROD, STAGE, STAGE_A, STAGE_B, STAGE_C, EMULATORSTAGE, UNKNOWN }

    /// <summary>Whether a developer wants the cloud functions from an emulator.</summary>
    public enum EmulationState { Unknown, Yes, No }

    /// <summary>Whether this build is for players.</summary>
    public static bool IsProduction => true;

    /// <summary>Whether this build is for testing, with its labels, cheats and extra checks.</summary>
    public static bool IsStaging => false;

    /// <summary>Whether the app counts as one for Android. The desktop does: its back end and its consent know no other platform.</summary>
    public static bool IsAndroid => true;

    /// <summary>Whether the app counts as one for iOS.</summary>
    public static bool IsIos => false;

    /// <summary>Whether there are ads at all.</summary>
    public static bool AdsEnabled => true;

    /// <summary>Whether the maker's apps on a device share a sign-in.</summary>
    public static bool IsSharedSignInEnabled => true;

    /// <summary>Whether a device has a guest account before anybody signs in.</summary>
    public static bool IsLimitedAccountEnabled => true;

    /// <summary>Whether ads are watched for their quality.</summary>
    public static bool IsAdQualityEnabled => true;

    /// <summary>Whether cloud functions come from an emulator.</summary>
    public static bool IsEmulated => false;

    /// <summary>What the dashboard calls this build.</summary>
    public static string StagingLabelText => "PRODUCTION";

    /// <summary>The back end of this build.</summary>
    public static EnvironmentType Environment => EnvironmentType.PROD;

    /// <summary>The wish for an emulator; refused with a line in the log where it can't be.</summary>
    public static EmulationState DesiredEmulationState
    {
        set
        {
            if (value != EmulationState.No && Environment == EnvironmentType.PROD)
                Log.Error("emulation not allowed in production environment; ignoring request");
            else if (value == EmulationState.Unknown && emulation != EmulationState.Unknown)
                Log.Error("cannot set back to unknown state once set");
            else if (value != EmulationState.Yes && IsEmulated)
                Log.Error("Emulator already enabled; cannot disable it");
            else
                emulation = value;
        }
    }

    /// <summary>Where the emulator is; can't be asked for in production.</summary>
    public static string EmulatorIPAddress
    {
        get => Preferences.GetText(EmulatorAddressKey, LocalHost);
        set
        {
            Preferences.SetText(EmulatorAddressKey, value);
            Preferences.Save();
        }
    }

    /// <summary>Where the emulator is by default; can't be asked for in production.</summary>
    public static string LocalHost => IsProduction ? throw new InvalidOperationException("do not call this in prod builds") : "127.0.0.1";

    /// <summary>The name of what shows web pages, "unknown" until it has run; asked for on the main thread.</summary>
    public static string WebViewPackageName => TovraUtility.GetWebViewPackageName();

    /// <summary>The version of what shows web pages, "unknown" until it has run; asked for on the main thread.</summary>
    public static string WebViewVersionName => TovraUtility.GetWebViewVersionName();
}
