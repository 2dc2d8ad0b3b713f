/*
 * Runs battles from the search for an opponent to the result, with the two dialogs and the battle
 * manager wired to a scripted game. Begin builds and links these objects and adds them to the
 * active scene, and stepping the app then moves the battle on. StoryGame writes down the calls it
 * receives in their order, so one string shows whether levels were loaded, started or left.
 * Further tests let the back end answer badly, leave out the manager, or check the name derived
 * from a mail address.
 */
namespace Features.Tests;

public sealed class BattleTests : IDisposable
{
    /// <summary>
    /// Created inside each test, since one of them needs its own back end; Begin relies on it being
    /// set.
    /// </summary>
    CloudRun? run;

    public void Dispose() => run?.Dispose();

    [Fact]
    public void A_battle_goes_from_the_search_for_an_opponent_to_the_winner()
    {
        run = new();
        var (game, before, after) = Begin();
        List<BattleResult> results = [];
        List<LevelCompletedResult?> levels = [];
        // Both events are subscribed before the first step, so that no result can slip by.
        UserDataManager.OnLevelComplete += levels.Add;
        BattleModeManager.BattleResultReceived += results.Add;
        run.App.Step(2);
        Assert.Equal(("Searching...", false), (before._opponentName.Text, before._playButton.Interactable));

        // The play button unlocks when an opponent is found, and the level has been loaded by
        // then.
        run.App.Until(() => before._playButton.Interactable);
        Assert.Equal(("You", "ready, level"), (before._playerName.Text, game.Story));
        var opponent = before._opponentName.Text;
        before.OnPlayButtonPressed();
        Assert.False(before._dialogRoot.Active);

        game.battleManager!.EndBattle();
        // The second call must not produce a second result. It leaves one line in the log, which
        // is counted below.
        game.battleManager.EndBattle();
        // The player's own score shows at once, while the opponent's is still on its way: the
        // spinner turns and the play button stays hidden.
        Assert.Equal((opponent, "1000000", true, false), (after._opponentName.Text, after._playerTotalScore.Text, after._opponentSpinner.Active, after._playButtonContainer.Active));
        run.App.Until(() => results.Count > 0);
        Assert.Equal((opponent, $"{results[0].OpponentScore}"), (after._opponentName.Text, after._opponentScore.Text));
        Assert.Equal((true, false, false, true), (after._playerWins.Active, after._opponentWins.Active, after._opponentSpinner.Active, after._playButtonContainer.Active));
        // A won battle still goes through the level-completed event and the user data, but with
        // zero points in this run.
        Assert.Equal((0, 0), (results[0].LevelResult.PointsAwarded, results[0].LevelResult.RewardConfig.TovraPoints));
        Assert.Equal([results[0].LevelResult], levels);
        Assert.Equal((results[0].LevelResult.RewardConfig, true), (UserDataManager.Instance.UserRewardConfig!, UserDataManager.Instance.WonLastLevelPlayed));
        // Gives a second result, caused by the repeated EndBattle, time to arrive before the
        // results are counted.
        run.App.Run(0.5);
        Assert.Single(results);
        Assert.Single(run.App.Lines, line => line.Text.Contains("already ended battle"));

        // Hiding the dialog clears it for the next battle: the winner mark goes, the search text
        // and the spinner return.
        after._dialogRoot.Active = false;
        Assert.Equal(("Searching...", false, true), (after._opponentName.Text, after._playerWins.Active, after._opponentSpinner.Active));
        Assert.Equal("ready, level, play", game.Story);
    }

    /// <summary>
    /// Both cases answer with status 200, so the body alone makes the difference. A result that is
    /// an array where the battle can't be read from it gives the general message.
    /// </summary>
    [Theory]
    [InlineData(200, FakeBackEnd.Break, "Network Error")]
    [InlineData(200, "{\"result\":[]}", "Something went wrong!")]
    public void A_battle_that_can_not_begin_leads_back_to_the_dashboard(int status, string body, string title)
    {
        var other = new FakeBackEnd();
        other.Answers["functions/startBattle"] = (status, body);
        run = new(other: other);
        var (game, _, _) = Begin();
        AlertPanel? panel = null;
        // Waits for the panel to exist and to be active; the object alone may be there before it
        // is shown.
        run.App.Until(() => (panel = Scenes.Find<AlertPanel>()) is { alertPanelObject.Active: true });
        Assert.Equal(title, panel!.titleText.Text);
        Scenes.Add(new("loading", () => []));
        // With this scene loaded on top, the pressed button has no effect on the game yet: the
        // story stays at "ready" for a whole second and gains "home" after the scene is unloaded.
        Scenes.Load("loading", SceneMode.Added);
        panel.positiveButton.Clicked.Raise();
        run.App.Run(1);
        Assert.Equal("ready", game.Story);
        Scenes.Unload(Scenes.Get("loading")!);
        run.App.Run(0.1);
        Assert.Equal("ready, home", game.Story);
        other.Dispose();
    }

