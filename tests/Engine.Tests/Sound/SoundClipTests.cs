namespace Engine.Tests;

public class SoundClipTests
{
    [Theory]
    [InlineData(48000, 1, 16)]
    [InlineData(44100, 2, 16)]
    [InlineData(44100, 1, 24)]
    [InlineData(96000, 2, 32)]
    [InlineData(22050, 1, 8, 0.01f)]
    [InlineData(44100, 2, 32, 0.001f, true)]
    public void Every_common_WAV_is_read(int rate, int channels, int bits, float tolerance = 0.001f, bool fractions = false)
    {
        var clip = SoundClip.Load("tone", Wav(rate, channels, bits, fractions, Tone));

        Assert.Equal(1, clip.Length);
        for (var i = 0; i < clip.Count; i++)
        {
            var expected = Tone(i / (float)Mixer.Rate);
            Assert.Equal(expected, clip[i].X, tolerance);
            Assert.Equal(expected, clip[i].Y, tolerance);
        }
    }

    [Fact]
    public void What_is_no_WAV_is_refused_by_name()
    {
        var error = Assert.Throws<InvalidDataException>(() => SoundClip.Load("knife-hit", new MemoryStream(new byte[500])));
        Assert.Contains("knife-hit", error.Message);
    }

    [Fact]
    public void A_sound_among_the_assets_is_decoded_ahead()
    {
        const string Name = "tone.test.wav";
        var path = Path.Combine(AppContext.BaseDirectory, "assets", Name);
        File.WriteAllBytes(path, Wav(48000, 1, 16, false, Tone).ToArray());
        Assets.Prepare(Name);
        File.Delete(path);
        Assert.Equal(1, Assets.Sound(Name).Length);
    }

    static float Tone(float seconds) => 0.5f * MathF.Sin(MathF.Tau * 441 * seconds);

    /// <summary>A sound file with one second of a tone.</summary>
    static MemoryStream Wav(int rate, int channels, int bits, bool fractions, Func<float, float> tone)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        var frame = channels * bits / 8;
        writer.Write("RIFF"u8);
        writer.Write(36 + rate * frame);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)(fractions ? 3 : 1));
        writer.Write((short)channels);
        writer.Write(rate);
        writer.Write(rate * frame);
        writer.Write((short)frame);
        writer.Write((short)bits);
        writer.Write("data"u8);
        writer.Write(rate * frame);
        for (var i = 0; i < rate * channels; i++)
        {
            var value = tone(i / channels / (float)rate);
            if (fractions) writer.Write(value);
            else if (bits == 8) writer.Write((byte)MathF.Round(128 + value * 127));
            else writer.Write(BitConverter.GetBytes((int)(value * int.MaxValue)).AsSpan(4 - bits / 8));
        }
        file.Position = 0;
        return file;
    }
}
