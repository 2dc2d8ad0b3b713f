namespace TovraSDK;

/// <summary>Lets authored events bring particles.</summary>
public sealed class EmitParticlesEffect : Component
{
    /// <summary>The system whose particles come.</summary>
    public required ParticleSystem emittingParticleSystem { get; init; }

    /// <summary>Brings some particles at once.</summary>
    public void Emit(int howMany) => emittingParticleSystem.Emit(howMany);
}
