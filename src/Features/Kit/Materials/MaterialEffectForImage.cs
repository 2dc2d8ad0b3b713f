namespace TovraSDK;

/// <summary>Changes the material of an image, which draws its sprite only, not its box.</summary>
public abstract class MaterialEffectForImage<TEased> : MaterialPropertyTween<Image, TEased> where TEased : struct
{
    /// <inheritdoc/>
    protected override void AssignMaterialToTarget(Material material) => target.Material = material;

    /// <inheritdoc/>
    protected override Material? GetMaterialForTarget() => target.Material;
}

/// <summary>Changes a colour in the material of an image.</summary>
public sealed class ColorTweenForImage : MaterialEffectForImage<Color>
{
    /// <inheritdoc/>
    protected override Timeline CreateTween(Material material, Color finalValue, float duration) => material.ColorTo(propertyName, finalValue, duration, easeType);

    /// <inheritdoc/>
    protected override Color MaterialPropertyGetter(Material material) => material.GetColor(propertyName);

    /// <inheritdoc/>
    protected override void MaterialPropertySetter(Material material, Color value) => material.SetColor(propertyName, value);
}

/// <summary>Changes a number in the material of an image, such as how much of it has dissolved.</summary>
public sealed class FloatTweenForImage : MaterialEffectForImage<float>
{
    /// <inheritdoc/>
    protected override Timeline CreateTween(Material material, float finalValue, float duration) => material.NumberTo(propertyName, finalValue, duration, easeType);

    /// <inheritdoc/>
    protected override float MaterialPropertyGetter(Material material) => material.GetNumber(propertyName);

    /// <inheritdoc/>
    protected override void MaterialPropertySetter(Material material, float value) => material.SetNumber(propertyName, value);
}
