namespace Pelmora.Engine;

/// <summary>Something that lasts from one moment to another, unless the timeline pauses.</summary>
sealed class Stretch : Part
{
    readonly Action<bool> tell;
    long now;
    bool lasts;

    public Stretch(float seconds, Action<bool> tell) => (Length, this.tell) = (Span(seconds), tell);

    public override long Gap => lasts ? Length - now : Forever;

    public override bool Begin(Timeline timeline)
    {
        (now, lasts) = (0, true);
        timeline.Turned += tell;
        return timeline.Run(() => tell(true)) && Meet(timeline);
    }

    public override void Move(long time) => now = time;

    public override bool Meet(Timeline timeline)
    {
        if (!lasts || now < Length) return true;
        lasts = false;
        timeline.Turned -= tell;
        return timeline.Run(() => tell(false));
    }
}
