namespace Sdk.Tests;

public class SoundEffectsTests
{
    static readonly SoundClip Click = Clip("click"), Swish = Clip("swish");

    [Fact]
    public void ThePlayersWishOutlivesTheScene()
    {
        using var app = new Headless();
        Scenes.Add(new("with", () => [new("Sounds") { Components = [new AudioSource(), new SoundEffects()] }]));
        Scenes.Add(new("without", () => []));
        app.Load("with");
        Assert.Equal((1, 1, false), (Preferences.GetInt("Sound"), SoundEffects.VolumeLevel, SoundEffects.IsMuted));

        SoundEffects.ToggleMuted();
        Assert.Equal((0, 0), (SoundEffects.Instance!.Get<AudioSource>()!.Volume, SoundEffects.VolumeLevel));
        app.Load("without");
        Assert.True(SoundEffects.IsMuted);
        SoundEffects.PlayClip(Click);
        SoundEffects.PlayClip(null);
        Assert.Equal(["No SoundEffects instance is created; cannot play 'click'", "cannot play a null AudioClip"], app.Said(LogLevel.Error));
        app.Load("with");
        Assert.Equal(0, SoundEffects.Instance!.Get<AudioSource>()!.Volume);
        SoundEffects.ToggleMuted();
        Assert.Equal((1, 1), (SoundEffects.Instance!.Get<AudioSource>()!.Volume, Preferences.GetInt("Sound")));
    }

    [Fact]
    public void OneClipDoesNotStartTwiceAtOnce()
    {
        using var app = new Headless();
        var effects = Scenes.Active.Add(new("Sounds") { Components = [new SoundEffects()] }).Get<SoundEffects>()!;

        for (var i = 0; i < 3; i++) effects.PlayLimitSound(Click);
        effects.PlayLimitSound(Swish);
        app.Run(0.05);
        effects.PlayLimitSound(Click);
        app.Run(0.1);
        effects.PlayLimitSound(Click);

        Assert.Equal(["click", "swish", "click"], app.Said(LogLevel.Info).Where(line => line.StartsWith("SoundEffects: Playing ")).Select(line => line[22..]));
    }

    static SoundClip Clip(string name) => SoundClip.FromSamples(name, 48000, [0f]);
}
