namespace Pelmora.Engine;

/// <summary>Parts that begin at set times.</summary>
sealed class Track : Part
{
    readonly List<(long Start, long End, Part Part)> parts = [];
    long now;
    int begun;

    public void Add(long start, Part part)
    {
        var place = parts.Count;
        while (place > 0 && parts[place - 1].Start > start) place--;
        var end = Math.Min(start + part.Length, Forever);
        parts.Insert(place, (start, end, part));
        Length = Math.Max(Length, end);
    }

    public void Wait(long time) => Length = Math.Min(Length + time, Forever);

    public override long Gap
    {
        get
        {
            var gap = begun < parts.Count ? parts[begun].Start - now : Forever;
            for (var i = 0; i < begun; i++)
            {
                if (now <= parts[i].End) gap = Math.Min(gap, parts[i].Part.Gap);
            }
            return gap;
        }
    }

    public override IEnumerable<Change> Changes => parts.SelectMany(entry => entry.Part.Changes);

    public override Part Back
    {
        get
        {
            var back = new Track { Length = Length };
            foreach (var (_, end, part) in Enumerable.Reverse(parts))
            {
                if (part.Back is { } way) back.Add(Length - end, way);
            }
            return back;
        }
    }

    public override bool Begin(Timeline timeline)
    {
        now = begun = 0;
        return Meet(timeline);
    }

    public override void Move(long time)
    {
        for (var i = 0; i < begun; i++)
        {
            var (start, end, part) = parts[i];
            if (now < end) part.Move(Math.Min(time, end) - start);
        }
        now = time;
    }

    public override bool Meet(Timeline timeline)
    {
        for (var i = 0; i < begun; i++)
        {
            if (now <= parts[i].End && !parts[i].Part.Meet(timeline)) return false;
        }

        while (begun < parts.Count && parts[begun].Start <= now)
        {
            if (timeline.Holds(parts[begun].Part) || !parts[begun++].Part.Begin(timeline)) return false;
        }
        return true;
    }
}
