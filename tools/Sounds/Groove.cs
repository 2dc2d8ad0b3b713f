namespace Pelmora.Sounds;

/// <summary>
/// What accompanies a bar, at its eight places. The bass plays the root (1) or the other note (5) of the chord; the guitar strums it (x) or
/// plucks one of its strings; the shaker is soft (.) or accented (o).
/// </summary>
record Groove(string Bass, string Guitar, string Shaker)
{
    public static Groove Of(string name) => name switch
    {
        "stroll" => new("1   5   ", "  x   x ", ".o.o.o.o"),
        "skip" => new("1  15  5", "  x  x x", ".o.o.o.o"),
        "pluck" => new("1   5   ", " 1232 23", "        "),
        "turn" => new("1   5 15", "  x x   ", ".o.o.ooo"),
        _ => throw new ArgumentException($"There is no groove {name}.", nameof(name)),
    };
}
