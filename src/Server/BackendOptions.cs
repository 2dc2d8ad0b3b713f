namespace Pelmora.Server;

/// <summary>How a back end runs. Two may share a folder.</summary>
/// <param name="Folder">Where everything is kept that outlives the process; made when it isn't there.</param>
public sealed record BackendOptions(string Folder)
{
    /// <summary>Where a back end that runs by itself keeps its things: the same place as the game's own.</summary>
    public static string UsualFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tovra", "server");

    /// <summary>The port on this machine; 0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>What tells the time, so that a test can walk through days.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>
    /// Tells how to reach another service that signs people in, by its id such as <c>google.com</c>; asked at the first need, on any thread. Pages of the
    /// back end's own stand in for those that it doesn't know.
    /// </summary>
    public Func<string, ProviderSettings?>? Providers { get; init; }

    /// <summary>Whether apps show ads; otherwise every place for them is "NA".</summary>
    public bool HasAds { get; init; } = true;

    /// <summary>Hears of failures that nobody expected, on any thread.</summary>
    public Action<Exception>? Failed { get; init; }

    /// <summary>Hears of the first call whose signature is wrong, on any thread: most likely an app signs with another secret.</summary>
    public Action? SignatureRefused { get; init; }

    /// <summary>Hears of each mail, which lies in the folder "outbox" by then, on any thread.</summary>
    public Action<Mail>? Mailed { get; init; }
}
