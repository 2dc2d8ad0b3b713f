namespace Pelmora.Sounds;

/// <summary>The five notes that all sounds share, by octave: whatever plays at the same time then fits together.</summary>
static class Scale
{
    public static double C(int octave) => Note(0, octave);
    public static double D(int octave) => Note(2, octave);
    public static double E(int octave) => Note(4, octave);
    public static double G(int octave) => Note(7, octave);
    public static double A(int octave) => Note(9, octave);

    /// <summary>The pitch of a note, in equal steps from the A of 440 hertz.</summary>
    static double Note(int step, int octave) => 440 * Math.Pow(2, octave - 4 + (step - 9) / 12.0);
}
