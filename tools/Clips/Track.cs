namespace Pelmora.Clips;

/// <summary>How a value gets to the next: the two handles of a curve from (0, 0) to (1, 1).</summary>
readonly record struct Ease(float X1, float Y1, float X2, float Y2)
{
    public static readonly Ease
        Even = new(0.33f, 0.33f, 0.67f, 0.67f), Soft = new(0.4f, 0, 0.6f, 1),
        Rise = new(0.2f, 0.6f, 0.5f, 1), Fall = new(0.5f, 0, 0.8f, 0.4f), Spring = new(0.3f, 1.5f, 0.6f, 1);
}

/// <summary>A number, or several, that change with time: a chain of "then, until this second, to that".</summary>
sealed class Track(params float[] start)
{
    readonly List<(float Time, float[] Value, Ease? Ease)> keys = [(0, start, null)];

    public static implicit operator Track(float value) => new(value);

    /// <summary>Begins to move only now.</summary>
    public Track Wait(float time) => To(time, Ease.Even, keys[^1].Value);

    public Track To(float time, Ease ease, params float[] value)
    {
        keys[^1] = keys[^1] with { Ease = ease };
        keys.Add((time, value, null));
        return this;
    }

    /// <summary>Stays as it is, and at this second is at once something else.</summary>
    public Track Jump(float time, params float[] value)
    {
        keys.Add((time, value, null));
        return this;
    }

    /// <summary>The same again and again; it should end as it begins.</summary>
    public Track Repeat(int times, float period)
    {
        var round = keys[1..];
        for (var i = 1; i < times; i++)
        {
            keys[^1] = keys[^1] with { Ease = keys[0].Ease };
            keys.AddRange(round.Select(key => key with { Time = key.Time + i * period }));
        }
        return this;
    }

    public Track Later(float time)
    {
        for (var i = 0; i < keys.Count; i++) keys[i] = keys[i] with { Time = keys[i].Time + time };
        return this;
    }

    public JsonObject ToJson(float unit = 1)
    {
        JsonArray Value(float[] value) => Json.Array([.. value.Select(part => part * unit)]);
        if (keys.Count == 1) return new() { ["a"] = 0, ["k"] = Value(keys[0].Value) };
        return new()
        {
            ["a"] = 1,
            ["k"] = new JsonArray([.. keys.Select((key, place) =>
            {
                var json = new JsonObject { ["t"] = Json.Round(key.Time * Clip.Rate), ["s"] = Value(key.Value) };
                if (key.Ease is { } ease)
                {
                    json["o"] = new JsonObject { ["x"] = Json.Round(ease.X1), ["y"] = Json.Round(ease.Y1) };
                    json["i"] = new JsonObject { ["x"] = Json.Round(ease.X2), ["y"] = Json.Round(ease.Y2) };
                }
                else if (place < keys.Count - 1) json["h"] = 1;
                return json;
            })]),
        };
    }
}
