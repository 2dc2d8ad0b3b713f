namespace Pelmora.Clips;

/// <summary>Values as a Lottie file has them.</summary>
static class Json
{
    public static JsonNode Round(float value) => Math.Round((double)value, 2);

    public static JsonArray Array(params float[] values) => new([.. values.Select(Round)]);

    public static JsonObject Still(params float[] values) => new() { ["a"] = 0, ["k"] = values is [var one] ? Round(one) : Array(values) };

    public static float[] Color(string color) => SKColor.Parse(color) is var c ? [c.Red / 255f, c.Green / 255f, c.Blue / 255f] : [];

    /// <summary>The outlines of a shape. Each point has two handles, told from where it lies.</summary>
    public static IEnumerable<JsonObject> Outlines(SKPath path)
    {
        var outlines = new List<Outline>();
        var points = new SKPoint[4];
        using var iterator = path.CreateRawIterator();
        for (var verb = iterator.Next(points); verb != SKPathVerb.Done; verb = iterator.Next(points))
        {
            switch (verb)
            {
                case SKPathVerb.Move: outlines.Add(new(points[0])); break;
                case SKPathVerb.Line: outlines[^1].Curve(points[0], points[1], points[1]); break;
                case SKPathVerb.Quad: outlines[^1].Curve(points[0], points[1], points[2]); break;
                case SKPathVerb.Cubic: outlines[^1].Add(points[1], points[2], points[3]); break;
                case SKPathVerb.Close: outlines[^1].Close(); break;
                case SKPathVerb.Conic:
                    var quads = SKPath.ConvertConicToQuads(points[0], points[1], points[2], iterator.ConicWeight(), 1);
                    for (var i = 0; i + 2 < quads.Length; i += 2) outlines[^1].Curve(quads[i], quads[i + 1], quads[i + 2]);
                    break;
            }
        }
        return outlines.Where(outline => outline.HasLength).Select(outline => outline.ToJson());
    }

    sealed class Outline(SKPoint start)
    {
        readonly List<SKPoint> places = [start], before = [default], after = [default];
        bool isClosed;

        public bool HasLength => places.Count > 1;

        public void Curve(SKPoint from, SKPoint middle, SKPoint to) => Add(middle == to ? from : Between(from, middle), middle == to ? to : Between(to, middle), to);

        public void Add(SKPoint first, SKPoint second, SKPoint to)
        {
            after[^1] = first - places[^1];
            places.Add(to);
            before.Add(second - to);
            after.Add(default);
        }

        public void Close()
        {
            isClosed = true;
            if (places.Count < 3 || SKPoint.Distance(places[0], places[^1]) > 0.01f) return;
            before[0] = before[^1];
            foreach (var list in new[] { places, before, after }) list.RemoveAt(list.Count - 1);
        }

        public JsonObject ToJson() => new()
        {
            ["ty"] = "sh",
            ["ks"] = new JsonObject
            {
                ["a"] = 0,
                ["k"] = new JsonObject { ["c"] = isClosed, ["v"] = Points(places), ["i"] = Points(before), ["o"] = Points(after) },
            },
        };

        static JsonArray Points(List<SKPoint> points) => new([.. points.Select(point => new JsonArray(MathF.Round(point.X, 1), MathF.Round(point.Y, 1)))]);

        static SKPoint Between(SKPoint end, SKPoint middle) => new(end.X + (middle.X - end.X) * 2 / 3, end.Y + (middle.Y - end.Y) * 2 / 3);
    }
}
