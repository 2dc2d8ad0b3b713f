namespace Pelmora.Game;

/// <summary>The popups of the game.</summary>
static class Popups
{
    /// <summary>A popup over the whole picture: nothing below it can be reached.</summary>
    public static SceneObject Over(string name, float height, params SceneObject[] content)
    {
        var panel = new SceneObject("Panel")
        {
            Area = Area.Center(860, height, 0, 40),
            Components = [new Image { Box = Looks.Card }],
            Children = content,
        };
        return new(name)
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Looks.Below.WithAlpha(0.72f)) }, new PopIn { Panel = panel }],
            Children = [panel],
        };
    }

    /// <summary>How far the player has come, after a boss or at the end of a run.</summary>
    public static ResultView Result(string name, string title, params SceneObject[] buttons)
    {
        var (score, stage) = (new Label(Looks.Number with { Size = 84 }), new Label(Looks.Body with { Size = 44 }));
        var best = new SceneObject("New best!")
        {
            Area = Area.Top(-420, 420, 76),
            Components = [new Image { Box = new(Looks.Accent) { Radius = 38 } }],
            Children = [new("Text") { Area = Area.Fill(), Components = [new Label(Looks.Body) { Text = "New best!", Color = Looks.Ink, Bold = true }] }],
        };
        var view = Over(name, 560 + buttons.Length * 150,
        [
            Looks.Title.Label(title, Area.Top(-100, 780, 90)),
            new("Score") { Area = Area.Top(-225, 780, 100), Components = [score] },
            new("Stage") { Area = Area.Top(-320, 780, 60), Components = [stage] },
            best, .. buttons,
        ]);
        return new(view, score, stage, best);
    }
}
