using System.Security.Cryptography;

namespace Pelmora.Platform;

/// <summary>
/// The service that learns which campaign has brought a player, and what players do afterwards. On a desktop nothing leaves the
/// machine: each event is confirmed, and that is all. Its answers come on the main thread, never inside a call.
/// </summary>
public sealed class Attribution : Component
{
    const string IdKey = "attribution_device_id";
    readonly Dictionary<string, string> parameters = [];
    AttributionSettings? settings;

    /// <summary>How the service answers <see cref="Track"/>.</summary>
    public Answer EventAnswer { get; set; } = new(0.5);

    /// <summary>How the service answers <see cref="AskForDeviceId"/>; with no, it has none.</summary>
    public Answer DeviceIdAnswer { get; set; } = new(0.1);

    /// <summary>Whether an event that failed is sent again by the service itself.</summary>
    public bool WillRetry { get; set; }

    /// <summary>Whether the player allows to be followed across apps: 0 not asked, 1 can't be asked, 2 no, 3 yes. No desktop asks.</summary>
    public int TrackingStatus { get; set; }

    /// <summary>Whether the service may work; as long as it may not, it confirms nothing.</summary>
    public bool IsOn { get; set; } = true;

    /// <summary>What goes along with every event.</summary>
    public IReadOnlyDictionary<string, string> Parameters => parameters;

    /// <summary>Begins to take events.</summary>
    public void Begin(AttributionSettings with) => settings = with;

    /// <summary>Asks for the id by which the service knows this installation.</summary>
    public void AskForDeviceId(Action<string?> answer) => DeviceIdAnswer.Then(isYes => answer(isYes ? DeviceId() : null));

    /// <summary>Sends an event; the settings say who hears what came of it.</summary>
    public void Track(string eventToken) => EventAnswer.Then(isYes =>
    {
        if (settings is null || !IsOn) return;
        var result = new AttributionResult(eventToken, isYes ? "confirmed" : "refused");
        if (settings.IsVerbose) Log.Info($"Attribution: event {eventToken} {result.Message}");
        if (isYes) settings.Succeeded(result);
        else settings.Failed(result with { WillRetry = WillRetry });
    });

    /// <summary>Brings the link that has led the player to the shop in which the app was found. No desktop has one, but a test can.</summary>
    public void BringLink(string link) => settings?.DeferredLinkArrived?.Invoke(link);

    /// <summary>Lets something go along with every event from now on.</summary>
    public void AddParameter(string key, string value) => parameters[key] = value;

    /// <summary>Lets something not go along any more.</summary>
    public void RemoveParameter(string key) => parameters.Remove(key);

    /// <summary>Asks the player whether they may be followed across apps, and answers with the <see cref="TrackingStatus"/>.</summary>
    public void AskToTrack(Action<int> answer) => Answer.Soon.Then(_ => answer(TrackingStatus));

    static string DeviceId()
    {
        if (Preferences.GetText(IdKey) is { Length: > 0 } known) return known;
        var id = RandomNumberGenerator.GetHexString(32, lowercase: true);
        Preferences.SetText(IdKey, id);
        return id;
    }
}
