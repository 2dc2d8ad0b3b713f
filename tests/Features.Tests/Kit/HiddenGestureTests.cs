namespace Features.Tests;

public sealed class HiddenGestureTests : IDisposable
{
    readonly Headless app = new();

    public void Dispose() => app.Dispose();

    static T Place<T>(T component) where T : Component
    {
        Scenes.Active.Add(new SceneObject("Gesture") { Components = [component] });
        return component;
    }

    [Fact]
    public void Each_strong_shake_turns_a_switch_that_shows_and_hides_things()
    {
        Device.HasGyroscope = true;
        var hidden = new SceneObject("Hidden") { Active = false };
        Place(new ConditionallyActive
        {
            condition = new ConditionallyActive.ShakeCondition(), recheckConditions = ConditionallyActive.ConditionCheck.OnShakeToggleChanged, conditionMetTargets = [hidden],
        });
        Place(new GyroShake());
        app.Run(5);
        Shake(2); // Too weak.
        Assert.False(hidden.Active);
        Shake(4);
        Assert.True(hidden.Active && GyroShake.ToggleState);
        app.Run(0.3);
        Shake(4);
        Assert.True(hidden.Active);
        app.Run(0.3);
        Shake(4);
        Assert.False(hidden.Active || GyroShake.ToggleState);

        Place(new GyroShake());
        Assert.Contains("can only have one instance of GyroShake", app.Said(LogLevel.Error).Single());

        void Shake(float strength)
        {
            var rest = Device.Acceleration;
            Device.Acceleration += new Vector3(strength, 0, 0);
            app.Step();
            Device.Acceleration = rest;
            app.Step();
        }
    }

    [Fact]
    public void A_device_that_can_not_tell_how_it_is_turned_says_so_and_a_button_still_works()
    {
        var shake = Place(new GyroShake());
        Assert.Equal(["GyroShake: Gyro not supported on this device."], app.Said(LogLevel.Warning));
        Assert.False(shake.IsRunning);
        shake.Toggle();
        Assert.True(GyroShake.ToggleState);
    }

    [Theory]
    [InlineData(3, 130, 3)]
    [InlineData(2, 130, 2)]
    [InlineData(3, 120, 0)]
    [InlineData(6, 130, 0)]
    public void Only_fingers_that_go_down_far_enough_count(int fingers, float way, int heard)
    {
        var (all, listened) = (0, 0);
        Place(new SwipeDown());
        Place(new SwipeDownListener { numFingers = 3, onSwipe = new(() => listened++) });
        SwipeDown.OnSwipeDown += count => all += count;
        app.Drag(new(100, 500), new(100, 200)); // The mouse is no finger.
        app.Swipe(fingers, new(100, 500), new(100, 500 - way));
        Assert.Equal((heard, heard == 3 ? 1 : 0), (all, listened));
        app.Step(2);
        Assert.Empty(Input.Touches);
    }

    [Theory]
    [InlineData(SwipeDown.PermittedConditions.InProdBuilds, false, true)]
    [InlineData(SwipeDown.PermittedConditions.InDevBuilds, true, true)]
    [InlineData(SwipeDown.PermittedConditions.InDevBuilds, false, false)]
    [InlineData(SwipeDown.PermittedConditions.Never, true, false)]
    public void They_work_only_in_the_builds_for_which_they_are_meant(SwipeDown.PermittedConditions permitted, bool isDebugBuild, bool works)
    {
        App.IsDebugBuild = isDebugBuild;
        Assert.Equal(works, Place(new SwipeDown { permittedConditions = permitted }).IsRunning);
    }

    [Fact]
    public void A_trail_follows_the_pointer_with_room_between_its_parts()
    {
        var trail = new SceneObject("Trail");
        var template = new Template(() => new("Part"));
        var canvas = new SceneObject("Canvas") { Components = [new Canvas(), new CursorEffect { touchParticle = template, dragParticle = template, parent = trail }], Children = [trail] };
        Scenes.Active.Add(canvas);
        app.Step();
        app.Press(new(270, 480));
        app.Run(1);
        Assert.Equal([Vector2.Zero], Places());
        for (var x = 1; x <= 60; x++) app.Move(new(270 + x, 480));
        var ways = Places().Zip(Places().Skip(1), (one, next) => next.X - one.X).ToList();
        Assert.Equal(2, ways.Count); // 120 units of the canvas.
        Assert.All(ways, way => Assert.InRange(way, 50, 60));

        Vector2[] Places() => [.. trail.Children.Select(part => part.LocalPosition)];
    }

    [Fact]
    public void An_entry_popup_comes_in_the_same_way_each_time()
    {
        var ground = new Image { Color = Color.Black.WithAlpha(0.8f) };
        var tab = new SceneObject("Tab") { Area = Area.Center(100, 190, 0, 40) };
        var popup = new iOSEntryPopup { PopupTab = tab, BackgroundFade = ground, PayToPlay_PriceText = new() };
        var thing = new SceneObject("Popup") { Components = [new Canvas(), popup], Children = [tab, new("Ground") { Components = [ground] }] };
        Scenes.Active.Add(thing);
        popup.SetPrice(250);
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal((0f, -60f), (ground.Color.A, tab.LocalPosition.Y));
            app.Run(0.1);
            thing.Active = false;
            thing.Active = true;
            Assert.Equal((0f, -60f), (ground.Color.A, tab.LocalPosition.Y));
            app.Run(0.4);
            Assert.Equal((0.8f, 40f), (ground.Color.A, tab.LocalPosition.Y));
            popup.ShowPopup();
        }
        Assert.Equal("-250", popup.PayToPlay_PriceText.Text);
    }
}
