namespace Pelmora.Design;

/// <summary>
/// Makes a page of a <see cref="ScrollSnapRect"/> as large as the view, and switches it off while it is out of sight, so that what moves
/// there costs nothing and the keyboard passes it.
/// </summary>
sealed class PageInView : Component
{
    public required SceneObject Page { get; init; }

    protected override void Enabled() => Step();

    protected override void Step()
    {
        var (pages, view) = (Object.Parent!, Object.Parent!.Parent!.Area!.Size);
        Object.Area!.Size = view;
        Page.Active = MathF.Abs(pages.LocalPosition.X + Object.LocalPosition.X) < view.X - 1;
    }
}
