using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>Particles, events that lead to others, and states that do.</summary>
static class EventsPage
{
    public static SceneObject Build() => Cards("Particles and events",
        [.. ParticleCards.Build(), Delayed(), Random(), Triggered(), Spawned(), Paused(), States(), Gone(), Switched()]);

    static SceneObject Delayed()
    {
        var text = new Label(Looks.Strong) { Text = "Ready" };
        var late = new DelayedEvent { delaySeconds = 1, onDelayComplete = new(() => text.Text = "One second later") };
        return Of("DelayedEvent", new SceneObject("Event") { Area = Area.Fill(), Components = [late], Children = [Line(text)] }, Press("Trigger", () =>
        {
            text.Text = "...";
            late.Trigger();
        }));
    }

    static SceneObject Random()
    {
        var text = new Label(Looks.Strong) { Text = "Heads or tails?" };
        var either = new RandomizedEvent { events = [new(() => text.Text = "Heads"), new(() => text.Text = "Tails")] };
        return Of("RandomizedEvent", new SceneObject("Event") { Area = Area.Fill(), Components = [either], Children = [Line(text)] }, Press("Toss", either.TriggerRandomEvent));
    }

    static SceneObject Triggered()
    {
        var text = new Label(Looks.Strong) { Text = "Nothing yet" };
        var relay = new TriggeredEvent { onTriggeredInt = new(number => text.Text = $"Told {number}") };
        return Of("TriggeredEvent", new SceneObject("Event") { Area = Area.Fill(), Components = [relay], Children = [Line(text)] }, Press("Tell 7", () => relay.TriggerInt(7)));
    }

    static SceneObject Spawned()
    {
        var place = new SceneObject("Place") { Area = Area.Center(100, 100, 0, 34) };
        var spawn = place.Add(new SpawnTrigger
        {
            triggerType = SpawnTrigger.TriggerType.SpawnOnTrigger, parentType = SpawnTrigger.ParentType.ParentToThis,
            thingToSpawn = new(() => Picture(Blade, 90)),
        });
        return Of("SpawnTrigger, DestroyTrigger", place, Press("Spawn", () =>
        {
            if (place.Children.Count == 0) spawn.Trigger();
        }, -115), Press("Destroy", () =>
        {
            if (place.Children.Count > 0) place.Children[0].Add(new DestroyTrigger()).TriggerDestruction();
        }, 115));
    }

    static SceneObject Paused()
    {
        var (knife, pause) = (Picture(Blade, 100, 0, 34), new PauseTimeControl());
        knife.Add(new RotateImageEffect { rotationPerSecondDegrees = 120 });
        return Of("PauseTimeControl", new SceneObject("Time") { Components = [pause] }, knife, Press("Pause", () => pause.SetPaused(!pause.IsPaused)));
    }

    static SceneObject States()
    {
        var (text, picture) = (new Label(Looks.Strong), Picture(Coin, 80, -150));
        var tell = new AnimatorStateChangedBehaviour { clipEvents = [new(AnimatorStateChangedBehaviour.EventType.OnStarted, new Naming(text))] };
        picture.Add(new Animator
        {
            States =
            [
                new State("Up", picture.MoveTo(new(-150, 40), 1, Ease.InOutQuad)) { Behaviours = [tell] }.To("Down"),
                new State("Down", picture.MoveTo(new(-150, -40), 1, Ease.InOutQuad)) { Behaviours = [tell] }.To("Up"),
            ],
        });
        return Of("AnimatorStateChangedBehaviour", picture, Line(text, 0));
    }

    static SceneObject Gone()
    {
        var picture = Picture(Coin, 100, 0, 34);
        picture.Add(new Animator { States = [new("Leaving", picture.FadeTo(0, 0.8f, from: 1)) { Behaviours = [new DisableSceneObjectAfterAnimationBehaviour()] }] });
        return Of("DisableSceneObjectAfterAnimationBehaviour", picture, Press("Again", () => picture.Active = true));
    }

    static SceneObject Switched()
    {
        var (knife, turning) = (Picture(Blade, 100, 0, 34), new RotateImageEffect { rotationPerSecondDegrees = 360 });
        knife.Add(turning);
        return Of("ToggleComponentPlayableAsset", knife,
            Press("One turn", () => new Timeline().Toggle(turning, 0, 1, enabledOnStart: true).OwnedBy(turning).Play()));
    }

    /// <summary>Writes the name of the state.</summary>
    sealed class Naming(Label text) : AnimatorStateChangedBehaviour.IClipEventAction
    {
        public void Execute(Animator animator, StateInfo state, int layerIndex) => text.Text = state.Name;
    }
}
