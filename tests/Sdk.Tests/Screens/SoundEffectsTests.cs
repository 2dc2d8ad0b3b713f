namespace Sdk.Tests;

public class SoundEffectsTests
{
    static readonly SoundClip Click = Clip("click"), Swish = Clip("swish");

    [Fact]
    public void ThePlayersWishOutlivesTheScene()
    {
        using var app = new Headless();
        Scenes.Add(new("with", () => [new("Sounds") { Components = [new SoundEffects()] }]));
        Scenes.Add(new("without", () => []));
        app.Load("with");
        Assert.Equal((1, 1, false), (Preferences.GetInt("Sound"), SoundEffects.VolumeLevel, SoundEffects.IsMuted));

        Assert.True(Hears());
        SoundEffects.ToggleMuted();
        Assert.Equal((0, false), (SoundEffects.VolumeLevel, Hears()));
        app.Load("without");
        Assert.True(SoundEffects.IsMuted);
        SoundEffects.PlayClip(Click);
        SoundEffects.PlayClip(null);
        Assert.Equal(["No SoundEffects instance is created; cannot play 'click'", "cannot play a null AudioClip"], app.Said(LogLevel.Error));
        app.Load("with");
        Assert.False(Hears());
        SoundEffects.ToggleMuted();
        Assert.Equal((true, 1), (Hears(), Preferences.GetInt("Sound")));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void OneClipDoesNotStartTwiceAtOnce(float pace)
    {
        using var app = new Headless();
        Time.Scale = pace;
        var effects = Scenes.Active.Add(new("Sounds") { Components = [new SoundEffects()] }).Get<SoundEffects>()!;

        for (var i = 0; i < 3; i++) effects.PlayLimitSound(Click);
        effects.PlayLimitSound(Swish);
        app.Run(0.05);
        effects.PlayLimitSound(Click);
        app.Run(0.1);
        effects.PlayLimitSound(Click);

        Assert.Equal(["click", "swish", "click"], app.Said(LogLevel.Info).Where(line => line.StartsWith("SoundEffects: Playing ")).Select(line => line[22..]));
    }

    static bool Hears()
    {
        SoundEffects.PlayClip(Click);
        return SoundEffects.Instance!.Get<AudioSource>()!.IsPlaying;
    }

    static SoundClip Clip(string name) => SoundClip.FromSamples(name, 48000, new float[480]);
}
