namespace Pelmora.Gallery;

/// <summary>Switches a page off while it is out of view, so that what moves there costs nothing.</summary>
sealed class PageInView : Component
{
    /// <summary>The page.</summary>
    public required SceneObject Page { get; init; }

    protected override void Step()
    {
        var (place, view) = (Object.Parent!.LocalPosition.X + Object.LocalPosition.X, Object.Parent.Parent!.Area!.Size.X);
        Page.Active = MathF.Abs(place) < view - 1;
    }
}
