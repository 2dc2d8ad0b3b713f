namespace TovraSDK;

/// <summary>Gives an element another scale on a tablet.</summary>
public sealed class TabletScaler : Component
{
    public Vector2 normalScale { get; init; } = Vector2.One;
    public Vector2 tabletScale { get; init; } = Vector2.One;

    protected override void Enabled() => Object.LocalScale = TabletHelper.IsTablet ? tabletScale : normalScale;
}
