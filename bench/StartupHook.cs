using Pelmora.Bench;
using SDL;

/// <summary>
/// Plays inside the game that players get: the runtime loads this class into it, because the environment says so. Each figure is a
/// line on the console.
/// </summary>
internal static class StartupHook
{
    public static void Initialize() => Scenes.Loaded += Begin;

    static void Begin(Scene scene, SceneMode mode)
    {
        Scenes.Loaded -= Begin;
        Scenes.Kept.Add(new("Player") { Components = [new Player()] });
    }

    sealed class Player : Component
    {
        const float Settled = 2.5f;
        long lastFrame;
        double worst;

        protected override void Started() => Run(GoAround());

        protected override void Step()
        {
            var now = Stopwatch.GetTimestamp();
            if (lastFrame > 0) worst = Math.Max(worst, Stopwatch.GetElapsedTime(lastFrame, now).TotalMilliseconds);
            lastFrame = now;
            KeepAwake();
        }

        // Without input a screen in which nothing moves takes longer frames on purpose.
        static unsafe void KeepAwake()
        {
            var input = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
            SDL3.SDL_PushEvent(&input);
        }

        // The first time counts, as it does for players.
        IEnumerator<Wait> GoAround()
        {
            yield return Wait.Until(IsPlaying);
            yield return Wait.RealSeconds(Settled);
            foreach (var (name, act, isThere) in Ways())
            {
                yield return Wait.NextFrame; // What this player did itself isn't counted.
                worst = 0;
                act();
                yield return Wait.Until(isThere);
                yield return Wait.RealSeconds(Settled);
                Tell(name, worst);
            }
            App.Quit();
        }

        static IEnumerable<(string Name, Action Act, Func<bool> IsThere)> Ways()
        {
            yield return ("Opening the settings", () => SettingUI.intance!.ShowUI(), () => true);
            SettingUI.intance!.CloseUI();
            yield return ("From the game to the dashboard", () => GamePlayManager.instance!.BackToHome(), () => IsAlone("dashboard"));
            yield return ("Opening the shop", () => KnifeShop.intance!.ShowShop(), () => true);
            KnifeShop.intance!.CloseShop();
            yield return ("From the dashboard to the game", () => DashboardManager.Instance!.OnPlayButtonPressed(), IsPlaying);
        }

        static bool IsPlaying()
        {
            if (Scenes.Find<TermsAgreement>() is { tovraTermsWindow.ActiveInScene: true } terms) terms.OnTermsAgreedButtonPressed();
            return IsAlone("game") && GamePlayManager.instance?.currentKnife is not null;
        }

        static bool IsAlone(string scene) => Scenes.Get(scene) is not null && Scenes.Get("loading") is null;

        static void Tell(string name, double value) => Console.WriteLine(FormattableString.Invariant($"{Tour.Mark}{name}={value}"));
    }
}
