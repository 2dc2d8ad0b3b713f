namespace Pelmora.Engine;

/// <summary>Moves a body through a part of the frame, from contact to contact.</summary>
static class Flight
{
    // Contacts no further apart than this, in seconds, are of the same moment.
    const float Moment = 0.0002f;

    static readonly List<Hit> hits = [];

    readonly record struct Hit(Collider Mine, Collider Theirs, Impact Impact);

    /// <summary>Flies for a time; 0 only finds what has come to the body since the last step.</summary>
    public static void Run(Body body, float time)
    {
        // One contact a round: who hears of it may change anything, so the way is looked at anew after each.
        while (body.Flies)
        {
            var pull = Physics.Gravity * body.Gravity;
            var way = (body.Velocity + pull * (time / 2)) * time;
            float turn = body.FixedAngle ? 0 : body.Spin * time;
            Find(body, way, turn);

            float part = 1;
            foreach (var hit in hits) part = MathF.Min(part, hit.Impact.Time);
            body.Velocity += pull * (time * part);
            Move(body, way * part, turn * part);
            if (hits.Count == 0) return;

            Meet(body, First(part + Moment / time));
            time *= 1 - part;
        }
    }

    /// <summary>Collects all that the body would newly meet on a way.</summary>
    static void Find(Body body, Vector2 way, float turn)
    {
        hits.Clear();
        foreach (var mine in Physics.Colliders)
        {
            if (mine.Body != body || !mine.IsRunning) continue;
            var end = mine.Outline.Moved(way, float.DegreesToRadians(turn), body.Object.Position);
            var zone = Outline.Zone(mine.Outline, end);
            foreach (var theirs in Physics.Colliders)
            {
                if (theirs.Body == body || !theirs.IsRunning || !theirs.Zone.Overlaps(zone) || Touches.Has(mine, theirs)) continue;
                if (Sweep.First(mine.Outline, end, theirs.Before ?? theirs.Outline, theirs.Outline) is { } impact)
                    hits.Add(new(mine, theirs, impact));
            }
        }
    }

    static Hit First(float latest)
    {
        var first = hits[0];
        int best = int.MaxValue;
        foreach (var hit in hits)
        {
            int rank = Physics.Rank(hit.Theirs.Whole);
            if (hit.Impact.Time > latest || rank > best || (rank == best && hit.Impact.Time >= first.Impact.Time)) continue;
            (first, best) = (hit, rank);
        }
        return first;
    }

    static void Meet(Body body, Hit hit)
    {
        var (mine, theirs, impact) = hit;
        // What ran into the body has taken it along: they just touch, as they do when the body ran into it.
        float room = Gap.Along(impact.Normal, mine.Outline, theirs.Outline).Width;
        if (room < 0 && impact.Time > 0 && !mine.IsTrigger && !theirs.IsTrigger) Move(body, impact.Normal * room, 0);

        Touches.Add(mine, theirs);
        var (me, other) = (mine.Whole, theirs.Whole);
        new Contact(other, mine, theirs, impact.Point).Tell();
        new Contact(me, theirs, mine, impact.Point).Tell();
        Physics.Look();
    }

    static void Move(Body body, Vector2 way, float turn)
    {
        if (way == Vector2.Zero && turn == 0) return;
        body.Object.Position += way;
        if (turn != 0) body.Object.Angle += turn;
        Physics.Look(body);
    }
}
