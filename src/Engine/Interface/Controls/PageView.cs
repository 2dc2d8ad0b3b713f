namespace Pelmora.Engine;

/// <summary>
/// Shows a page that something outside the app draws, such as a browser, and passes on the pointer, the wheel, keys and typed text. Only
/// Escape stays the game's.
/// </summary>
public sealed class PageView : Control, IDrag, IWheel
{
    // A notch of the wheel in units, as in a scroll view; how long the first picture takes to appear.
    const float Notch = 170, AppearTime = 0.12f;
    double appeared = double.PositiveInfinity;
    Vector2 touched;
    bool isTouched;

    /// <summary>A view; it doesn't answer a press as a whole.</summary>
    public PageView() => Look = ControlLook.Still with { Focus = ControlLook.Default.Focus, FocusGap = -ControlLook.Default.Focus.OutlineWidth };

    /// <summary>The page.</summary>
    public IPage? Page { get; set; }

    public override void PointerDown(Pointer pointer)
    {
        base.PointerDown(pointer);
        if (IsHeld) Touch(PageTouch.Start, pointer.Position);
    }

    public override void PointerUp(Pointer pointer)
    {
        base.PointerUp(pointer);
        if (isTouched) Touch(PageTouch.End, pointer.Position);
    }

    public void BeginDrag(Pointer pointer) { }

    public void Drag(Pointer pointer)
    {
        if (isTouched) Touch(PageTouch.Move, pointer.Position);
    }

    public void EndDrag(Pointer pointer) { }

    public void Wheel(Pointer pointer)
    {
        if (IsUsable && ToPage(pointer.Position) is { } at) Page!.Scroll(at, pointer.Wheel * new Vector2(1, -1) * Notch * PixelsPerUnit);
    }

    protected internal override void Activate() { }

    protected override void Disabled()
    {
        if (isTouched) Page?.Touch(PageTouch.Cancel, touched);
        isTouched = false;
        appeared = double.PositiveInfinity;
        base.Disabled();
    }

    private protected override Graphic OwnFace => new Face(Paint);

    internal override void FocusTurned()
    {
        if (!IsFocused) Input.Host?.StopTextInput();
        else Input.Host?.StartTextInput(Canvas.InWindow(Object));
    }

    internal override bool Type(in InputEvent input)
    {
        if (Page is null || input.Key == Key.Escape) return false;
        if (input.Kind == InputKind.Text) Page.Write(input.Text);
        else if (input is { Key: Key.V, Modifiers: Modifiers.Control }) Page.Write(Clipboard.Text);
        else Page.Press(input.Key, input.Modifiers);
        return true;
    }

    /// <summary>How many pixels of the page lie on a unit of the element.</summary>
    float PixelsPerUnit => Page!.Picture!.Width / Object.Area!.Size.X;

    void Touch(PageTouch touch, Vector2 point)
    {
        isTouched = touch is PageTouch.Start or PageTouch.Move;
        touched = ToPage(point) ?? touched;
        Page?.Touch(touch, touched);
    }

    /// <summary>The place on the page that is seen at one of the picture; none while nothing of the page is seen.</summary>
    Vector2? ToPage(Vector2 point)
    {
        if (Page?.Picture is not { IsDestroyed: false } picture) return null;
        var bounds = Object.Area!.Bounds;
        var part = (Canvas.ToElement(Object, point) - bounds.Min) / bounds.Size;
        return new Vector2(part.X, 1 - part.Y) * picture.Size;
    }

    void Paint(Painter painter, Rect area, Color color)
    {
        if (Page?.Picture is not { IsDestroyed: false } picture)
        {
            appeared = double.PositiveInfinity;
            return;
        }
        appeared = Math.Min(appeared, Time.RealNow);
        var shown = Math.Min((float)(Time.RealNow - appeared) / AppearTime, 1);
        painter.Image(picture, new(0, 0, picture.Width, picture.Height), OnPixels(area, picture.Size), color with { A = color.A * shown });
    }

    /// <summary>A page in the element's own size is only copied, from whole pixels to whole pixels, and so stays sharp.</summary>
    Rect OnPixels(Rect area, Vector2 size)
    {
        var (corner, end) = (Canvas.ToPicture(Object, area.Min), Canvas.ToPicture(Object, area.Max));
        var rest = end - corner - size;
        if (MathF.Abs(rest.X) >= 1 || MathF.Abs(rest.Y) >= 1) return area;
        var from = Vector2.Round(corner);
        return Rect.Between(Canvas.ToElement(Object, from), Canvas.ToElement(Object, from + size));
    }
}
