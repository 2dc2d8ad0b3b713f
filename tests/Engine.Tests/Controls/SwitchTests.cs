using static Engine.Tests.Ui;

namespace Engine.Tests.Controls;

public class SwitchTests
{
    [Fact]
    public void Every_real_change_is_told_once_and_at_once()
    {
        using var app = new Headless();
        var told = new List<bool>();
        var music = new Switch { Changed = new(told.Add), On = true };
        Assert.Empty(told);
        Show(new SceneObject("Music") { Area = Area.Center(140, 80), Components = [music] });

        app.Click(new(270, 480));
        music.On = false;
        music.On = true;
        app.Tap(Key.Space);
        Assert.Equal([false, true, false], told);

        music.Interactable = false;
        app.Click(new(270, 480));
        Assert.Equal(3, told.Count);
    }

    [Fact]
    public void The_knob_slides_over_in_real_time()
    {
        using var app = new Headless();
        var style = new SwitchStyle { Off = new(Color.Black), On = new(Color.Black), Knob = new(Color.White), Gap = 0 };
        var it = new Switch { Style = style };
        Show(new SceneObject("Switch") { Area = Area.Center(400, 100), Components = [it] });
        Time.Scale = 0;
        // The place of the knob, in pixels from the left end of the track.
        int Knob() => app.Picture().Row(480).IndexOf('W') - 170;

        app.Step();
        Assert.Equal(0, Knob());
        it.On = true;
        app.Step(4);
        Assert.InRange(Knob(), 20, 148);
        app.Run(0.3);
        Assert.Equal(150, Knob());
    }
}
