namespace Features.Tests;

public class CheatTests
{
    [Fact]
    public void Players_get_nothing_from_cheats()
    {
        using var app = new Headless();
        BareWindows.Register();
        var ended = 0;
        var cheats = Scenes.Kept.Add(new("Cheats") { Components = [new TovraSdkCheats { finishedReward = new(() => ended++) }] }).Get<TovraSdkCheats>()!;
        cheats.RewardUserWithLevelComplete(0);
        app.Step(2);
        Assert.Equal(("TovraSdkCheats: no cheating in prod builds", 0), (app.Lines[^1].Text, ended));
        cheats.RewardUserWithFakeLevelComplete(0.5f);
        app.Step(2);
        Assert.Equal(("TovraSdkCheats: not enabled for prod builds", 1), (app.Lines[^1].Text, ended));
        Assert.Null(BareWindows.AlertTitle);
        cheats.RewardUserWithFakeLevelCompleteCashoutAlreadyFull();
        app.Step(2);
        Assert.Equal(("Oops!", 2), (BareWindows.AlertTitle, ended));
    }

    [Fact]
    public void The_cheats_button_hides_and_frees_the_others_after_a_press()
    {
        using var app = new Headless();
        var other = new Button();
        var cheat = new LevelCompleteCheatButton { buttonsToDisable = [null, other] };
        var button = Scenes.Kept.Add(new("Cheat") { Components = [cheat] });
        app.Step();
        Assert.False(button.Active);
        cheat.OnPressed();
        Assert.False(other.Interactable);
        app.Run(1.1);
        Assert.True(other.Interactable);
    }

    [Fact]
    public void The_wait_for_shown_points_ends_with_them_or_after_twenty_seconds()
    {
        using var overlay = new Overlay();
        var shown = TovraSdkCheats.WaitForPointsAnimationToFinishAsync();
        overlay.Points.OnPanelAnimationDone();
        overlay.App.Until(() => shown.IsCompletedSuccessfully);

        var never = TovraSdkCheats.WaitForPointsAnimationToFinishAsync();
        overlay.App.Run(19.5);
        Assert.False(never.IsCompleted);
        overlay.App.Run(0.6);
        overlay.App.Until(() => never.IsCompletedSuccessfully);
    }
}
