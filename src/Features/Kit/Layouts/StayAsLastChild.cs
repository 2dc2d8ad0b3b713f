namespace TovraSDK;

/// <summary>Goes above its siblings whenever its element has another size.</summary>
public sealed class StayAsLastChild : Component
{
    protected override void Resized() => Object.Place = int.MaxValue;
}
