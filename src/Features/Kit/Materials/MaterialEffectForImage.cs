namespace TovraSDK;

/// <summary>Changes the material of an image, which draws its sprite only, not its box.</summary>
public abstract class MaterialEffectForImage<TEased> : MaterialPropertyTween<Image, TEased> where TEased : struct
{
    protected override void AssignMaterialToTarget(Material material) => target.Material = material;

    protected override Material? GetMaterialForTarget() => target.Material;
}

/// <summary>Changes a colour in the material of an image.</summary>
public sealed class ColorTweenForImage : MaterialEffectForImage<Color>
{
    protected override Timeline CreateTween(Material material, Color finalValue, float duration) => material.ColorTo(propertyName, finalValue, duration, easeType);

    protected override Color MaterialPropertyGetter(Material material) => material.GetColor(propertyName);

    protected override void MaterialPropertySetter(Material material, Color value) => material.SetColor(propertyName, value);
}

/// <summary>Changes a number in the material of an image, such as how much of it has dissolved.</summary>
public sealed class FloatTweenForImage : MaterialEffectForImage<float>
{
    protected override Timeline CreateTween(Material material, float finalValue, float duration) => material.NumberTo(propertyName, finalValue, duration, easeType);

    protected override float MaterialPropertyGetter(Material material) => material.GetNumber(propertyName);

    protected override void MaterialPropertySetter(Material material, float value) => material.SetNumber(propertyName, value);
}
