namespace TovraSDK.Constants;

/// <summary>Keys of the remote configuration that more than one class reads.</summary>
public static class Configs
{
    public const string LATEST_LIVE_BUILD = "latest_live_build";
    public const string INTERSTITIAL_RATE = "interstitial_rate";
    public const string OPINION_SURVEY_ENABLED = "opinion_survey_enabled";
    public const string MAX_AUTH_ATTEMPTS = "max_auth_attempts";
    public const string AUTH_WAIT_TIME_MINUTES = "auth_wait_time_minutes";
}
