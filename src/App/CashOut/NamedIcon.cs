namespace Pelmora.CashOut;

/// <summary>Gives what is on offer the picture that goes with its name, as far as there is one.</summary>
sealed class NamedIcon : Component
{
    static readonly (string Word, string Icon)[] known = [("Lightning", "lightning"), ("Silver", "coin-silver")];

    public required Label Name { get; init; }

    public required Image Picture { get; init; }

    protected override void Started()
    {
        if (Array.Find(known, it => Name.Text.Contains(it.Word, StringComparison.OrdinalIgnoreCase)).Icon is { } icon) Picture.Sprite = Icons.Sprite(icon);
    }
}
