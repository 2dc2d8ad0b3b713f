namespace TovraSDK;

/// <summary>Changes the material of a sprite or of particles that are drawn by themselves.</summary>
public abstract class MaterialEffectForRenderer<TEased> : MaterialPropertyTween<Renderer, TEased> where TEased : struct
{
    protected override void AssignMaterialToTarget(Material material) => target.Material = material;

    protected override Material? GetMaterialForTarget() => target.Material;
}

/// <summary>Changes a colour in the material of a sprite or of particles.</summary>
public sealed class ColorTweenForRenderer : MaterialEffectForRenderer<Color>
{
    protected override Timeline CreateTween(Material material, Color finalValue, float duration) => material.ColorTo(propertyName, finalValue, duration, easeType);

    protected override Color MaterialPropertyGetter(Material material) => material.GetColor(propertyName);

    protected override void MaterialPropertySetter(Material material, Color value) => material.SetColor(propertyName, value);
}
