namespace Game.Tests;

public class TargetTests
{
    [Fact]
    public void Knives_of_a_layout_are_as_large_as_thrown_ones_from_the_first_stage_of_a_scene_on()
    {
        using var app = Player.Start(stage: 31);
        app.Run(1);
        var knives = Scenes.FindAll<Knife>();
        Assert.True(knives.Count > 3);
        Assert.All(knives, knife => Assert.Equal(GamePlayManager.instance!.knifeScale, knife.Object.Scale.Y, 3));
    }

    [Fact]
    public void A_target_turns_through_its_steps_from_the_second_on_and_over_again()
    {
        using var app = new Headless();
        app.Step();
        var target = new Circle
        {
            RandomLevels = [new()],
            RandomRotation = [new(0.1f, 10, Ease.Linear), new(0.1f, 20, Ease.Linear), new(0.1f, -40, Ease.Linear)],
        };
        Scenes.Active.Add(new SceneObject("Target") { Components = [new CircleCollider(), target] });
        var steps = new List<int>();
        for (app.Step(2); steps.Count < 4; app.Step())
            if (steps is [] || steps[^1] != target.currentRoationIndex) steps.Add(target.currentRoationIndex);
        Assert.Equal([1, 2, 0, 1], steps);
    }

    [Fact]
    public void A_target_shows_which_knife_was_hit_and_turns_on_with_the_next()
    {
        using var app = Player.Start(stage: 4);
        while (!GameManager.isGameOver) app.Tap(Key.Space);
        var target = GamePlayManager.instance!.currentCircle!.Object;
        var angle = target.Angle;
        app.Run(0.5);
        Assert.Equal(angle, target.Angle);

        app.Run(1);
        GamePlayManager.instance.ExtraLifeUse();
        app.Run(0.5);
        Assert.NotEqual(angle, target.Angle);
    }

    [Theory]
    [InlineData(360, 800)]
    [InlineData(540, 960)]
    [InlineData(1280, 800)]
    public void A_hit_flashes_over_the_target_and_nothing_else(int width, int height)
    {
        using var app = Player.Start(width: width, height: height);
        app.Run(1);
        app.PlayUntil(() => GameManager.score == 1);
        var target = GamePlayManager.instance!.currentCircle!.Object;
        var flash = Scenes.FindByName("Splash")!.Get<ParticleSystem>()!.Bounds;
        var room = 3 * 2 * target.Get<CircleCollider>()!.Radius * target.LocalScale.X; // Its bounds leave room to turn.
        Assert.Equal(room, flash.Width, 0.01f);
        Assert.InRange(Vector2.Distance(target.Position, flash.Center), 0, 0.06f);
    }

    [Fact]
    public void A_target_grows_a_little_beyond_its_size_and_never_shrinks_below_it()
    {
        using var app = Player.Start();
        var target = GamePlayManager.instance!.currentCircle!;
        var sizes = new List<float>();
        for (var i = 0; i < 30; i++, app.Step()) sizes.Add(target.Object.LocalScale.X / target.circleScale);
        var full = sizes.FindIndex(size => size >= 1);
        Assert.Equal(sizes.Take(full).Order(), sizes.Take(full));
        Assert.All(sizes.Skip(full), size => Assert.InRange(size, 1, 1.15f));
    }

    [Fact]
    public void The_next_stage_is_announced_while_no_target_is_there_but_a_boss_announces_himself()
    {
        using var app = Player.Start(stage: 3);
        var (sign, line) = (Scenes.FindByName("Level sign")!.GetInChildren<Label>(inactiveToo: true)!, GamePlayManager.instance!.lblStage);
        app.PlayUntil(() => sign.IsRunning);
        Assert.Equal("Level 4", sign.Text);
        app.PlayUntil(() => !sign.IsRunning);
        Assert.Equal(("Level: 4", 1), (line.Text, line.Object.Alpha));
        Assert.Equal(4, GameManager.Stage);

        app.PlayUntil(() => GameManager.Stage == 5);
        Assert.Equal("Level 4", sign.Text);
    }

    [Fact]
    public void The_counter_tells_thrown_knives_from_those_to_come()
    {
        using var app = new Headless();
        var counter = new KnifeCounter { knifeIcon = new(() => new("Icon") { Components = [new Image()] }), activeColor = Color.White, deactiveColor = Color.Black };
        Scenes.Active.Add(new SceneObject("Counter") { Components = [counter] });
        counter.setUpCounter(7);
        counter.setUpCounter(5);
        counter.setHitedKnife(2);
        Assert.Equal([Color.Black, Color.Black, Color.White, Color.White, Color.White], counter.iconList.Select(icon => icon.Color));
        app.Step();
        Assert.Equal(5, counter.Object.Children.Count);
    }
}
