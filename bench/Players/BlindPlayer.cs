namespace Pelmora.Bench;

/// <summary>Taps at one speed without looking.</summary>
/// <param name="seed">The start of the player's chance.</param>
/// <param name="pause">The seconds between two taps.</param>
sealed class BlindPlayer(int seed, float pause) : SimulatedPlayer(seed)
{
    const float Unevenness = 0.1f;
    float? next;

    public override bool Throws(float now, float angle, ReadOnlySpan<float> knives)
    {
        if (now < (next ??= pause)) return false;
        next = now + pause + Error(pause * Unevenness);
        return true;
    }
}
