namespace Pelmora.Menus;

/// <summary>Lets the icon beside a switch show what that says: it wakes up with a shake, and is pale while it is off.</summary>
sealed class AwakeWhileOn : Component
{
    const float Asleep = 0.35f;

    bool shown;
    Timeline? shake;

    public required Switch Switch { get; init; }

    float Alpha => shown ? 1 : Asleep;

    protected override void Enabled()
    {
        shown = Switch.On;
        Object.Alpha = Alpha;
    }

    protected override void Step()
    {
        if (Switch.On == shown) return;
        shown = Switch.On;
        Object.FadeTo(Alpha, 0.2f).InRealTime().Play();
        shake?.Complete();
        if (shown) shake = Object.PunchAngle(16, 0.45f, vibrato: 5).InRealTime().Play();
    }
}
