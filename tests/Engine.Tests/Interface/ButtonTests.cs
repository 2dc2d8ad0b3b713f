/*
 * Checks buttons by pressing and releasing at points of the window and then looking at the
 * listeners called, the state or the painted colours. A canvas unit is half a pixel here, so an
 * element of 400 units is 200 pixels wide around the middle at (270, 480). Input acts at once,
 * while the look changes over the following frames, which is why the tests run a little time
 * before they read the picture.
 */
using static Engine.Tests.Pixels;
using static Engine.Tests.Ui;

namespace Engine.Tests;

public class ButtonTests
{
    static readonly ButtonStyle Plain = new(new(Color.White), new(40, Color.Black));

    [Fact]
    public void Listeners_of_the_scene_run_first_and_stay()
    {
        using var app = new Headless();
        var log = new List<string>();
        var element = Plain.Button("Go", Area.Center(200, 100), () => log.Add("scene"));
        var button = element.Get<Button>()!;
        Show(element);
        // Clear is called from within the click it belongs to. It removes the added listener but
        // not the one given to the scene, and the refill is first heard at the next click.
        button.Clicked.Add(() => { log.Add("added"); button.Clicked.Clear(); button.Clicked.Add(() => log.Add("refilled")); });
        app.Step();
        app.Click(new(270, 480));
        Assert.Equal(["scene", "added"], log);
        app.Click(new(270, 480));
        Assert.Equal(["scene", "added", "scene", "refilled"], log);
    }

    [Theory]
    [InlineData("itself")]
    [InlineData("a group above")]
    [InlineData("between press and release")]
    public void A_disabled_button_looks_so_and_does_nothing(string by)
    {
        using var app = new Headless();
        var clicks = 0;
        var element = Plain.Button("", Area.Center(200, 100), () => clicks++);
        var (button, group) = (element.Get<Button>()!, new CanvasGroup());
        button.Look = new() { Disabled = Red };
        Show(element).Add(group);
        // In the third case the button is disabled while held down; in the others a whole click
        // comes first, which accounts for the count of 1.
        app.Press(new(270, 480));
        if (by != "between press and release") app.Release(new(270, 480));
        if (by == "a group above") group.Interactable = false;
        else button.Interactable = false;
        app.Release(new(270, 480));
        Assert.Equal(by == "between press and release" ? 0 : 1, clicks);
        app.Click(new(270, 480));
        Assert.Equal(by == "between press and release" ? 0 : 1, clicks);
        // Gives the look time to reach the disabled colour before the pixel is read.
        app.Run(1);
        Assert.Equal((ControlState.Disabled, Red), (button.State, app.Picture().At(270, 460)));
    }

    [Theory]
    [InlineData("nothing", 1)]
    [InlineData("a sound", 0)]
    [InlineData("a sound that is switched off", 0)]
    public void Each_press_is_heard_once(string does, int clicks)
    {
        using var app = new Headless();
        var (heard, group, clip) = (0, new SoundGroup("Test"), SoundClip.FromSamples("Own", 48000, new float[480]));
        Button.PlayClick = () => heard++;
        group.On = does != "a sound that is switched off";
        // The default click is heard only if the listener plays nothing itself. A sound in a group
        // that is off still counts as its own, so that switching sounds off does not bring the
        // default back.
        var element = Plain.Button("", Area.Center(200, 100), () => { if (does != "nothing") group.Play(clip); });
        Show(element);
        app.ClickOn(element);
        Assert.Equal(clicks, heard);
        // The key must behave like the pointer, so the count doubles.
        app.Tap(Key.Enter);
        Assert.Equal(2 * clicks, heard);
    }

    [Fact]
    public void The_face_of_a_thick_one_goes_down_while_its_side_stays()
    {
        using var app = new Headless();
        var element = (Plain with { Box = new(Color.White) { Shadow = Red, ShadowOffset = new(0, -80) } }).Button("", Area.Center(400, 400));
        Show(element);
        // The face ends 100 pixels below the middle, its side 140.
        (bool, bool, bool) Seen() => (app.Picture().At(270, 960 - 590) == Red, app.Picture().At(270, 960 - 615) == Red, app.Picture().At(270, 960 - 625) == Red);
        app.Step();
        var atRest = Seen();
        app.Press(new(270, 480));
        app.Run(0.1);
        Assert.NotEqual(atRest, Seen());
        app.Release(new(270, 480));
        app.Run(0.3);
        Assert.Equal(atRest, Seen());
    }

    [Fact]
    public void A_press_moves_it_in_real_time_and_only_to_the_eye()
    {
        using var app = new Headless();
        var element = Plain.Button("", Area.Center(400, 400));
        Show(element);
        // With the game's time standing still, a movement can come from real time alone.
        Time.Scale = 0;
        app.Run(1);
        // The left edge is at 170, so a point at 172 is white until the button shrinks away from
        // it and the black behind shows.
        bool Shrunk() => app.Picture().At(172, 480).R < 0.5f;

        Assert.False(Shrunk());
        app.Press(new(270, 480));
        app.Run(0.1);
        Assert.True(Shrunk());
        // The object's scale is untouched and the pointer still hits at 172, where nothing of the
        // button is painted now. A press near the edge is thus not lost by the shrinking.
        Assert.Equal((Vector2.One, element), (element.LocalScale, Canvas.At(new(172, 480))));
        app.Release(new(270, 480));
        // No frame has passed since the release, so the picture is still the old one.
        Assert.True(Shrunk());
        app.Run(0.3);
        Assert.False(Shrunk());
    }
}
