namespace Pelmora.Engine;

public sealed partial class Timeline
{
    object? owner;
    bool realTime, playing, killed;

    /// <summary>Whether the timeline is being played; false while it is paused.</summary>
    public bool IsPlaying => playing && !IsOver;

    /// <summary>How much of the timeline has been played, in rounds: past 1 from the second round on.</summary>
    public float Progress => part.Round > 0 ? (float)((double)now / part.Round) : begun ? 1 : 0;

    /// <summary>
    /// Whether a routine that waits for the timeline goes on waiting: until it has ended or was killed, through pauses too.
    /// </summary>
    public override bool KeepWaiting => IsUnderWay;

    // Begun and not at its end, or about to begin.
    bool IsUnderWay => !killed && (playing || begun) && !IsOver;

    bool IsOver => begun && now >= part.Length && part.Gap == Part.Forever;

    /// <summary>
    /// Says to whom the timeline belongs: an object, a component or any id for <see cref="KillAll"/>.
    /// It ends silently with its owner, as it does with all that it moves.
    /// </summary>
    public Timeline OwnedBy(object owner)
    {
        this.owner = owner;
        return this;
    }

    /// <summary>Lets the timeline follow real time instead of game time, and so go on while the game is paused.</summary>
    public Timeline InRealTime(bool on = true)
    {
        realTime = on;
        return this;
    }

    /// <summary>
    /// Lets the timeline begin in the next step of all timelines, or go on after a pause. One that has ended is played anew, from
    /// where things are now.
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

    /// <summary>Stops the timeline where it is; <see cref="Play"/> goes on from there.</summary>
    public void Pause()
    {
        turn++;
        playing = false;
    }

    /// <summary>Puts what the timeline has moved back to where it was, and stops there; what turned by rounds goes back by one.</summary>
    public Timeline Rewind()
    {
        Pause();
        foreach (var change in Changes) change.Undo();
        (now, begun) = (0, false);
        return this;
    }

    /// <summary>Plays the timeline again from its first start.</summary>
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

    /// <summary>Ends the timeline where it is, without callbacks; it can't be played again.</summary>
    public void Kill()
    {
        Pause();
        killed = true;
    }

    /// <summary>Kills all timelines that were played and belong to an owner or id, or that move an object.</summary>
    public static void KillAll(object owner)
    {
        foreach (var timeline in Played)
        {
            if (owner.Equals(timeline.owner) || timeline.Moves(owner)) timeline.Kill();
        }
    }

    /// <summary>A task that ends when the timeline has ended or was killed.</summary>
    public Task Task => IsUnderWay ? (ending ??= MainThread.Completion<bool>()).Task : Task.CompletedTask;
}
