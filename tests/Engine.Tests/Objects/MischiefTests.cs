/*
 * Runs the engine under random but seeded mischief and collects what breaks a rule in faults. For
 * a seed the test sets up two scenes, then goes through twenty frames of Meddle, Step and Look.
 * Components from Make check their own callback order in Turn and now and then call Meddle from
 * inside, which can set off further callbacks, nested as far as the budget allows. At the end the
 * app is disposed and the leftovers are checked. A failing seed is put first in the faults, so its
 * run can be repeated.
 */
namespace Engine.Tests.Objects;

/// <summary>Callbacks and routines that do anything to anybody, at random. Whatever happens, each life keeps its order and the tree its sense.</summary>
public class MischiefTests
{
    readonly List<SceneObject> made = [];
    readonly List<string> faults = [];
    Random random = new();
    /// <summary>
    /// The budget limits how many calls of Meddle act in a frame, which ends the nesting;
    /// openRoutines counts stories that have begun and not yet ended.
    /// </summary>
    int budget, openRoutines;

    sealed class Imp(MischiefTests test) : Component
    {
        string state = "inert";

        /// <summary>
        /// An inert one was never created, so it ends without being told.
        /// </summary>
        public bool IsOver => state is "inert" or "destroyed";

        protected override void Created() => Turn("created", "inert");
        protected override void Enabled() => Turn("enabled", "created", "disabled");
        protected override void Started() => Turn("started", "enabled");
        protected override void Disabled() => Turn("disabled", "enabled", "started");
        /// <summary>
        /// Not allowed straight from enabled or started: what was enabled must be disabled first.
        /// </summary>
        protected override void Destroyed() => Turn("destroyed", "created", "disabled");
        /// <summary>
        /// Passes its own state on, so a step only checks and changes nothing. Enabled is allowed,
        /// since started doesn't come again after switching off and on.
        /// </summary>
        protected override void Step() => Turn(state, "enabled", "started");

        void Turn(string next, params string[] allowed)
        {
            if (!allowed.Contains(state)) test.faults.Add($"{this}: {next} after {state}");
            // Must be set before Meddle, which can bring the next callback to this same component
            // before it returns.
            state = next;
            if (test.random.Next(4) == 0) test.Meddle();
        }
    }

    SceneObject Make()
    {
        made.Add(new($"{made.Count}") { Active = random.Next(5) > 0, Components = [new Imp(this), new Imp(this)] });
        return made[^1];
    }

    IEnumerator<Wait> Story()
    {
        openRoutines++;
        try
        {
            for (var i = 0; i < 5; i++)
            {
                yield return random.Next(3) switch { 0 => Wait.NextFrame, 1 => Wait.EndOfFrame, _ => Wait.Seconds(0.03f) };
                Meddle();
            }
        }
        finally
        {
            // Runs as well when the routine is cut short, so the mischief also strikes while it is
            // being disposed.
            openRoutines--;
            Meddle();
        }
    }

    void Meddle()
    {
        if (budget-- <= 0) return;
        var (one, other) = (made[random.Next(made.Count)], made[random.Next(made.Count)]);
        var imp = one.Get<Imp>();
        try
        {
            switch (random.Next(19))
            {
                case 0: one.Destroy(); break;
                case 1: one.Destroy(after: 0.05f); break;
                case 2: one.DestroyNow(); break;
                case 3 or 4: one.Active = !one.Active; break;
                case 5: one.Parent = other; break;
                case 6: one.SetParent(other, keepWorld: true); break;
                case 7: one.SetParent(null, keepWorld: true); break;
                case 8: one.Keep(); break;
                case 9: one.Place = random.Next(3); break;
                case 10: one.Add(Make()); break;
                case 11: Scenes.Active.Add(Make()); break;
                case 12: imp?.Destroy(); break;
                case 13: imp?.DestroyNow(); break;
                case 14: imp?.Active = !imp.Active; break;
                case 15: imp?.Run(Story()); break;
                case 16: App.Cover = random.Next(3) == 0 ? null : one; break;
                // The guard lets only a tenth of these through, so scenes change rarely and
                // objects have some frames to live in.
                case 17 when random.Next(10) == 0: Scenes.Load(random.Next(2) == 0 ? "a" : "b", random.Next(3) == 0 ? SceneMode.Added : SceneMode.Single); break;
                case 18 when random.Next(10) == 0 && Scenes.All.Count > 0: Scenes.Unload(Scenes.All[^1]); break;
            }
        }
        catch (InvalidOperationException)
        {
            // What is destroyed can't be moved, and nothing goes below itself.
        }
    }

    void Look()
    {
        foreach (var scene in Scenes.All.Append(Scenes.Kept))
        {
            foreach (var thing in scene.Roots.SelectMany(root => root.Tree()))
            {
                if (thing.IsDestroyed || thing.Scene != scene) faults.Add($"{thing} is in the tree of {scene}");
                // A root has no parent, and null != false is true, so only its own switch counts.
                if (thing.ActiveInScene != (thing.Active && thing.Parent?.ActiveInScene != false)) faults.Add($"{thing} is active: {thing.ActiveInScene}");
                foreach (var part in thing.Components)
                {
                    if (!thing.IsDoomed && !part.IsDoomed && part.IsRunning != (part.Active && thing.ActiveInScene)) faults.Add($"{part} is running: {part.IsRunning}");
                }
            }
        }
    }

    [Fact]
    public void Each_life_keeps_its_order_whatever_others_do()
    {
        for (var seed = 0; seed < 200 && faults.Count == 0; seed++)
        {
            random = new(seed);
            made.Clear();
            using (var app = new Headless())
            {
                foreach (var name in new[] { "a", "b" }) Scenes.Add(new(name, () => [Make(), Make(), Make()]));
                // Comes before the first Meddle, which picks from the objects made here.
                app.Load("a");
                for (var frame = 0; frame < 20; frame++)
                {
                    budget = 30;
                    Meddle();
                    app.Step();
                    Look();
                }
                faults.AddRange(app.Lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text));
                // Lets callbacks go on meddling while the app is being disposed; with a spent
                // budget the end would be quiet.
                budget = 100;
            }
            if (openRoutines != 0) faults.Add($"{openRoutines} routines never ended");
            foreach (var thing in made.Where(thing => thing.IsDestroyed))
            {
                if (thing.ActiveInScene || !thing.Components.All(part => part is Imp { IsOver: true, Life.IsCancellationRequested: true })) faults.Add($"{thing} still lives");
            }
            if (faults.Count > 0) faults.Insert(0, $"seed {seed}");
        }
        Assert.Empty(faults);
    }
}
