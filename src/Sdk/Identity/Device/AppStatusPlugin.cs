namespace TovraSDK;

/// <summary>Whether the player left the app while something had to be watched, such as an ad that pays.</summary>
public sealed class AppStatusPlugin : Singleton<AppStatusPlugin, DefaultFactory<AppStatusPlugin>>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AppStatusPlugin>();

    bool _isListening, _wentHome;

    /// <summary>Begins to look whether the player leaves, or stops.</summary>
    public void Listen(bool active)
    {
        log.Log($"Listening [{active}]");
        if (active == _isListening) log.LogError($"already {(active ? "listening" : "stopped listening")}!");
        else if (active) _wentHome = false;
        _isListening = active;
    }

    /// <summary>Whether the player turned to another window, or minimised this one, since <see cref="Listen"/> last began to look.</summary>
    public bool CheckIfUserWentHome()
    {
        log.Log($"User went home [{_wentHome}]");
        return _wentHome;
    }

    // A window that is minimised loses the keyboard, too.
    protected override void AppFocused(bool focused) => _wentHome |= _isListening && !focused;
}
