namespace Pelmora.Design;

/// <summary>Gives the keyboard to the control beside it when that comes into view, and again when nothing else has it, as after an alert.</summary>
sealed class KeyboardFirst : Component
{
    protected override void Enabled() => Focus.Clear(); // What had it is covered now.

    protected override void Step() => Focus.Offer(Get<Control>()!);
}
