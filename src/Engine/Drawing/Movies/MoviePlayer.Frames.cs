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
        var due = movie!.FrameAt(time);
        if (shown == due && !IsPlaying) return;
        projector ??= new(movie, target.Width, target.Height);
        if (projector.IsBusy) return;
        if (projector.Ready is >= 0 and var ready && ready <= due)
        {
            target.Repaint(projector.Take());
            shown = ready;
        }
        var next = shown == due ? (due + 1) % movie.Count : due;
        if (projector.Ready != next) projector.Ask(next);
    }

    void ForgetFrames()
    {
        projector?.Dispose();
        (projector, shown) = (null, -1);
    }

    void Unload()
    {
        ForgetFrames();
        movie?.Dispose();
        (movie, preparing, time, IsPlaying, playsOnceReady, beginsAnew) = (null, null, 0, false, false, false);
    }
}
