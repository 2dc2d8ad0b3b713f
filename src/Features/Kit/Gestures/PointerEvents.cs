namespace TovraSDK;

/// <summary>Tells authored listeners what the pointer does on its element.</summary>
public sealed class PointerEvents : Component, IPointerDown, IPointerUp, IClick
{
    public Signal onPointerDown { get; init; } = new();
    public Signal onPointerUp { get; init; } = new();
    public Signal onPointerClick { get; init; } = new();
    public bool logging { get; init; }

    public void PointerDown(Pointer pointer) => Tell(onPointerDown, "PointerEvents::PointerDown()");

    public void PointerUp(Pointer pointer) => Tell(onPointerUp, "PointerEvents::PointerUp()");

    public void Click(Pointer pointer) => Tell(onPointerClick, "PointerEvents::PointerClick()");

    void Tell(Signal signal, string line)
    {
        if (logging) Log.Info(line);
        signal.Raise();
    }
}
