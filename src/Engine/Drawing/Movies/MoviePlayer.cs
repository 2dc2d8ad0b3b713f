namespace Pelmora.Engine;

/// <summary>
/// Plays a moving picture in a <see cref="Texture"/>: an animated WebP or GIF, or a Lottie file. While its object is switched off the picture stands
/// still, and goes on from there. For a picture of our own take Lottie, drawn with "tools/Clips": it is small, and sharp in every size.
/// </summary>
public sealed class MoviePlayer : Component
{
    Movie? movie;
    double time;
    bool playsOnceReady, beginsAnew;
    string? preparing;
    Projector? projector;
    int shown = -1;

    /// <summary>Where the file lies. Another one has to be prepared anew.</summary>
    public string Source
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Unload();
        }
    } = "";

    /// <summary>What the movie is painted on, stretched over all of it. The first frame is there before it plays.</summary>
    public Texture? Target
    {
        get => field.Alive();
        set
        {
            if (field != value) (field, shown) = (value, -1);
        }
    }

    /// <summary>Whether the movie begins again at its end.</summary>
    public bool Loop { get; set; }

    /// <summary>Whether the file is read, so that <see cref="Play"/> begins at once.</summary>
    public bool IsPrepared => movie is not null;

    /// <summary>Whether the movie runs.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Width and height of the movie's own pictures; 0 until it is prepared.</summary>
    public Vector2 Size => movie?.Size ?? default;

    /// <summary>Raised when the file is read; never for a damaged one.</summary>
    public Signal<MoviePlayer> Prepared { get; init; } = new();

    /// <summary>Raised when the movie has come to its end, also after each round of a loop.</summary>
    public Signal<MoviePlayer> Ended { get; init; } = new();

    /// <summary>Reads the file on another thread, unless that has been done.</summary>
    public void Prepare()
    {
        if (movie is null && preparing is null) _ = PrepareAsync(Source);
    }

    /// <summary>Plays on after a pause, else from the beginning; as soon as the movie is prepared, which this begins if need be.</summary>
    public void Play()
    {
        if (beginsAnew) (time, beginsAnew) = (0, false);
        (IsPlaying, playsOnceReady) = (IsPrepared, !IsPrepared);
        Prepare();
    }

    /// <summary>Halts the movie where it is.</summary>
    public void Pause() => IsPlaying = playsOnceReady = false;

    /// <summary>Ends the movie. Its last picture stays until it plays again.</summary>
    public void Stop()
    {
        Pause();
        beginsAnew = true;
    }

    protected override void Step()
    {
        if (movie is null) return;
        if (IsPlaying) MoveOn(movie.Duration);
        if (Target is { } target && movie is not null) ShowDue(target);
    }

    protected override void Destroyed() => Unload();

    void MoveOn(double duration)
    {
        time += Time.Delta;
        if (time < duration) return;
        if (Loop) time %= duration;
        else Stop();
        Ended.Raise(this);
    }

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
