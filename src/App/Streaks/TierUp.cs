namespace Pelmora.Streaks;

/// <summary>Celebrates that the player has reached a higher tier. Falling back, as at midnight, is no reason to.</summary>
sealed class TierUp : Component
{
    string shown = "";
    int held;

    /// <summary>What the tier is called.</summary>
    public required Label Name { get; init; }

    /// <summary>How many tokens the player has.</summary>
    public required Label Tokens { get; init; }
    public required ParticleSystem Paper { get; init; }

    protected override void Step()
    {
        if (Name.Text == shown || !int.TryParse(Tokens.Text, out var tokens)) return;
        if (shown != "" && tokens > held)
        {
            Paper.Play();
            SoundEffects.Play(static sounds => sounds.partyPowerExplosion);
        }
        (shown, held) = (Name.Text, tokens);
    }
}
