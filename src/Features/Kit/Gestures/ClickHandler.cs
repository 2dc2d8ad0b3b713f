namespace TovraSDK;

/// <summary>Tells at once when its element is pressed.</summary>
public sealed class ClickHandler : Component, IPointerDown
{
    public Signal click { get; init; } = new();

    public void Invoke() => click.Raise();

    public void PointerDown(Pointer pointer) => Invoke();
}
