namespace TovraSDK;

/// <summary>Leads the colour of a graphic from one to another.</summary>
public sealed class ChangeColorByFactor : ChangeByFactor
{
    public Graphic? targetGraphic { get => field.Alive(); init; }
    public Color minColor { get; init; }
    public Color maxColor { get; init; }

    protected override void ApplyFactor(float normalizedFactor) => targetGraphic?.Color = Color.Mix(minColor, maxColor, normalizedFactor);
}
