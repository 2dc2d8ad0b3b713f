namespace Pelmora.Engine;

/// <summary>
/// Switches for all elements of an object and below it. Their common transparency is <see cref="SceneObject.Alpha"/>,
/// and what is wholly transparent takes no pointer.
/// </summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Whether the elements take the pointer; otherwise it passes through all of them.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Whether the controls can be used.</summary>
    public bool Interactable { get; set; } = true;
}
