namespace Pelmora.Clips;

/// <summary>What all clips are drawn with: dark lines, two tones of a colour, and the game's letters.</summary>
static class Art
{
    public const string Ink = "#1B1433", White = "#FFFFFF";
    public const float Line = 8;

    static readonly SKTypeface letters = SKTypeface.FromFile(Path.Combine("assets", "fonts", "Fredoka-Bold.ttf"));

    public static SKPath Svg(string data) => SKPath.ParseSvgPathData(data);

    public static SKPath Oval(float x, float y, float width, float height)
    {
        using var path = new SKPathBuilder();
        path.AddOval(SKRect.Create(x - width / 2, y - height / 2, width, height));
        return path.Detach();
    }

    public static SKPath Box(float x, float y, float width, float height, float radius = 0)
    {
        using var path = new SKPathBuilder();
        path.AddRoundRect(SKRect.Create(x, y, width, height), radius, radius);
        return path.Detach();
    }

    /// <summary>A body with light from the upper left, and pieces on it that end where it does.</summary>
    public static Thing Solid(SKPath body, string fill, string shade, float depth = 12, params IEnumerable<(SKPath Path, string Color)> marks)
    {
        var lit = Moved(body, -depth * 0.6f, -depth);
        return new([
            new Shape(body) { Fill = fill },
            .. marks.Select(mark => new Shape(mark.Path.Op(body, SKPathOp.Intersect)) { Fill = mark.Color }),
            new Shape(body.Op(lit, SKPathOp.Difference)) { Fill = shade },
            new Shape(body) { Line = Ink },
        ]);
    }

    /// <summary>Two eyes and a smile around a point.</summary>
    public static Thing Face(float x, float y, float size = 1) => new(
        new Shape(Oval(-22, 0, 13, 17)) { Fill = Ink }, new Shape(Oval(22, 0, 13, 17)) { Fill = Ink },
        new Shape(Oval(-24, -4, 5, 5)) { Fill = White }, new Shape(Oval(20, -4, 5, 5)) { Fill = White },
        new Shape(Svg("M-9 5 Q0 15 9 5")) { Line = Ink, Width = 5 })
    {
        At = new(x, y), Size = new(size, size),
    };

    /// <summary>Letters around a point, each turned a little, as on the game's own sign.</summary>
    public static Thing Title(string text, float x, float y, float size, string rim, string side)
    {
        using var font = new SKFont(letters, size);
        var gap = size * 0.07f;
        var left = -(font.MeasureText(text) + gap * (text.Length - 1)) / 2;
        using var path = new SKPathBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            var width = font.MeasureText(text[i..(i + 1)]);
            using var letter = font.GetTextPath(text[i..(i + 1)], new SKPoint(-width / 2, size * 0.35f));
            var turn = SKMatrix.CreateRotationDegrees(i % 2 == 0 ? -4 : 4).PostConcat(SKMatrix.CreateTranslation(left + width / 2, i % 2 * size * 0.05f));
            path.AddPath(letter, in turn);
            left += width + gap;
        }
        var word = path.Detach();
        var (border, board) = (Swell(word, size * 0.36f), Swell(word, size * 0.2f));
        return new(
            new Shape(border.Op(Moved(border, 0, size * 0.1f), SKPathOp.Union)) { Fill = Ink },
            new Shape(Moved(board, 0, size * 0.08f)) { Fill = side },
            new Shape(board) { Fill = rim },
            new Shape(word) { Fill = "#FFF9EA", Below = "#FFC54A" })
        {
            At = new(x, y),
        };
    }

    /// <summary>A shape with all that a round line along its edge covers. To paint a line takes long, so nothing large should need one.</summary>
    static SKPath Swell(SKPath shape, float width)
    {
        using var pen = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };
        return pen.GetFillPath(shape)!.Simplify();
    }

    static SKPath Moved(SKPath shape, float x, float y)
    {
        var moved = new SKPath(shape);
        moved.Transform(SKMatrix.CreateTranslation(x, y));
        return moved;
    }

    /// <summary>The sign that tells when: it nods once in a clip.</summary>
    public static Thing ComingSoon(float x, float y, float seconds, float size = 46)
    {
        using var font = new SKFont(letters, size);
        const string text = "Coming soon";
        var (width, height) = (font.MeasureText(text) + size * 1.1f, size * 1.5f);
        var board = Box(-width / 2, -height / 2, width, height, height / 2);
        return new(
            new Thing(new Shape(board) { Fill = Ink, Line = Ink }) { At = new(0, 8) },
            new Shape(board) { Fill = "#FFDC73", Below = "#FFB92E", Line = Ink },
            new Shape(font.GetTextPath(text, new SKPoint(-font.MeasureText(text) / 2, size * 0.35f))) { Fill = Ink })
        {
            At = new(x, y),
            Turn = -3,
            Size = new Track(1, 1).Wait(seconds / 2).To(seconds / 2 + 0.15f, Ease.Soft, 1.08f, 1.08f).To(seconds / 2 + 0.45f, Ease.Soft, 1, 1),
        };
    }

    /// <summary>A ground with rays that turn by one within the clip.</summary>
    public static Thing Ground(float width, float height, string above, string below, float x, float y, float seconds)
    {
        const int rays = 10;
        var reach = new SKPoint(0, -MathF.Max(MathF.Max(x, width - x), MathF.Max(y, height - y)) * 1.5f);
        using var path = new SKPathBuilder();
        for (var ray = 0; ray < rays; ray++)
        {
            SKPoint Corner(float side) => SKMatrix.CreateRotationDegrees((ray + side) * 360 / rays).MapPoint(reach);
            path.AddPoly([default, Corner(-0.25f), Corner(0.25f)]);
        }
        return new(
            new Shape(Box(0, 0, width, height)) { Fill = above, Below = below },
            new Thing(new Shape(path.Detach()) { Fill = White, Alpha = 0.13f }) { At = new(x, y), Turn = new Track(0).To(seconds, Ease.Even, 360f / rays) });
    }
}
