namespace Features.Tests;

public class ShineTests
{
    [Fact]
    public void A_run_goes_from_end_to_end_and_is_not_begun_twice()
    {
        using var app = new Headless();
        var shine = Place(new() { shine = new("Stripe"), localXRange = new(-300, 300), speed = 0.5f, shineTransformOnlyActiveDuringAnimation = true });
        shine.Animate();
        app.Run(0.25);
        shine.Animate();
        Assert.InRange(shine.shine.LocalPosition.X, -30, 30);
        app.Run(0.3);
        Assert.Equal((-300f, false), (shine.shine.LocalPosition.X, shine.shine.Active));

        shine.StopShine();
        shine.Animate();
        Assert.False(shine.shine.Active);
        shine.PlayShine();
        Assert.True(shine.shine.Active);
    }

    [Fact]
    public void Without_a_range_it_runs_up_to_its_offset_and_jumps_back()
    {
        using var app = new Headless();
        var shine = Place(new() { shine = new("Stripe") { LocalPosition = new(200, 0) }, offset = 200 });
        Assert.Equal(-200, shine.shine.LocalPosition.X);
        shine.Animate();
        app.Run(0.9);
        Assert.InRange(shine.shine.LocalPosition.X, 100, 199);
        app.Run(0.2);
        Assert.Equal(-200, shine.shine.LocalPosition.X);
    }

    [Fact]
    public void Asked_again_it_runs_no_more_often()
    {
        using var app = new Headless();
        var (runs, was) = (0, false);
        var shine = Place(new() { shine = new("Stripe"), localXRange = new(-300, 300), speed = 0.5f, isLooping = true, delayBetweenCycles = 2, shineTransformOnlyActiveDuringAnimation = true });
        for (var i = 0; i < 5; i++)
        {
            shine.PlayShine();
            app.Run(0.7);
        }
        for (var i = 0; i < 600; i++)
        {
            app.Step();
            if (shine.shine.Active && !was) runs++;
            was = shine.shine.Active;
        }
        Assert.Equal(5, runs);
    }

    static Shine Place(Shine shine)
    {
        Scenes.Active.Add(new SceneObject("Bar") { Components = [shine], Children = [shine.shine] });
        return shine;
    }
}
