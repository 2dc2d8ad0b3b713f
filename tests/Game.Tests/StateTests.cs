/*
 * Checks how the game's state, its time and its popups hold together when pauses, settings,
 * alerts, scene changes and the way home come in between. Tests drive the real scenes through
 * Player, or load them directly, and then compare PlatformGameManager's state with Time.Scale and
 * the stored values. The best score and the progress are also read back by a second application on
 * the same storage folder.
 */
using Pelmora.Game;

namespace Game.Tests;

/// <summary>What the game makes of the events around it, by the state it is in.</summary>
public class StateTests
{
    static PlatformGameManager Bridge => PlatformGameManager.Instance!;

    /// <summary>
    /// Read anew at each use, because playing again loads the scene anew and puts another manager
    /// in place.
    /// </summary>
    static GamePlayManager Play => GamePlayManager.instance!;

    [Fact]
    public void It_stands_still_while_something_lies_over_it()
    {
        using var app = Player.Start();
        app.Run(0.5);
        var changes = new List<(PlatformGameState, PlatformGameState)>();
        PlatformGameManager.OnGameStateChanged += (now, before) => changes.Add((now, before));

        // Pausing and going on are each called twice, yet only two changes may be told: a call
        // that asks for the present state is silent.
        Bridge.GamePause();
        Bridge.GamePause();
        var angle = Play.currentCircle!.Object.Angle;
        app.Tap(Key.Space);
        app.Run(0.5);
        // The press made during the pause is dropped, not kept for later.
        Assert.False(Play.currentKnife!.isFire);
        Assert.Equal(angle, Play.currentCircle.Object.Angle);

        Bridge.GamePlaying();
        Bridge.GamePlaying();
        app.Tap(Key.Space);
        Assert.True(Play.currentKnife.isFire);
        Assert.Equal([(PlatformGameState.Pause, PlatformGameState.Playing), (PlatformGameState.Playing, PlatformGameState.Pause)], changes);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pause_over_the_popup_after_a_boss_leaves_its_way_on_open(bool paused)
    {
        using var app = Player.Start(stage: 5);
        app.PlayUntil(() => Bridge.GameStatus == PlatformGameState.PrePlay);
        if (paused) PauseAndGoOn(app);
        // Going on after the pause returns to PrePlay, not to Playing, or the popup would lie over
        // a running game.
        Assert.Equal((PlatformGameState.PrePlay, 1f), (Bridge.GameStatus, Time.Scale));

        app.Run(0.7);
        app.ClickOn(Scenes.FindByName("Continue")!);
        app.Run(0.5);
        // The 10 points are the ten knives of the boss at stage 5, where this run began.
        Assert.Equal((PlatformGameState.Playing, 6, 10, false), (Bridge.GameStatus, GameManager.Stage, GameManager.score, Play.continueView.IsShown));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pause_over_the_end_of_a_run_leaves_its_way_on_open(bool paused)
    {
        using var app = Player.Start(stage: 3);
        app.Fail();
        // The offer takes a press only some time after it has opened.
        app.Run(1.2);
        app.ClickOn(Scenes.FindByName("No thanks")!);
        app.Run(0.7);
        if (paused) PauseAndGoOn(app);
        Assert.Equal(PlatformGameState.Lose, Bridge.GameStatus);

        var ended = Play;
        app.ClickOn(Scenes.FindByName("Play again")!);
        app.Run(0.5);
        Assert.NotSame(ended, Play);
        Assert.Equal((PlatformGameState.Playing, 1, 0), (Bridge.GameStatus, GameManager.Stage, GameManager.score));
    }

    [Theory]
    [InlineData("after a boss", PlatformGameState.PrePlay)]
    [InlineData("end of the run", PlatformGameState.Lose)]
    [InlineData("next stage", PlatformGameState.Playing)]
    public void What_comes_in_the_moment_in_which_the_settings_open_waits_for_them(string what, PlatformGameState after)
    {
        using var app = Player.Start();
        app.Run(0.5);
        SettingUI.intance!.ShowUI();
        // No frame passes between the settings opening and this event, so the two meet before the
        // pause has settled.
        if (what == "after a boss") Play.ShowContinuePopup();
        else if (what == "end of the run") Play.ShowGameOverPopup();
        else Play.SetupGame();
        app.Run(0.5);
        Assert.Equal(0, Time.Scale);

        SettingUI.intance.CloseUI();
        // The state that the event asked for comes into force only now, as time runs again.
        Assert.Equal((1, after), (Time.Scale, Bridge.GameStatus));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_game_waits_until_all_that_lies_over_it_is_closed(bool settingsFirst)
    {
        using var app = Player.Start();
        app.Run(0.5);
        if (settingsFirst) SettingUI.intance!.ShowUI();
        Alert.SomethingWentWrong().Show();
        if (!settingsFirst) SettingUI.intance!.ShowUI();
        app.Run(0.5);
        Scenes.Find<AlertPanel>()!.Dismiss();
        // In either order the alert goes first, and the settings alone must keep the game paused.
        Assert.Equal((0, PlatformGameState.Pause), (Time.Scale, Bridge.GameStatus));
        SettingUI.intance!.CloseUI();
        Assert.Equal((1, PlatformGameState.Playing), (Time.Scale, Bridge.GameStatus));
    }

    [Fact]
    public void A_run_that_begins_under_a_window_waits_until_that_is_closed()
    {
        using var app = Player.Start();
        Play.ShowGameOverPopup();
        // Kept objects outlive a change of scene, so the window is still open when the new run
        // begins below it.
        var window = Scenes.Kept.Add(new("Window") { Components = [new PauseWhileOpen()] });
        app.Load("game");
        app.Run(0.5);
        Assert.Equal((0, PlatformGameState.Pause), (Time.Scale, Bridge.GameStatus));
        window.Active = false;
        Assert.Equal((1, PlatformGameState.Playing), (Time.Scale, Bridge.GameStatus));
    }

    [Fact]
    public void After_the_way_home_was_taken_the_game_does_nothing_more()
    {
        using var app = Player.Start(stage: 2);
        app.Fail();
        // The run is left while the extra life is still on offer, with its ticking sound.
        Play.BackToHome();
        app.Run(0.6);
        Assert.False(SoundManager.instance!.efxSource.IsPlaying, "Nobody will answer the offer that ticks.");
        SettingUI.intance!.ShowUI();
        Assert.Equal(1, Time.Scale); // or the clouds would stand still
    }

    [Fact]
    public void A_cleared_stage_counts_also_when_the_player_leaves_before_the_next()
    {
        using var app = Player.Start(stage: 2);
        // This is the moment between the last hit and the setup of the next stage. The target can
        // be missing between stages, hence the pattern.
        app.PlayUntil(() => Play.currentCircle is { } circle && circle.hitedKnife.Count == circle.totalKnife);
        var stages = 0;
        // Counting starts after the stage was cleared, so any further stage set up within the 3
        // seconds would show as 1 or more.
        PlatformGameManager.OnGameLoaded += () => stages++;
        Play.BackToHome();
        app.Run(3);
        // Stage 2 was cleared, so 3 is stored although stage 3 never began.
        Assert.Equal((3, 0), (Preferences.GetInt("OpenLevel"), stages));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_best_score_stays_when_the_player_leaves_amid_the_run(bool home)
    {
        var storage = Directory.CreateTempSubdirectory("game-");
        using (var app = new Headless(storage: storage.FullName))
        {
            AppScenes.AddAll();
            app.Load("game");
            GameManager.score = 30;
            // If the player doesn't go home, closing the application at the end of the block is
            // what has to keep the score.
            if (home)
            {
                Play.BackToHome();
                Assert.Equal(30, GameManager.HighScore);
            }
        }
        using (new Headless(storage: storage.FullName)) Assert.Equal(30, GameManager.HighScore);
        storage.Delete(recursive: true);
    }

    [Fact]
    public void A_boss_is_announced_before_its_stage_but_not_when_the_game_begins_with_it()
    {
        using var app = Player.Start(stage: 4);
        app.PlayUntil(() => GameManager.Stage == 5);
        // From here the banner runs for about two seconds: face and name are up after 1.3, there
        // is still no target after 1.9, and after 2.1 the boss stands there with its ten knives.
        app.Step();
        Assert.True(Play.bossFightStart.Active);
        var boss = Play.announcedBoss!;
        app.Run(1.3);
        Assert.True(Scenes.Find<BossBanner>() is { Face.Active: true, Name.Active: true } banner && banner.Name.Get<Label>()!.Text == boss.Bossname.ToUpperInvariant());
        app.Run(0.6);
        Assert.Null(Play.currentCircle);
        app.Run(0.2);
        Assert.Equal((false, 10), (Play.bossFightStart.Active, Play.currentCircle!.totalKnife));
        Assert.Equal($"Boss : {boss.Bossname}", Play.currentBossName);
        Assert.Equal(boss.Bossname, Play.currentCircle.Object.Name);

        // The stored stage is now 5, so the game begins with the boss: its target is there after
        // two frames, without a banner.
        Scenes.Load("game");
        app.Step(2);
        Assert.Equal((false, 10), (Play.bossFightStart.Active, Play.currentCircle!.totalKnife));
    }

    [Fact]
    public void A_boss_winces_at_each_hit_and_worries_about_the_last_three_knives()
    {
        using var app = Player.Start(stage: 5);
        var (boss, face) = (Play.currentCircle!, Play.currentCircle!.Get<BossFace>()!);
        Assert.NotEqual(BossFace.Feeling.Hurt, face.Now);
        // It stops one knife short, because the last hit clears the stage and there is no face
        // left to look at.
        while (boss.hitedKnife.Count < boss.totalKnife - 1)
        {
            var hits = boss.hitedKnife.Count;
            app.PlayUntil(() => boss.hitedKnife.Count > hits);
            Assert.Equal(BossFace.Feeling.Hurt, face.Now);
            while (face.Now == BossFace.Feeling.Hurt) app.Step();
            // With ten knives, six hits leave four and the boss is calm; the seventh leaves three
            // and it worries.
            Assert.Equal(boss.totalKnife - boss.hitedKnife.Count <= 3, face.Now == BossFace.Feeling.Worried);
        }
    }

    [Fact]
    public void A_beaten_boss_holds_out_for_a_moment_and_what_follows_comes_no_later()
    {
        using var app = Player.Start(stage: 5);
        var boss = Play.currentCircle!.Get<SpriteRenderer>()!;
        app.PlayUntil(() => Play.IsCleared);
        app.Run(0.4);
        // The boss is still seen after 0.4 seconds and gone after 0.5; the popup's state has come
        // by 1.55.
        Assert.True(boss.Active);
        app.Run(0.1);
        Assert.False(boss.Active);
        app.Run(1.05);
        Assert.Equal(PlatformGameState.PrePlay, Bridge.GameStatus);
    }

    [Fact]
    public void The_progress_survives_a_killed_process()
    {
        var storage = Directory.CreateTempSubdirectory("game-").FullName;
        var file = Path.Combine(storage, "preferences.json");
        var left = "";
        using (var app = new Headless(storage: storage))
        {
            AppScenes.AddAll();
            app.Load("game");
            app.PlayUntil(() => GameManager.Stage == 2);
            GameManager.Apple = 7;
            GameManager.HighScore = 5;
            // The application has to run on for a while for the changes to be written.
            app.Run(2);
            // A killed process leaves only what is on the disk. That is written in the background, in real time.
            Waits.For(() => File.Exists(file) && (left = File.ReadAllText(file)).Contains("HighScore"));
        }
        // Closing the application saves too, so the file is set back to the text that was read
        // while it still ran.
        File.WriteAllText(file, left);
        using (new Headless(storage: storage))
            Assert.Equal((2, 7, 5), (Preferences.GetInt("OpenLevel"), GameManager.Apple, GameManager.HighScore));
        Directory.Delete(storage, recursive: true);
    }

    [Fact]
    public void The_way_home_is_taken_once_and_locks_the_others_for_a_while()
    {
        using var app = Player.Start(stage: 5);
        app.PlayUntil(() => Bridge.GameStatus == PlatformGameState.PrePlay);
        // A value other than 0 shows that the way home resets it.
        Preferences.SetInt("PlaySession", 3);
        app.Run(0.5);
        var next = Scenes.FindByName("Continue")!.Get<Button>()!;

        Play.BackToHome();
        // This second way home, through another class, must be refused: one loading line in the
        // log, and a warning.
        GameHandler.Instance!.BackToDashboard();
        Assert.Equal((0, false), (Preferences.GetInt("PlaySession"), next.Interactable));
        Assert.Single(app.Lines, line => line.Text.Contains("Loading scene: loading"));
        Assert.Contains(app.Lines, line => line.Level == LogLevel.Warning && line.Text.Contains("Already returning to dashboard"));
    }

    /// <summary>
    /// Plays a pause from start to end. Going on is asked for in the same way whatever state came
    /// before, so finding the way back to that state is left to the manager.
    /// </summary>
    static void PauseAndGoOn(Headless app)
    {
        Bridge.GamePause();
        app.Run(0.5);
        Bridge.GamePlaying();
    }
}
