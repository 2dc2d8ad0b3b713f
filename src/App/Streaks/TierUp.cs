namespace Pelmora.Streaks;

/// <summary>
/// Celebrates that the player has reached a higher tier, once nothing lies over it any more. Falling back, as at midnight, is no reason to.
/// </summary>
sealed class TierUp : Component
{
    string shown = "";
    int held;
    bool isDue;

    /// <summary>What the tier is called.</summary>
    public required Label Name { get; init; }

    /// <summary>How many tokens the player has.</summary>
    public required Label Tokens { get; init; }

    public required SceneObject Mascot { get; init; }

    public required ParticleSystem Paper { get; init; }

    protected override void Step()
    {
        if (isDue && Scenes.Find<KeptStreakPopupWindow>() is null) Celebrate();
        if (Name.Text == shown || !int.TryParse(Tokens.Text, out var tokens)) return;
        isDue |= shown != "" && tokens > held;
        (shown, held) = (Name.Text, tokens);
    }

    void Celebrate()
    {
        isDue = false;
        Paper.Play();
        Mascot.PunchScale(new(0.14f), 0.7f, vibrato: 3).InRealTime().Play();
        SoundEffects.Play(static sounds => sounds.partyPowerExplosion);
    }
}
