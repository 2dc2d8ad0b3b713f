[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Pelmora.Tests;

public class ThrowTests
{
    [Fact]
    public void A_player_throws_until_a_knife_hits_a_knife_and_then_starts_again()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("throw");
        app.Run(1);
        int score() => int.Parse(Scenes.FindByName("Score")!.Get<Label>()!.Text);

        for (var i = 0; i < 3; i++)
        {
            app.Tap(Key.Space);
            app.Run(0.45);
        }
        Assert.Equal(3, score());

        for (var i = 0; i < 100 && Scenes.FindByName("Popup") is null; i++)
        {
            app.Click(new(270, 100));
            app.Run(0.3);
        }
        app.Run(0.5);
        app.Click(Scenes.FindByName("Throw again")!.Position);
        app.Run(1);
        Assert.Equal(0, score());
    }
}
