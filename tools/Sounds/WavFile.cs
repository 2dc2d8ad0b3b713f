/*
 * Writes a wave as a WAV file: a 44-byte header, then the samples, replacing a file that is
 * already there.
 */
namespace Pelmora.Sounds;

static class WavFile
{
    /// <summary>Saves one channel of 16 bits.</summary>
    public static void Write(string path, Wave wave)
    {
        const int Width = sizeof(short);
        using var file = new BinaryWriter(File.Create(path));
        var size = wave.Samples.Length * Width;
        file.Write("RIFF"u8);
        // Counts the bytes after this field: 36 of remaining header plus the samples.
        file.Write(36 + size);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1); // plain numbers
        file.Write((short)1); // channels
        file.Write(Wave.Rate);
        file.Write(Wave.Rate * Width);
        file.Write((short)Width);
        file.Write((short)(8 * Width));
        file.Write("data"u8);
        file.Write(size);
        // Expects values from -1 to 1; 1 becomes 32767.
        foreach (var value in wave.Samples) file.Write((short)Math.Round(value * short.MaxValue));
    }
}
