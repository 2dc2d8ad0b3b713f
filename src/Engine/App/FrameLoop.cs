using System.Diagnostics;
using System.Globalization;
using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>Runs the application on a host, frame by frame.</summary>
internal sealed class FrameLoop : IDisposable
{
    /// <summary>Written to the log when the first picture is there; the start is measured by it.</summary>
    public const string FirstPicture = "The first picture is shown.";

    readonly Host host;
    readonly LoopClock clock;
    readonly Action<SKCanvas> paint = Screen.Paint;
    SceneObject? cover;

    public FrameLoop(Host host, LoopClock clock)
    {
        (this.host, this.clock) = (host, clock);
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("en-US");
        App.LoopClock = clock;
        App.Running = true;
        MainThread.Begin();
        Input.Host = host;
        (Links.Opener, OneWindow.ComeForward) = (host.OpenAddress, host.ComeForward);
        Screen.Fit(host);
    }

    /// <summary>One frame: this is the order in which everything happens.</summary>
    void Step(double seconds)
    {
        TellCover();
        Time.Advance(seconds);
        Input.Read(host);
        PointerEvents.Deliver();
        Scenes.FinishWorks();
        Physics.Step();
        Phases.Starting.Run();
        Phases.Steps.Run();
        Routines.Step();
        MainThread.RunContinuations();
        clock.FireDue(); // After a pause many are late: an answer that is there comes before its time-out.
        Timeline.StepAll();
        Animator.StepAll();
        Phases.Starting.Run();
        ParticleSystem.StepAll();
        Phases.LateSteps.Run();
        Doomed.EndDue();
        Layout.RebuildChanged();
        Phases.Resizing.Run();
        Routines.EndFrame();
        Scenes.BuildAhead();
        Preferences.SaveIfDue(Time.SinceStart);
    }

    /// <summary>Runs in real time until the application is asked to end.</summary>
    public void Run()
    {
        var watch = Stopwatch.StartNew();
        Frame(TimeSpan.Zero);
        Log.Info(FirstPicture);
        AudioDevice.Open(); // Not on the way to the first picture.
        while (!App.Quitting) Frame(watch.Elapsed - clock.Now);
    }

    /// <summary>Moves the clock and, unless the application is paused, runs and shows a frame.</summary>
    public void Frame(TimeSpan passed)
    {
        clock.MoveTo(clock.Now + passed);
        if (App.Paused)
        {
            Input.Read(host);
            if (App.Paused) return;
            passed = TimeSpan.Zero;
            TellPause(false, App.Runs);
        }
        Step(passed.TotalSeconds);
        if (host.ShowsLast && !DrawList.HasChanged(Screen.Size)) host.Rest();
        else host.Present(paint);
        if (!App.Paused) return;
        TellPause(true, App.Runs);
        Preferences.Save();
    }

    /// <summary>Ends the application: everybody is told, everything is destroyed, what was begun is brought to its end.</summary>
    public void Dispose()
    {
        host.Hide();
        App.BeginExit();
        Tell(Hook.AppQuitting);
        Scenes.EndAll();
        Routines.Step();
        MainThread.RunLast();
        Preferences.Save();
        MainThread.End();
        App.Reset();
    }

    /// <summary>Calls one callback of all running components, or of those on some objects.</summary>
    public static void Tell(Hook hook, bool value = false, Predicate<SceneObject>? whom = null)
    {
        foreach (var component in Scenes.FindAll<Component>())
        {
            if (component.IsRunning && component.Overrides(hook) && whom?.Invoke(component.Object) != false) component.Call(hook, value);
        }
    }

    void TellCover()
    {
        if (App.Cover == cover) return;
        TellCover(cover, App.Cover);
        cover = App.Cover;
    }

    static void TellCover(SceneObject? before, SceneObject? now)
    {
        TellPause(true, thing => thing.RunsUnder(before) && !thing.RunsUnder(now));
        TellPause(false, thing => !thing.RunsUnder(before) && thing.RunsUnder(now));
    }

    static void TellPause(bool paused, Predicate<SceneObject> whom)
    {
        Sound.Settle();
        Tell(Hook.AppPaused, paused, whom);
    }
}