    [Fact]
    public void A_battle_that_nobody_leads_says_so()
    {
        run = new();
        // The dialog comes without its _battleManager, and the error has to name that field.
        Scenes.Active.Add(new SceneObject("Battle") { Components = [Dialog()] });
        run.App.Step();
        Assert.Contains(run.App.Said(LogLevel.Error), line => line.Contains("_battleManager"));
    }

    /// <summary>
    /// The name is the part before the @, cut to 15 characters: "a.very.long.name.indeed" becomes
    /// "a.very.long.nam", while "ada" stays whole.
    /// </summary>
    [Theory]
    [InlineData("a.very.long.name.indeed@example.com", "a.very.long.nam")]
    [InlineData("ada@example.com", "ada")]
    public void A_player_is_called_by_the_mail_address(string email, string name)
    {
        run = new();
        run.Ready().App.End(Auth.User.CreateUserWithEmailAndPasswordAsync(email, "analytical"));
        Assert.Equal(name, run.App.End(BattleUtil.GetPlayerDisplayNameAsync()));
    }

    (StoryGame Game, PreBattleDialogController Before, PostBattleDialogController After) Begin()
    {
        run!.Ready();
        UserDataManager.EnsureCreated();
        var before = Dialog();
        var after = new AfterBattle
        {
            _dialogRoot = Thing(), _opponentSpinner = Thing(), _playButtonContainerSpinner = Thing(), _playButtonContainer = Thing(), _playerWins = Thing(), _opponentWins = Thing(),
            _playerName = new(), _playerScore = new(), _playerTotalScore = new(), _levelCompletionBonus = new(), _timeBonus = new(), _timeBonusContainer = Thing(), _moveBonus = new(),
            _moveBonusContainer = Thing(), _levelComplete = Thing(), _levelIncomplete = Thing(), _opponentPanel = Thing(), _opponentName = new(), _opponentScore = new(),
        };
        // Starts hidden, so that finding it active later shows that the result switched it on.
        after._playButtonContainer.Active = false;
        // The controller sits on the very object it shows and hides, so switching off _dialogRoot
        // switches off the controller too.
        after._dialogRoot.Add(after);
        var game = new StoryGame();
        // Game, manager and dialogs refer to each other, and these links must be complete before
        // the objects enter the scene and start running.
        game.battleManager = before._battleManager = new() { _gameController = game, _preBattleDialogController = before, _postBattleDialogController = after };
        Scenes.Active.Add(after._dialogRoot);
        Scenes.Active.Add(new SceneObject("Battle") { Components = [game, game.battleManager, before] });
        return (game, before, after);
    }

    static PreBattleDialogController Dialog() => new() { _dialogRoot = Thing(), _playerName = new(), _opponentName = new(), _playButton = new() };

    static SceneObject Thing() => new("Thing");

    sealed class AfterBattle : PostBattleDialogController;

    /// <summary>A game that is won by a million, and tells what was asked of it.</summary>
    sealed class StoryGame : GameController
    {
        /// <summary>
        /// Initialize overwrites the text and the other calls append to it, so a second Initialize
        /// would wipe the earlier entries and show up in the comparison.
        /// </summary>
        public string Story { get; private set; } = "";

        public override void Initialize() => Story = "ready";

        public override void LoadLevel(int battleLevel) => Story += ", level";

        public override void StartGame() => Story += ", play";

        public override void ToDashboard() => Story += ", home";

        public override BattleResult.PlayerParameters GetPlayerResult() => new() { TotalScore = 1_000_000, CompletedLevel = true };
    }
}
