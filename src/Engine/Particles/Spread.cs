namespace Pelmora.Engine;

/// <summary>A number that is drawn anew each time, between two ends; written as <c>(2, 5)</c>, or as one number that is always the same.</summary>
public readonly record struct Spread(float From, float To)
{
    public static implicit operator Spread(float number) => new(number, number);

    public static implicit operator Spread((float From, float To) ends) => new(ends.From, ends.To);

    internal float Draw() => From == To ? From : Chance.Float(From, To);

    /// <summary>The number at a fraction of the way between both ends.</summary>
    internal float At(float part) => From + (To - From) * part;
}
