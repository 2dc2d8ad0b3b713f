namespace Pelmora.Engine;

/// <summary>
/// What lies on a timeline. Times are whole nanoseconds, so that sums are exact. Time only runs forwards, and
/// stops at every moment on its way: where a part begins, a callback is due or a loop starts over. So each of them
/// is met in order and finds everything else as it is at that moment, however long the step.
/// </summary>
abstract class Part
{
    public const long Forever = long.MaxValue / 4;

    public long Length { get; protected set; }

    /// <summary>The length of one round of what repeats, else the whole.</summary>
    public virtual long Round => Length;

    /// <summary>The time from now to the next moment inside.</summary>
    public virtual long Gap => Forever;

    /// <summary>All values that are changed inside, in order.</summary>
    public virtual IEnumerable<Change> Changes => [];

    /// <summary>The same way back; callbacks have none.</summary>
    public virtual Part? Back => null;

    /// <summary>Comes to its start. Answers false, as <see cref="Meet"/> does, when a callback has taken the timeline elsewhere.</summary>
    public abstract bool Begin(Timeline timeline);

    /// <summary>Does what is due at the moment where it stands.</summary>
    public virtual bool Meet(Timeline timeline) => true;

    /// <summary>Goes on to a time since its start, at most as far as the next moment.</summary>
    public virtual void Move(long time) { }

    public static long Span(float seconds) => (long)Math.Clamp(Math.Round(seconds * 1e9), 0, Forever);
}
