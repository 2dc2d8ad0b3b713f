namespace Pelmora.Clips;

/// <summary>Something to draw.</summary>
abstract record Piece
{
    public abstract JsonObject ToJson();

    protected static JsonObject Group(IEnumerable<JsonNode> items) => new() { ["ty"] = "gr", ["it"] = new JsonArray([.. items]) };
}

/// <summary>A filled shape, a line, or both; the line lies above.</summary>
sealed record Shape(SKPath Path) : Piece
{
    public string? Fill { get; init; }

    /// <summary>The colour into which the fill runs towards the shape's lower edge.</summary>
    public string? Below { get; init; }

    public string? Line { get; init; }

    public float Width { get; init; } = Art.Line;

    public float Alpha { get; init; } = 1;

    public override JsonObject ToJson()
    {
        var items = new List<JsonNode>(Json.Outlines(Path));
        if (Line is not null) items.Add(new JsonObject { ["ty"] = "st", ["c"] = Json.Still(Json.Color(Line)), ["o"] = Json.Still(Alpha * 100), ["w"] = Json.Still(Width), ["lc"] = 2, ["lj"] = 2 });
        if (Fill is not null) items.Add(Below is null ? Plain(Fill) : Gradient(Fill, Below));
        items.Add(new JsonObject { ["ty"] = "tr" });
        return Group(items);
    }

    JsonObject Plain(string color) => new() { ["ty"] = "fl", ["c"] = Json.Still(Json.Color(color)), ["o"] = Json.Still(Alpha * 100), ["r"] = 1 };

    JsonObject Gradient(string above, string below) => new()
    {
        ["ty"] = "gf", ["t"] = 1, ["r"] = 1, ["o"] = Json.Still(Alpha * 100),
        ["s"] = Json.Still(0, Path.Bounds.Top), ["e"] = Json.Still(0, Path.Bounds.Bottom),
        ["g"] = new JsonObject { ["p"] = 2, ["k"] = Json.Still([0, .. Json.Color(above), 1, .. Json.Color(below)]) },
    };
}

/// <summary>Pieces, from the back to the front, that lie, turn and grow together, around the point (0, 0) of theirs.</summary>
sealed record Thing(params IEnumerable<Piece> Pieces) : Piece
{
    public Track At { get; init; } = new(0, 0);

    public Track Turn { get; init; } = 0;

    public Track Size { get; init; } = new(1, 1);

    public Track Alpha { get; init; } = 1;

    public override JsonObject ToJson() => Group(Pieces.Reverse().Select(piece => (JsonNode)piece.ToJson()).Append(new JsonObject
    {
        ["ty"] = "tr", ["p"] = At.ToJson(), ["r"] = Turn.ToJson(), ["s"] = Size.ToJson(100), ["o"] = Alpha.ToJson(100),
    }));
}
