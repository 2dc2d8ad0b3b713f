using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>Lets whoever types too many wrong passwords wait. They are counted on this device, for all screens and across runs.</summary>
public sealed class PasswordLock
{
    const string AttemptsKey = "numAuthAttempts", CanAuthKey = "canAuth", LastAttemptKey = "lastAuthAttempt";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PasswordLock>();

    int _maxAttempts = 5;
    float _waitTimeMinutes = 1;

    static DateTime Now => App.Clock.GetLocalNow().DateTime;

    /// <summary>Takes what the back end allows, as soon as that is known.</summary>
    public async void SetConfigs()
    {
        await RemoteConfig.WaitForReadyAsync();
        string attempts = RemoteConfig.GetConfig(Configs.MAX_AUTH_ATTEMPTS), minutes = RemoteConfig.GetConfig(Configs.AUTH_WAIT_TIME_MINUTES);
        var (areAttempts, areMinutes) = (int.TryParse(attempts, out var newMax), int.TryParse(minutes, out var newWait));
        if (areAttempts) _maxAttempts = newMax;
        else log.LogError($"the most attempts are no whole number: {attempts}");
        if (areAttempts && areMinutes) _waitTimeMinutes = newWait;
        else if (!areMinutes) log.LogError($"the minutes to wait are no whole number: {minutes}");
        log.Log($"{_maxAttempts} wrong passwords lock for {_waitTimeMinutes} minutes");
    }

    /// <summary>Whether a password may be sent now; if not, the player reads that.</summary>
    public bool CanSubmitPassword()
    {
        if (GetUserCanAuth()) return true;
        if (PastTimeLimit())
        {
            SetUserCanAuth(true);
            return true;
        }
        Alert.Tell("Too Many Attempts!", "You're making too many requests. Please wait a little before trying again.", "OK");
        return false;
    }

    /// <summary>Counts a wrong password.</summary>
    public void PostPasswordSubmit()
    {
        if (PastTimeLimit()) SetAttempts(0);
        var attempts = Preferences.GetInt(AttemptsKey);
        if (attempts < _maxAttempts)
        {
            IncrementUserAuthAttempts();
            SaveLastAuthAttempt();
        }
        if (attempts + 1 >= _maxAttempts) SetUserCanAuth(false);
    }

    /// <summary>Whether the last wrong password is long enough ago. One in the future comes from a clock that was wrong.</summary>
    public bool PastTimeLimit()
    {
        var (now, last) = (Now, GetLastAuthAttempt());
        var isPast = last > now || Math.Floor((now - last).TotalMinutes) >= _waitTimeMinutes;
        log.Log($"time limit at {now}: {(isPast ? "past" : "not past")}");
        return isPast;
    }

    static void IncrementUserAuthAttempts()
    {
        SetAttempts(Preferences.GetInt(AttemptsKey) + 1);
        log.Log($"wrong passwords: {Preferences.GetInt(AttemptsKey)}");
    }

    static void SetUserCanAuth(bool canAuth)
    {
        Preferences.SetInt(CanAuthKey, canAuth ? 1 : 0);
        if (canAuth) Preferences.SetInt(AttemptsKey, 0);
        Preferences.Save();
        log.Log($"passwords may be sent: {canAuth}");
    }

    static bool GetUserCanAuth()
    {
        var canAuth = Preferences.GetInt(CanAuthKey, 1) == 1;
        log.Log($"passwords may be sent: {canAuth}");
        return canAuth;
    }

    static void SetAttempts(int count)
    {
        Preferences.SetInt(AttemptsKey, count);
        Preferences.Save();
    }

    // Whole milliseconds read the same in every language.
    static void SaveLastAuthAttempt()
    {
        var time = (long)(Now - DateTime.UnixEpoch).TotalMilliseconds;
        Preferences.SetText(LastAttemptKey, time.ToString());
        Preferences.Save();
        log.Log($"last wrong password at {time}");
    }

    static DateTime GetLastAuthAttempt()
    {
        var stored = Preferences.GetText(LastAttemptKey);
        log.Log($"last wrong password: {(stored is "" ? "none" : stored)}");
        return long.TryParse(stored, out var time) ? DateTime.UnixEpoch.AddMilliseconds(time) : DateTime.UnixEpoch;
    }
}
