using static TovraSDK.AnimatorStateChangedBehaviour;

namespace Features.Tests;

public class StateTests
{
    sealed class Note(List<string> log, string text) : IClipEventAction
    {
        public void Execute(Animator animator, StateInfo state, int layerIndex) => log.Add($"{text} {state.Name}");
    }

    [Fact]
    public void Entering_and_leaving_a_state_does_what_is_authored_in_order()
    {
        using var app = new Headless();
        List<string> log = [];
        var channel = new T1EventChannel<Animator>();
        channel.OnEventRaised += animator => log.Add($"channel {animator.Object.Name}");
        var told = new AnimatorStateChangedBehaviour { clipEvents = [new(EventType.OnStarted, new Note(log, "a")), new(EventType.OnFinished, new Note(log, "b")), new(EventType.OnStarted, null), new(EventType.OnStarted, new Note(log, "c"))] };
        var old = new AnimatorStateChangedBehaviourDeprecated { clipEvents = [new(AnimatorStateChangedBehaviourDeprecated.EventType.OnFinished, channel)] };
        var animator = new Animator { States = [new State("First") { Behaviours = [told, old] }.To("Second", "go"), new("Second")] };
        Scenes.Active.Add(new SceneObject("Thing") { Components = [animator] });
        animator.Fire("go");
        app.Step();
        Assert.Equal(["a First", "c First", "b First", "channel Thing"], log);
    }

    [Fact]
    public void An_object_goes_when_its_clip_has_been_played_to_the_end()
    {
        using var app = new Headless();
        var (early, late) = (Play(1), Play(0.3f));
        early.Fire("go");
        app.Run(0.5);
        Assert.Equal((true, false), (early.Object.Active, late.Object.Active));

        static Animator Play(float seconds)
        {
            var thing = new SceneObject("Thing");
            var animator = thing.Add(new Animator { States = [new State("Leaving", thing.FadeTo(0, seconds)) { Behaviours = [new DisableSceneObjectAfterAnimationBehaviour()] }.To("Gone", "go"), new("Gone")] });
            Scenes.Active.Add(thing);
            return animator;
        }
    }

    [Fact]
    public void A_sequence_switches_a_component_for_a_while()
    {
        using var app = new Headless();
        var image = new Image { Active = false };
        Scenes.Active.Add(new SceneObject("Picture") { Components = [image] });
        new Timeline().Toggle(image, 0.2f, 0.6f, enabledOnStart: true).Toggle(null, 0.1f, 0.2f).Play();
        app.Run(0.4);
        Assert.True(image.Active);
        app.Run(0.4);
        Assert.False(image.Active);

        // Also within another sequence, and in each round.
        var whole = new Timeline().At(1, new Timeline().Toggle(image, 0, 1, enabledOnStart: true)).Wait(1).Repeat(2).Play();
        foreach (var (seconds, pauses, isOn) in new[] { (1.5, false, true), (0.1, true, false), (0.1, false, true), (0.5, false, false), (0.1, true, false), (0.1, false, false), (1.9, false, true) })
        {
            if (pauses) whole.Pause();
            else whole.Play();
            app.Run(seconds);
            Assert.Equal(isOn, image.Active);
        }
        whole.Kill();
        Assert.False(image.Active);
    }
}
