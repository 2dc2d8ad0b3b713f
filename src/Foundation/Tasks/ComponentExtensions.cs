namespace RizizeZUZ;

/// <summary>
/// Tokens for work that a component begins: they end with the component or with the application. Dispose the answer when the
/// work has ended; the token then stays as it is.
/// </summary>
public static class ComponentExtensions
{
    /// <summary>A token that ends with the component or the application; without a component only with the application.</summary>
    public static IDisposable DestroyedOrExitedCancellationToken(this Component? mb, out CancellationToken cancellationToken)
    {
        if (mb.Alive() is not { } alive)
        {
            cancellationToken = App.Exit;
            return new CompositeDisposable();
        }
        var either = CancellationTokenSource.CreateLinkedTokenSource(App.Exit, alive.Life);
        cancellationToken = either.Token;
        return either;
    }

    /// <summary>A token that ends with the component or the application, or after some seconds; 0 sets no limit.</summary>
    public static IDisposable DestroyedExitedTimeOutCancellationToken(this Component? mb, float timeoutSeconds, out CancellationToken cancellationToken)
    {
        var life = mb.DestroyedOrExitedCancellationToken(out cancellationToken);
        if (timeoutSeconds <= 0) return life;
        var late = new CancellationTokenSource(TimeSpan.FromSeconds(timeoutSeconds), App.Clock);
        var any = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, late.Token);
        cancellationToken = any.Token;
        return new CompositeDisposable(life, any, late);
    }

    /// <summary>
    /// A source that is cancelled with the component or the application, and that the caller can cancel, too. It needs a component.
    /// </summary>
    public static IDisposable DestroyedOrExitedCancellationTokenSource(this Component? mb, out CancellationTokenSource linkedSrc)
    {
        if (mb.Alive() is not { } alive) throw new InvalidOperationException("mb is null");
        linkedSrc = CancellationTokenSource.CreateLinkedTokenSource(App.Exit, alive.Life);
        return linkedSrc;
    }
}
