namespace Pelmora.Scripts.SdkConfig;

/// <summary>Lets a scene's control play an effect.</summary>
public sealed class @test : Component
{
    /// <summary>The effect that <see cref="Play"/> plays.</summary>
    public required ParticleSystem part { get; init; }

    /// <summary>Plays the effect.</summary>
    public void Play() => part.Play();
}
