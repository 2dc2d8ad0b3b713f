/*
 * Plays one of the availableSounds when a page asks for it by name. Both HandleAction overloads
 * fetch the name and leave the rest to Play, which finds the entry, then checks for muting, then
 * needs a SoundEffects instance. They answer true whether or not a sound was played.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"playSound": lets a page sound like the game itself.</summary>
public sealed class PlaySoundHandler : NotificationCenterBaseHandler
{
    const string Key = "sound";
    static readonly ICustomLogger log = ULogPrefixer.Get<PlaySoundHandler>();

    /// <summary>A sound and the name by which pages ask for it.</summary>
    public sealed record SoundEntry(string clipName, SoundClip? clip);

    /// <summary>The sounds that pages can ask for.</summary>
    public required IReadOnlyList<SoundEntry> availableSounds { get; init; }

    public override string ActionName => "playSound";

    public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args)
    {
        if (link.TryGetValue(Key, out var name)) Play(name);
        else log.LogError("couldn't play sound because no sound name was provided");
        return Task.FromResult(true);
    }

    public override Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
    {
        if (message.Text(Key) is { } name) Play(name);
        else log.LogError("couldn't play sound because no sound name was provided or the format was wrong");
        return Task.FromResult(true);
    }

    void Play(string name)
    {
        // Case doesn't matter and the first match wins: with the entries "Coin" and "coin", the
        // name "COIN" gives the first. An empty name matches nothing, not even an entry whose
        // clipName is empty.
        var entry = name == "" ? null : availableSounds.FirstOrDefault(sound => sound.clipName.Equals(name, StringComparison.OrdinalIgnoreCase));
        // Covers both an unknown name and an entry without a clip. It comes before the mute check,
        // so a wrong name is logged even while the sound is off.
        if (entry?.clip is null) log.LogError($"could not play {name} because it was not found");
        else if (SoundEffects.IsMuted) return;
        else if (SoundEffects.Instance is { } sounds)
        {
            log.LogVerbose($"playing {name}");
            sounds.PlaySound(entry.clip);
        }
        else log.LogVerbose($"not playing {name} because SoundEffects doesn't exist");
    }
}
