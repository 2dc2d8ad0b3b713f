using System.Globalization;
using Pelmora.Game;

namespace Pelmora.Menus;

/// <summary>Says why a purchase isn't possible: the price turns red, and shakes its head at a press.</summary>
sealed class Affordable : Component, IPointerDown
{
    static readonly Color dim = new(0.5f, 0.48f, 0.58f);

    Button button = null!;
    Image ground = null!;

    /// <summary>The price, on something of its own.</summary>
    public required Label Price { get; init; }

    public void PointerDown(Pointer pointer)
    {
        if (button.Interactable && !IsTooMuch) return;
        Price.Object.Parent!.PunchPosition(new(16, 0), 0.4f, vibrato: 6).InRealTime().Play();
        SoundManager.instance?.PlaySingle(Sounds.LockedKnife, 1);
    }

    protected override void Created() => (button, ground) = (Get<Button>()!, Get<Image>()!);

    protected override void Step()
    {
        ground.Color = button.Interactable && !IsTooMuch ? Color.White : dim;
        Price.Color = IsTooMuch ? Looks.Danger : Looks.Text;
    }

    bool IsTooMuch => int.Parse(Price.Text, CultureInfo.InvariantCulture) > GameManager.Apple;
}
