namespace Pelmora.Design;

/// <summary>
/// Draws the eye to what can be pressed: two short swells now and then. All that invites does so at once; between two times the
/// screen stands still, which costs the machine next to nothing.
/// </summary>
sealed class Inviting : Component
{
    const double Period = 15, Lasts = 0.8;
    const int Swells = 2;
    const float Growth = 0.035f;

    /// <summary>How far the movement is from rest, 0 to 1.</summary>
    public static float Swell
    {
        get
        {
            var part = Time.RealNow % Period / Lasts;
            return part < 1 ? (float)Math.Pow(Math.Sin(part * Swells * Math.PI), 2) : 0;
        }
    }

    protected override void Step() => Object.LocalScale = new(1 + Growth * Swell);
}
