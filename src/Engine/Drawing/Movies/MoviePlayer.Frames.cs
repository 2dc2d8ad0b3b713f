namespace Pelmora.Engine;

public sealed partial class MoviePlayer
{
    string? preparing;
    Projector? projector;
    int shown = -1;

    async Task PrepareAsync(string source)
    {
        preparing = source;
        var read = await Task.Run(() => Movie.Open(source));
        if (IsDestroyed || preparing != source)
        {
            read?.Dispose();
            return;
        }
        preparing = null;
        if (read is null)
        {
            playsOnceReady = false;
            Log.Error($"{source} is missing, damaged or no moving picture.", this);
            return;
        }
        movie = read;
        if (playsOnceReady) Play();
        Prepared.Raise(this);
    }

    /// <summary>Shows the frame whose time has come, or on a slow machine the last one that is painted, and has the next one painted.</summary>
    void ShowDue(Texture target)
    {
        var (due, size) = (movie!.FrameAt(time), target.PixelsSeen);
        projector ??= new(movie);
        if (projector.IsBusy) return;
        if (projector.Ready is >= 0 and var ready && ready <= due)
        {
            target.Repaint(projector.Take());
            shown = ready;
        }
        if (!IsPlaying && shown == due && projector.Size == size) return;
        var next = shown == due && IsPlaying ? (due + 1) % movie.Count : due;
        if (projector.Ready != next) projector.Ask(next, size);
    }

    void Unload()
    {
        projector?.Dispose();
        movie?.Dispose();
        (projector, shown, movie, preparing, time, IsPlaying, playsOnceReady, beginsAnew) = (null, -1, null, null, 0, false, false, false);
    }
}
