namespace RizizeZUZ;

/// <summary>Runs an action once when it is disposed; if that fails, the next time again.</summary>
public sealed class DisposeAction(Action action) : IDisposable
{
    Action? action = action ?? throw new ArgumentNullException(nameof(action));

    public void Dispose()
    {
        action?.Invoke();
        action = null;
    }
}
