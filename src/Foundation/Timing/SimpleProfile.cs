using System.Diagnostics;

namespace RizizeZUZ;

/// <summary>Writes how long a block of code took: make it at the start, dispose it at the end. It measures real time, within a frame, too.</summary>
public sealed class SimpleProfile : IDisposable
{
    readonly string name;
    readonly ICustomLogger? logger;
    Stopwatch? watch;

    /// <summary>Measures from now on, or never.</summary>
    public SimpleProfile(string? name, bool startNow, ICustomLogger? logger = null)
    {
        (this.name, this.logger) = (name ?? nameof(SimpleProfile), logger);
        if (startNow) watch = Stopwatch.StartNew();
    }

    /// <summary>Measures from now on, or never.</summary>
    public static SimpleProfile Create(string? name, bool startNow = true) => new(name, startNow);

    /// <summary>Measures from now on, or never, and writes through a logger.</summary>
    public static SimpleProfile Create(string? name, ICustomLogger? logger, bool startNow = true) => new(name, startNow, logger);

    /// <summary>Ends the measurement and writes it, once.</summary>
    public void Stop()
    {
        if (watch is null) return;
        var line = $"{name}: {watch.ElapsedMilliseconds} ms";
        watch = null;
        if (logger is not null) logger.Log(line);
        else Log.Info(line);
    }

    /// <inheritdoc cref="Stop"/>
    public void Dispose() => Stop();
}
