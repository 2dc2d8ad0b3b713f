using System.Diagnostics;

namespace RizizeZUZ;

/// <summary>Writes how long a block of code took: make it at the start, dispose it at the end. It measures real time, within a frame, too.</summary>
public sealed class SimpleProfile : IDisposable
{
    readonly string name;
    readonly ICustomLogger? logger;
    Stopwatch? watch;

    /// <summary>Begins to measure; with <paramref name="startNow"/> off nothing is measured.</summary>
    public SimpleProfile(string? name, bool startNow, ICustomLogger? logger = null)
    {
        (this.name, this.logger) = (name ?? nameof(SimpleProfile), logger);
        if (startNow) watch = Stopwatch.StartNew();
    }

    /// <summary>Begins to measure; with <paramref name="startNow"/> off nothing is measured.</summary>
    public static SimpleProfile Create(string? name, bool startNow = true) => new(name, startNow);

    /// <summary>
    /// Begins to measure, and writes the result through a logger; with <paramref name="startNow"/> off nothing is measured.
    /// </summary>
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
