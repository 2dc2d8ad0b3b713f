namespace TovraSDK;

/// <summary>A copy of a target's material that the effects beside each other share. It ends with the one that has made it, and with it all their movements.</summary>
sealed class MaterialCopy(Material own, Component owner) : IMortal
{
    /// <summary>What the target had before.</summary>
    public Material Own => own;

    /// <summary>What the effects change.</summary>
    public Material Material { get; } = own.Copy();

    /// <summary>The effect that gives the target its own material back.</summary>
    public Component Owner => owner;

    public bool IsDestroyed { get; private set; }

    /// <summary>Ends the copy.</summary>
    public void Destroy() => IsDestroyed = true;
}
