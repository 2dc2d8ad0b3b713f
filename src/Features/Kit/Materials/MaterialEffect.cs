namespace TovraSDK;

/// <summary>
/// Changes the material with which something is drawn, while it is switched on. Effects on one object with the same target share a
/// copy of its material; the first of them owns it, and gives the target its own material back when it is destroyed.
/// </summary>
public abstract class MaterialEffect<TTarget> : Component where TTarget : Component
{
    MaterialCopy? copy;

    /// <summary>The image or renderer whose material changes.</summary>
    public required TTarget target { get => field.Alive()!; init; }

    /// <summary>The copy that the target is drawn with; none before the first effect, and after the last.</summary>
    public Material? RenderMaterial => copy.Alive()?.Material;

    /// <summary>To whom movements of the material belong: they end with the copy.</summary>
    private protected object Movements => copy!;

    /// <summary>Gives the target a material.</summary>
    protected abstract void AssignMaterialToTarget(Material material);

    /// <summary>The target's material now.</summary>
    protected abstract Material? GetMaterialForTarget();

    /// <summary>Begins the effect, for the first time or again.</summary>
    protected abstract void TurnEffectOn();

    /// <summary>Ends the effect; it can begin again.</summary>
    protected abstract void TurnEffectOff();

    protected override void Enabled()
    {
        if (RenderMaterial is null) CreateMaterial();
        TurnEffectOn();
    }

    protected override void Disabled() => TurnEffectOff();

    protected override void Destroyed()
    {
        if (copy.Alive() is not { } mine || mine.Owner != this) return;
        mine.Destroy();
        if (target is not null) AssignMaterialToTarget(mine.Own);
    }

    void CreateMaterial()
    {
        var own = GetMaterialForTarget() ?? throw new InvalidOperationException($"{target} has no material to change.");
        MaterialCopy? shared = null;
        foreach (var component in Object.Components)
        {
            if (component is MaterialEffect<TTarget> effect && effect.target == target) effect.copy = shared ??= new(own, effect);
        }
        AssignMaterialToTarget(RenderMaterial!);
    }
}
