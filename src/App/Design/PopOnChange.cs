namespace Pelmora.Design;

/// <summary>Lets the picture beside it spring forward whenever it is another one.</summary>
sealed class PopOnChange : Component
{
    Image image = null!;
    Sprite? shown;

    protected override void Created() => image = Get<Image>()!;

    protected override void Enabled() => shown = image.Sprite;

    protected override void Step()
    {
        if (image.Sprite == shown) return;
        shown = image.Sprite;
        Object.ScaleTo(1, 0.35f, Ease.OutBack, from: 0.7f).InRealTime().Play();
    }
}
