namespace Pelmora.Engine;

public sealed partial class ParticleSystem
{
    Particle[] particles = [];
    int count;
    bool emits, paused;

    /// <summary>Whether the effect was played and hasn't <see cref="Ended"/>.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether the whole effect stands still.</summary>
    public bool Paused { get => paused; set => ForAll(system => system.paused = value); }

    /// <summary>
    /// All living particles, the oldest first, to be read and changed in place. Take it anew after <see cref="Emit"/>,
    /// which may move them.
    /// </summary>
    public Span<Particle> Live => particles.AsSpan(0, count);

    /// <summary>Plays the effect from its start, in this frame or as soon as it is switched on; what still lives goes on.</summary>
    public void Play() => ForAll(static system => system.Begin());

    /// <summary>Lets no more particles come; what lives goes on to its end.</summary>
    public void Stop() => ForAll(static system => system.emits = false);

    /// <summary>Stops the effect and takes away what lives.</summary>
    public void Clear() => ForAll(static system => (system.emits, system.count) = (false, 0));

    /// <summary>Adds some particles of this system at once; does nothing while it is switched off.</summary>
    public void Emit(int number)
    {
        if (!IsRunning) return;
        IsPlaying = true;
        Add(number);
    }

    /// <inheritdoc/>
    protected override void Enabled()
    {
        if (!listed) All.Add(this);
        listed = true;
        if (PlaysAtOnce && (Bursts.Length > 0 || Rate > 0)) Begin();
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        (emits, count) = (false, 0);
        End();
    }

    void Begin() => (IsPlaying, emits, time, owed) = (true, true, BeforeStart, 0.5f);

    void End()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        Ended.Raise();
        // Whoever listens may have played it again.
        if (RemovesObject && !IsPlaying && App.Running) Object.Destroy();
    }

    void ForAll(Action<ParticleSystem> act)
    {
        act(this);
        foreach (var other in All)
        {
            if (other != this && other.IsRunning && other.Object.IsUnder(Object)) act(other);
        }
    }
}
