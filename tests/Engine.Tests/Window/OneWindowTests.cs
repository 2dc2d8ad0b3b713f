using System.Collections.Concurrent;

namespace Engine.Tests;

public class OneWindowTests
{
    readonly ConcurrentQueue<string> taken = [];

    OneWindow? Start(params string[] arguments) => OneWindow.Claim(arguments, later => taken.Enqueue(string.Join(' ', later)));

    [Fact]
    public void Of_many_starts_at_once_one_gets_the_window_and_what_the_others_bring()
    {
        using var app = new Headless();
        OneWindow.Patience = TimeSpan.FromMinutes(1); // Some may wait for all others.
        int[] starts = [.. Enumerable.Range(0, 9)];
        var windows = app.End(Task.WhenAll(starts.Select(i => Task.Run(() => Start($"{i}", "a b\n\"c")))));
        app.Step(2);

        var first = Assert.Single(starts, i => windows[i] is not null);
        Assert.Equal(starts.Where(i => i != first).Select(i => $"{i} a b\n\"c"), taken.Order());
        windows[first]!.Dispose();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(60)] // In bytes it is twice as long, too much for a socket.
    public void A_window_is_found_by_its_folder_alone(int length)
    {
        using var app = new Headless();
        OneWindow.Patience = TimeSpan.FromMinutes(1);
        Storage.Folder = Path.Combine(Storage.Folder, new string('ä', length));
        using var first = Start();
        Assert.Null(app.End(Task.Run(() => Start("second"))));
        if (!OperatingSystem.IsWindows()) Waits.For(() => File.Exists(Path.Combine(Storage.Folder, "window-1.pipe")) == (length == 1)); // It is made anew after each start.
        app.Step(2);
        Assert.Equal(["second"], taken);
    }

    [Fact]
    public void A_minimised_window_comes_forward_and_answers()
    {
        using var app = new Headless();
        OneWindow.Patience = TimeSpan.FromMinutes(1);
        using var first = Start();
        app.Pause(true);
        var isCalled = false;
        Headless.AwaitsThreads = false;
        OneWindow.ComeForward = () => isCalled = true;
        var second = Task.Run(() => Start());
        app.Until(() => isCalled);
        app.Pause(false);
        Assert.Null(app.End(second));
    }

    [Fact]
    public void A_frozen_window_blocks_no_other_and_takes_nothing_when_it_wakes()
    {
        using var app = new Headless();
        OneWindow.Patience = TimeSpan.FromSeconds(0.2);
        using var first = Start();
        using var second = Start("lost"); // Meanwhile there is no frame.
        Assert.NotNull(second);
        OneWindow.Patience = TimeSpan.FromMinutes(1);
        Assert.Null(app.End(Task.Run(() => Start("third"))));
        app.Step(2);
        Assert.Equal(["third"], taken);
    }

    [Fact]
    public void A_window_that_closes_is_waited_for()
    {
        using var app = new Headless();
        OneWindow.Patience = TimeSpan.FromMinutes(1);
        var first = Start()!;
        App.Quit();
        Headless.AwaitsThreads = false;
        var next = Task.Run(() => Start("early"));
        app.Run(1);
        Assert.False(next.IsCompleted);
        first.Dispose();
        using var second = app.End(next);
        Assert.NotNull(second);
        Assert.Empty(taken);
    }

    [Fact]
    public void Without_a_folder_that_can_be_written_there_is_a_window_all_the_same()
    {
        using var app = new Headless();
        File.WriteAllText(Path.Combine(Storage.Folder, "file"), "");
        Storage.Folder = Path.Combine(Storage.Folder, "file", "folder");
        Start()!.Dispose();
        Assert.Contains(app.Lines, line => line.Level == LogLevel.Warning);
    }
}
