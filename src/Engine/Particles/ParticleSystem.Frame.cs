namespace Pelmora.Engine;

public sealed partial class ParticleSystem
{
    const float BeforeStart = -1;
    static readonly List<ParticleSystem> All = [];

    bool listed;
    float time;   // since the start, or since that of this round
    float owed;   // the part of a particle that the rate has brought so far

    static ParticleSystem() => App.OnReset(All.Clear);

    bool IsBusy => emits || count > 0;

    /// <summary>Leads all systems through this frame; those of one effect end together.</summary>
    internal static void StepAll()
    {
        All.RemoveAll(static system => !(system.listed = system.IsRunning));
        var number = All.Count;
        for (var i = 0; i < number; i++)
        {
            if (App.Runs(All[i].Object)) All[i].Advance();
        }
        for (var i = 0; i < number; i++)
        {
            var system = All[i];
            if (system.IsPlaying && !system.IsBusy && App.Runs(system.Object) && IsQuiet(system.Object)) system.End();
        }
    }

    static bool IsQuiet(SceneObject top)
    {
        foreach (var system in All)
        {
            if (system.IsBusy && system.IsRunning && system.Object.IsUnder(top)) return false;
        }
        return true;
    }

    void Advance()
    {
        var delta = Paused ? 0 : TimeScale * (RealTime ? Time.RealDelta : Time.Delta);
        Move(delta);
        if (Meets.Length > 0 && delta > 0) Meet();
        if (emits && !Paused) EmitDue(delta);
    }

    // What has died leaves, and the order of the others stays.
    void Move(float delta)
    {
        if (count == 0) return;
        var (pull, slow, kept) = (Pull * delta, MathF.Exp(-Drag * delta), 0);
        foreach (ref var particle in Live)
        {
            particle.TimeLeft -= delta;
            if (particle.TimeLeft <= 0) continue;
            var before = particle.Velocity;
            particle.Velocity = before * slow + pull;
            particle.Position += (before + particle.Velocity) * (delta / 2);
            particle.Angle += particle.Spin * delta;
            particle.Frame += FrameRate * delta;
            particles[kept++] = particle;
        }
        count = kept;
    }

    void EmitDue(float delta)
    {
        var before = time;
        time = before < 0 ? 0 : before + delta;
        owed += Rate * (Loops ? time - MathF.Max(before, 0) : MathF.Min(time, Length) - Math.Clamp(before, 0, Length));
        var due = (int)owed;
        owed -= due;
        for (; Loops && time >= Length; time -= Length)
        {
            foreach (var burst in Bursts) due += burst.CountBy(Length) - burst.CountBy(before);
            before = BeforeStart;
        }
        emits = Loops || Rate > 0 && time < Length;
        foreach (var burst in Bursts)
        {
            due += burst.CountBy(time) - burst.CountBy(before);
            emits |= burst.CountBy(time) < burst.Total;
        }
        Add(due);
    }
}
