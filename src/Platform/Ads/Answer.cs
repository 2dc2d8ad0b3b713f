namespace Pelmora.Platform;

/// <summary>
/// How a service answers a call: with yes or no, after a while, or never. A test changes it to see what a bad day does to the app;
/// it can also raise the service's events itself, in any order.
/// </summary>
/// <param name="Seconds">How long the answer takes; it never comes inside the call.</param>
/// <param name="IsYes">Whether the service does what it is asked for.</param>
public readonly record struct Answer(double Seconds, bool IsYes = true)
{
    /// <summary>Yes, as soon as can be.</summary>
    public static readonly Answer Soon = new(0);

    /// <summary>The service stays silent.</summary>
    public static readonly Answer Never = new(double.PositiveInfinity);

    /// <summary>Calls back on the main thread when the answer comes.</summary>
    internal async void Then(Action<bool> heard)
    {
        if (this == Never) return;
        await Task.Yield();
        if (Seconds > 0) await Task.Delay(TimeSpan.FromSeconds(Seconds), App.Clock);
        if (App.Running) heard(IsYes);
    }
}
