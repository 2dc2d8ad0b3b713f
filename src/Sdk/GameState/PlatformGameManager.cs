using System.Runtime.CompilerServices;

namespace TovraSDK;

/// <summary>
/// Where a game tells the reward layer what it is doing, and is told to pause and to go on. Its events outlive it and every
/// scene: whoever listens on a scene's object has to stop listening when that is switched off.
/// </summary>
public sealed class PlatformGameManager : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PlatformGameManager>();
    static readonly HashSet<Component> holders = []; // Of whichever game is played: what lies over one may lie over the next, too.
    Action? waiting;
    bool isPaused;

    static PlatformGameManager() => App.OnReset(Forget);

    /// <summary>Hears of something that happened in the game.</summary>
    public delegate void PlatformGameEvents();

    /// <summary>Hears that the game has another state, and which it had before.</summary>
    public delegate void GameStateChangedEventHandler(PlatformGameState state, PlatformGameState before);

    /// <summary>Tells that a stage is set up.</summary>
    public static event PlatformGameEvents OnGameLoaded = Nothing;

    /// <summary>Tells that the first stage since the scene was loaded is set up.</summary>
    public static event PlatformGameEvents OnGameStart = Nothing;

    /// <summary>Tells that the game is to go on.</summary>
    public static event PlatformGameEvents OnGamePlaying = Nothing;

    /// <summary>Tells that the game is to stand still.</summary>
    public static event PlatformGameEvents OnGamePause = Nothing;

    /// <summary>Tells that the player has won: in this game, beaten a boss.</summary>
    public static event PlatformGameEvents OnGameWin = Nothing;

    /// <summary>Tells that the player has lost. This game never does: a run that ends tells nobody.</summary>
    public static event PlatformGameEvents OnGameLose = Nothing;

    /// <summary>Tells that the player has given up. This game never does: leaving it is <see cref="OnGameLeave"/>.</summary>
    public static event PlatformGameEvents OnGameForfeit = Nothing;

    /// <summary>Tells that the game is through. This game never is; it counts a beaten boss by itself.</summary>
    public static event PlatformGameEvents OnGameComplete = Nothing;

    /// <summary>Tells that the player has earned a reward.</summary>
    public static event PlatformGameEvents OnGameReward = Nothing;

    /// <summary>Tells that the player wants to go on.</summary>
    public static event PlatformGameEvents OnGameContinue = Nothing;

    /// <summary>Tells that the player leaves the game, or this round of it.</summary>
    public static event PlatformGameEvents OnGameLeave = Nothing;

    /// <summary>Tells that the music is to end.</summary>
    public static event PlatformGameEvents OnGameStopMusic = Nothing;

    /// <summary>Tells that the game has another state.</summary>
    public static event GameStateChangedEventHandler OnGameStateChanged = Nothing;

    /// <summary>Takes what is to happen when the player goes on, and does it after all that has to come first, such as messages.</summary>
    public static Action<Action> BeforeContinue { get; set; } = GoOn;

    /// <summary>The bridge of the game scene; the newest counts.</summary>
    public static PlatformGameManager? Instance { get => field.Alive(); private set; }

    /// <summary>How the game stands.</summary>
    public PlatformGameState GameStatus
    {
        get;
        set
        {
            var before = field;
            field = value;
            if (value is not (PlatformGameState.None or PlatformGameState.PrePlay)) log.Log($"GameState => {value}");
            if (value != before) OnGameStateChanged(value, before);
            if (!IsInRun) AllowInterruption();
        }
    }

    /// <summary>
    /// Does something as soon as it interrupts nothing: at once if no run is under way, else when the game has a moment for it or the
    /// run is over. Whoever leaves the game before is left alone.
    /// </summary>
    public static void WithoutInterrupting(Action next)
    {
        if (Instance is { IsInRun: true } game) game.waiting += next;
        else next();
    }

    /// <summary>For the game, amid a run: now something else may come, such as a window. What waits in <see cref="WithoutInterrupting"/> does.</summary>
    public void AllowInterruption()
    {
        var next = waiting;
        waiting = null;
        next?.Invoke();
    }

    /// <inheritdoc cref="OnGameLoaded"/>
    public void GameLoaded() => Tell(OnGameLoaded);

    /// <inheritdoc cref="OnGameStart"/>
    public void GameStart() => Tell(OnGameStart);

    /// <summary>Lets the game go on, or stand still for as long as something holds it.</summary>
    public void GamePlaying()
    {
        if (holders.Count > 0)
        {
            GamePause();
            return;
        }
        isPaused = false;
        Tell(OnGamePlaying);
    }

    /// <inheritdoc cref="OnGamePause"/>
    public void GamePause()
    {
        isPaused = true;
        Tell(OnGamePause);
    }

    /// <summary>
    /// Lets a game stand still, whether it is played already or begins later, until all that hold it have released it; answers whether
    /// one stops for this one.
    /// </summary>
    public static bool Hold(Component by)
    {
        if (!holders.Add(by) || Instance is not { GameStatus: PlatformGameState.Playing } game) return false;
        game.GamePause();
        return true;
    }

    /// <summary>Takes back a <see cref="Hold"/>, and answers whether a game goes on.</summary>
    public static bool Release(Component by)
    {
        if (!holders.Remove(by) || holders.Count > 0 || Instance is not { isPaused: true } game) return false;
        game.GamePlaying();
        return true;
    }

    /// <inheritdoc cref="OnGameWin"/>
    public void GameWin() => Tell(OnGameWin);

    /// <inheritdoc cref="OnGameLose"/>
    public void GameLose() => Tell(OnGameLose);

    /// <inheritdoc cref="OnGameForfeit"/>
    public void GameForfeit() => Tell(OnGameForfeit);

    /// <inheritdoc cref="OnGameComplete"/>
    public void GameComplete() => Tell(OnGameComplete);

    /// <inheritdoc cref="OnGameReward"/>
    public void GameReward() => Tell(OnGameReward);

    /// <inheritdoc cref="OnGameLeave"/>
    public void GameLeave() => Tell(OnGameLeave);

    /// <inheritdoc cref="OnGameStopMusic"/>
    public void GameStopMusic() => Tell(OnGameStopMusic);

    /// <summary>Tells that the player wants to go on; <see cref="BeforeContinue"/> decides when.</summary>
    public void GameContinue()
    {
        log.Log("GameContinue()");
        BeforeContinue(() => OnGameContinue());
    }

    /// <summary>For games in which players meet; this isn't one.</summary>
    public void BattleComplete() => throw new NotImplementedException("call this only in battle mode (used to display banner ads)");

    protected override void Created()
    {
        Instance?.Destroy();
        Instance = this;
    }

    // Between a beaten boss and the next stage, too.
    bool IsInRun => GameStatus is PlatformGameState.Playing or PlatformGameState.Pause or PlatformGameState.PrePlay;

    static void Tell(PlatformGameEvents listeners, [CallerMemberName] string what = "")
    {
        log.Log($"{what}()");
        listeners();
    }

    static void Forget()
    {
        OnGameLoaded = OnGameStart = OnGamePlaying = OnGamePause = OnGameWin = OnGameLose = OnGameForfeit = OnGameComplete =
            OnGameReward = OnGameContinue = OnGameLeave = OnGameStopMusic = Nothing;
        OnGameStateChanged = Nothing;
        BeforeContinue = GoOn;
        Instance = null;
        holders.Clear();
    }

    static void GoOn(Action next) => next();

    static void Nothing() { }

    static void Nothing(PlatformGameState state, PlatformGameState before) { }
}
