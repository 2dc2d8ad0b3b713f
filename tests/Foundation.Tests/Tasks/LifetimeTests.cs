namespace Foundation.Tests;

public class LifetimeTests
{
    [Fact]
    public void Tokens_end_with_the_component()
    {
        using var app = new Headless();
        var mb = Scenes.Active.Add(new("Thing")).Add<Idle>();
        using var life = mb.DestroyedOrExitedCancellationToken(out var token);
        using var source = mb.DestroyedOrExitedCancellationTokenSource(out var linked);
        using var short2 = mb.DestroyedExitedTimeOutCancellationToken(2, out var timed);
        using var short0 = mb.DestroyedExitedTimeOutCancellationToken(0, out var untimed);
        mb.DestroyedOrExitedCancellationToken(out var released).Dispose();
        app.Run(1.9);
        Assert.False(timed.IsCancellationRequested);
        app.Run(0.2);
        Assert.True(timed.IsCancellationRequested);
        linked.Cancel();
        Assert.False(token.IsCancellationRequested || untimed.IsCancellationRequested);
        mb.Object.Destroy();
        app.Step();
        Assert.True(token.IsCancellationRequested && untimed.IsCancellationRequested);
        Assert.False(released.IsCancellationRequested);
        Assert.Throws<InvalidOperationException>(() => mb.DestroyedOrExitedCancellationTokenSource(out _));
    }

    [Fact]
    public void Tokens_end_with_the_application()
    {
        CancellationToken alone, timed, token;
        using (var app = new Headless())
        {
            ((Component?)null).DestroyedOrExitedCancellationToken(out alone).Dispose();
            ((Component?)null).DestroyedExitedTimeOutCancellationToken(60, out timed);
            Scenes.Active.Add(new("Thing")).Add<Idle>().DestroyedOrExitedCancellationToken(out token);
            Assert.False(alone.IsCancellationRequested || timed.IsCancellationRequested || token.IsCancellationRequested);
        }
        Assert.True(alone.IsCancellationRequested && timed.IsCancellationRequested && token.IsCancellationRequested);
    }

    [Fact]
    public void All_is_disposed_even_when_some_fails()
    {
        var disposed = 0;
        var failing = new DisposeAction(() => throw new FormatException((++disposed).ToString()));
        var once = new DisposeAction(() => disposed++);
        var all = new CompositeDisposable(once, failing, null, new DisposeAction(() => disposed++));
        Assert.IsType<FormatException>(Assert.Single(Assert.Throws<AggregateException>(all.Dispose).InnerExceptions));
        Assert.Equal(3, disposed);
        Assert.Throws<AggregateException>(all.Dispose);
        Assert.Equal(4, disposed);
    }
}
