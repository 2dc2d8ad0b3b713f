namespace Pelmora.Streaks;

/// <summary>Lets presses through in the first moment: a second press on the button that was here before isn't meant for this one.</summary>
sealed class TakesNoSecondPress : Component
{
    const float Seconds = 0.6f;

    protected override void Enabled() => Run(Settle());

    IEnumerator<Wait> Settle()
    {
        var group = Get<CanvasGroup>()!;
        group.TakesPointer = false;
        yield return Wait.RealSeconds(Seconds);
        group.TakesPointer = true;
    }
}
