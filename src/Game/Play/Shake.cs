namespace Velkard;

/// <summary>Lets the camera on its object feel a blow.</summary>
public sealed class Shake : Component
{
    const float Length = 0.3f;
    Timeline? last;

    /// <summary>Shakes what the player sees.</summary>
    /// <param name="strength">How far the camera swings, in units of the world.</param>
    public static void Hit(float strength) => Camera.Main?.Get<Shake>()?.Swing(strength);

    void Swing(float strength)
    {
        last?.Complete(); // The camera must come to rest where it was.
        last = Object.PunchPosition(new(strength / 2, -strength), Length, vibrato: 5).Play();
    }
}
