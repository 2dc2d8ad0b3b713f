namespace Pelmora.Engine;

public sealed partial class Timeline
{
    object? owner;
    bool realTime, playing, killed;

    /// <summary>Whether it is being played; false while it is paused.</summary>
    public bool IsPlaying => playing && !IsOver;

    /// <summary>How much has been played, in rounds: past 1 from the second round on.</summary>
    public float Progress => part.Round > 0 ? (float)((double)now / part.Round) : begun ? 1 : 0;

    /// <summary>For a routine: the waiting lasts until it has ended or was killed, through pauses too.</summary>
    public override bool KeepWaiting => IsUnderWay;

    // Begun and not at its end, or about to begin.
    bool IsUnderWay => !killed && (playing || begun) && !IsOver;

    bool IsOver => begun && now >= part.Length && part.Gap == Part.Forever;

    /// <summary>
    /// Says to whom it belongs: an object, a component or any id for <see cref="KillAll"/>.
    /// It ends silently with its owner, as it does with all that it moves.
    /// </summary>
    public Timeline OwnedBy(object owner)
    {
        this.owner = owner;
        return this;
    }

    /// <summary>Follows real time instead of game time, and so goes on while the game is paused.</summary>
    public Timeline InRealTime(bool on = true)
    {
        realTime = on;
        return this;
    }

    /// <summary>
    /// Begins in the next step of all timelines, or goes on after a pause. One that has ended is played anew,
    /// from where things are now.
    /// </summary>
    public Timeline Play()
    {
        if (killed || IsPlaying) return this;
        if (!begun || IsOver) Prepare();
        turn++;
        playing = true;
        Join();
        return this;
    }

    /// <summary>Stops where it is; <see cref="Play"/> goes on from there.</summary>
    public void Pause()
    {
        turn++;
        playing = false;
    }

    /// <summary>Puts what it has moved back to where it was, and stops there; what turned by rounds goes back by one.</summary>
    public Timeline Rewind()
    {
        Pause();
        foreach (var change in Changes) change.Undo();
        (now, begun) = (0, false);
        return this;
    }

    /// <summary>Plays it again from its first start.</summary>
    public Timeline Restart() => Rewind().Play();

    /// <summary>Goes to a time without making the callbacks on the way; one that is due just then is made when it plays on.</summary>
    public Timeline Seek(float seconds)
    {
        foreach (var change in Changes) change.Undo();
        Show(seconds);
        return this;
    }

    /// <summary>Goes to the end at once and makes all callbacks on the way; what has no end is killed.</summary>
    public void Complete()
    {
        if (killed || IsOver) return;
        if (IsLost || part.Length == Part.Forever)
        {
            Kill();
            return;
        }
        if (!begun) Prepare();
        turn++;
        Go(part.Length - now);
    }

    /// <summary>Ends it where it is, without callbacks; it can't be played again.</summary>
    public void Kill()
    {
        Pause();
        killed = true;
    }

    /// <summary>Kills all that were played and belong to this owner or id, or that move this object.</summary>
    public static void KillAll(object owner)
    {
        foreach (var timeline in Played)
        {
            if (owner.Equals(timeline.owner) || timeline.Moves(owner)) timeline.Kill();
        }
    }

    /// <summary>To be awaited: ends with it, or when it is killed.</summary>
    public Task Task => IsUnderWay ? (ending ??= MainThread.Completion<bool>()).Task : Task.CompletedTask;
}
