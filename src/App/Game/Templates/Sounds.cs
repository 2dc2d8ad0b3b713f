namespace Pelmora.Game;

/// <summary>The sounds of the game.</summary>
static class Sounds
{
    static readonly string[] woodHits = [.. Enumerable.Range(1, 12).Select(step => $"wood-hit-{step}")];

    public static SoundClip Target => Of("target");
    public static SoundClip NextLevel => Of("next-level");
    public static SoundClip Throw => Of("throw");

    /// <summary>A knife sticks in the target: each a step higher than the one before.</summary>
    public static SoundClip[] WoodHits => [.. woodHits.Select(Of)];

    public static SoundClip LastHit => Of("last-hit");
    public static SoundClip BossBeaten => Of("boss-beaten");
    public static SoundClip KnifeClash => Of("knife-clash");
    public static SoundClip Apple => Of("apple");
    public static SoundClip Button => Of("button");
    public static SoundClip Timer => Of("timer");
    public static SoundClip Boss1 => Of("boss-1");
    public static SoundClip Boss2 => Of("boss-2");
    public static SoundClip Thud => Of("thud");
    public static SoundClip Triumph => Of("triumph");
    public static SoundClip Defeat => Of("defeat");
    public static SoundClip Gift => Of("gift");
    public static SoundClip Unlock => Of("unlock");
    public static SoundClip UnlockedKnife => Of("unlocked-knife");
    public static SoundClip LockedKnife => Of("locked");
    public static SoundClip ConfirmKnife => Of("confirm");

    /// <summary>The files of all sounds that are heard while the game is played.</summary>
    public static IEnumerable<string> Files => woodHits.Concat(
    [
        "target", "next-level", "throw", "last-hit", "boss-beaten", "knife-clash", "apple", "button", "play-button", "timer", "boss-1", "boss-2", "thud", "triumph", "defeat",
    ]).Select(File);

    static SoundClip Of(string name) => Assets.Sound(File(name));

    static string File(string name) => $"sound/{name}.wav";
}
