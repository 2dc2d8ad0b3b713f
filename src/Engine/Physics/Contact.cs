namespace Pelmora.Engine;

/// <summary>One thing met another.</summary>
public readonly record struct Contact(SceneObject Other);
