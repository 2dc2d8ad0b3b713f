namespace TovraSDK;

/// <summary>Goes above its siblings whenever its element has another size.</summary>
public sealed class StayAsLastChild : Component
{
    /// <inheritdoc/>
    protected override void Resized() => Object.Place = int.MaxValue;
}
