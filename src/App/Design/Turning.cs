namespace Pelmora.Design;

/// <summary>Turns slowly for as long as it is seen.</summary>
sealed class Turning : Component
{
    const float DegreesPerSecond = 20;

    protected override void Step() => Object.LocalAngle = (Object.LocalAngle + DegreesPerSecond * Time.RealDelta) % 360;
}
