namespace Pelmora.Accounts;

/// <summary>Lets its object be seen only while a text is empty.</summary>
sealed class WhileEmpty : Component
{
    public required Label Label { get; init; }

    protected override void Enabled() => Step();

    protected override void Step() => Object.Alpha = Label.Text == "" ? 1 : 0;
}
