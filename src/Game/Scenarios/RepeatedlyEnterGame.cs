using Velkard;

namespace Pelmora.Scripts.TestScenarios;

/// <summary>Enters the game, throws some knives, goes back to the dashboard and enters again, for twenty seconds.</summary>
[TestScenario("repeatedly.enter.game", 5, addToLoopsRuntime: true)]
public sealed class RepeatedlyEnterGame : EnterGameSceneScenario
{
    const float Duration = 20, RoundTime = 3;

    public override void Begin()
    {
        base.Begin();
        ErrorMessagesFailScenario = false;
    }

    protected override void BeforePressingPlay() => ErrorMessagesFailScenario = false;

    protected override void AfterEnteredGame() => Run(PlayRound());

    protected override void Step()
    {
        if (State != ScenarioState.Running || Time.Now <= Duration) return;
        if (GameWasEntered)
        {
            Manager.LogToResults("SUCCESS - scenario finished");
            Finish();
        }
        else Fail($"couldn't reach game after {Time.Now:F2} seconds");
    }

    IEnumerator<Wait> PlayRound()
    {
        yield return Wait.While(() => SceneChecker.IsLoading);
        Scenes.Active.Add(new("dies on scene change") { Components = [new KnifeThrower()] });
        yield return Wait.Seconds(RoundTime);
        yield return Wait.For(GoBackToDashboard());
    }

    IEnumerator<Wait> GoBackToDashboard()
    {
        DashboardWasReached = false;
        Scenes.LoadAsync("dashboard");
        yield return Wait.Until(() => SceneChecker.IsInDashboard && !SceneChecker.IsInGameScene);
        DashboardWasReached = true;
        OnReachedDashboard();
    }

    /// <summary>Throws one knife after the other; none can hit another, because those before it are taken away.</summary>
    public sealed class KnifeThrower : Component
    {
        const int ShownAsThrown = 3;

        protected override void Started() => Run(Throw());

        IEnumerator<Wait> Throw()
        {
            yield return Wait.While(() => SceneChecker.IsLoading);
            while (true)
            {
                yield return Wait.Until(() => GamePlayManager.instance?.currentKnife is { isFire: false });
                yield return Wait.NextFrame; // A knife can be thrown from the frame after it came.
                if (GamePlayManager.instance is not { currentKnife: { } knife } game) continue;
                GameManager.Stage = 1;
                KnifeCounter.intance?.setHitedKnife(ShownAsThrown);
                foreach (var other in Scenes.FindAll<Knife>())
                {
                    if (other != knife) other.Object.Destroy();
                }
                try { knife.ThrowKnife(); }
                catch (Exception e) { Engine.Log.Warning($"a knife wasn't thrown: {e.Message}"); } // The next one may be.
                yield return Wait.For(game.GenerateKnife());
            }
        }
    }
}
