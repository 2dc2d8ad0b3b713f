namespace TovraSDK;

/// <summary>A ratio of two whole numbers.</summary>
public sealed class Fraction(int numerator, int denominator)
{
    public int Numerator = numerator, Denominator = denominator;

    /// <inheritdoc cref="ApproximateFraction"/>
    public static Fraction Parse(double d) => ApproximateFraction(d);

    /// <summary>The first fraction close to a value, on a walk from 1/1 upwards; meant for 0 to 1.</summary>
    public static Fraction ApproximateFraction(double value)
    {
        int numerator = 1, denominator = 1;
        for (var current = 1.0; Math.Abs(current - value) > 1e-6; current = (double)numerator / denominator)
        {
            if (current < value) numerator++;
            else numerator = (int)Math.Round(++denominator * value);
        }
        return new(numerator, denominator);
    }
}

/// <summary>What kind of device this is.</summary>
public static class TabletHelper
{
    /// <summary>Whether this device is a tablet; a desktop isn't one.</summary>
    public static bool IsTablet => false;
}
