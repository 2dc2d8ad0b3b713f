// There is one application a process, so tests that run one can't run side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Engine.Tests;

/// <summary>Writes down which callbacks came, in order.</summary>
class Recorder(List<string> log, string name = "") : Component
{
    public Action? OnCreated, OnStarted;

    void Note(string what) => log.Add(name + what);

    protected override void Created() { Note("created"); OnCreated?.Invoke(); }
    protected override void Enabled() => Note("enabled");
    protected override void Started() { Note("started"); OnStarted?.Invoke(); }
    protected override void Step() => Note("step");
    protected override void LateStep() => Note("late");
    protected override void Disabled() => Note("disabled");
    protected override void Destroyed() => Note("destroyed");
}
