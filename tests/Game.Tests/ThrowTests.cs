namespace Game.Tests;

public class ThrowTests
{
    static Knife Knife => GamePlayManager.instance!.currentKnife!;

    [Fact]
    public void A_throw_answers_in_the_frame_of_the_press_also_while_the_knife_still_comes()
    {
        using var app = Player.Start();
        app.Run(0.5);
        var (knife, place) = (Knife, Knife.Object.Position.Y);
        app.Press(new(270, 300));
        Assert.True(knife.isFire && knife.Object.Position.Y > place);

        app.PlayUntil(() => Knife != knife);
        place = Knife.Object.Position.Y;
        app.Tap(Key.Space);
        app.Step(3);
        Assert.True(Knife.Object.Position.Y > place + 0.5f, "It must not be pulled back to where it was to wait.");
    }

    [Fact]
    public void What_lies_over_the_game_takes_the_press()
    {
        using var app = Player.Start();
        app.Run(0.5);
        var cover = new Image();
        Scenes.Active.Add(new SceneObject("Clouds") { Components = [new Canvas { Order = 300 }, cover] });
        app.Click(new(270, 300));
        app.Tap(Key.Space);
        Assert.False(Knife.isFire);

        cover.TakesPointer = false;
        app.Tap(Key.Space);
        Assert.True(Knife.isFire);
    }

    [Theory]
    [InlineData("offer to go on")]
    [InlineData("after a boss")]
    [InlineData("end of the run")]
    [InlineData("alert")]
    public void Space_answers_what_asks_but_not_with_a_press_that_comes_late_for_a_knife(string what)
    {
        using var app = Player.Start();
        app.Run(0.5);
        if (what == "offer to go on") GamePlayManager.instance!.GameOver();
        else if (what == "after a boss") GamePlayManager.instance!.ShowContinuePopup();
        else if (what == "end of the run") GamePlayManager.instance!.ShowGameOverPopup();
        else Alert.SomethingWentWrong().Show();
        app.Run(0.5);
        app.Tap(Key.Space);
        app.Run(0.2);
        Assert.True(IsAsked);

        app.Tap(Key.Space);
        app.Run(0.5);
        Assert.Equal((false, false), (IsAsked, Knife.isFire));
        app.Tap(Key.Space);
        Assert.True(Knife.isFire);
    }

    static bool IsAsked => Scenes.Find<AlertPanel>() is { alertPanelObject.Active: true } || GamePlayManager.instance is { adsShowView.Active: true } or { continueView.IsShown: true } or { gameOverView.IsShown: true };

    [Fact]
    public void A_knife_that_was_there_from_the_start_is_as_hard_as_a_thrown_one()
    {
        using var app = Player.Start(stage: 4);
        app.Run(0.5);
        var target = GamePlayManager.instance!.currentCircle!.Object;
        Timeline.KillAll(target);
        var way = target.Children.First(child => child.Tag == "Knife").Position - target.Position;
        target.LocalAngle -= float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y)); // now it sticks where the next one hits
        app.Step();
        app.Tap(Key.Space);
        app.Run(0.2);
        Assert.Equal((true, 0), (GameManager.isGameOver, GameManager.score));
    }

    [Fact]
    public void An_apple_is_cut_once()
    {
        using var app = Player.Start(seed: 3);
        app.Run(0.5);
        var target = GamePlayManager.instance!.currentCircle!;
        Timeline.KillAll(target.Object);
        var apple = GamePlayManager.instance.AppleTemplate.Spawn(target.Object, set: it => Circle.SetPosInCircle(target, it.Object, 90 + target.Object.Angle, 0.28f, -90));
        var before = GameManager.Apple;
        app.Step();
        app.Tap(Key.Space);
        app.Run(0.5);
        Assert.Equal((before + 1, 1), (GameManager.Apple, GameManager.score));
        Assert.False(apple.Object.IsUnder(target.Object));
        app.Run(3);
        Assert.True(apple.Object.IsDestroyed);
    }
}
