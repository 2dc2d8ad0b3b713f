namespace Pelmora.Accounts;

/// <summary>Takes all presses while a code is checked: a knife turns below the boxes, and gives way to a tick when the code was right.</summary>
static class CodeCheck
{
    /// <param name="place">Where the knife turns, from the middle of the screen.</param>
    /// <param name="animator">Shows whether the code is being checked or was right.</param>
    public static SceneObject Build(Vector2 place, out Animator animator)
    {
        var done = new LoadingAnimation();
        var knife = Icons.Icon("knife", Area.Center(130, 130));
        var tick = new SceneObject("Tick")
        {
            Active = false,
            Area = Area.Center(150, 150),
            Components = [new Image { Box = Looks.GoButton.Box with { Radius = 75 }, TakesPointer = false }],
            Children = [Icons.Icon("check", Area.Fill(30))],
        };
        animator = new()
        {
            RealTime = true,
            Layers =
            [
                [new State("Checking", knife.FadeTo(1, 0.2f, from: 0)).To("Verified", "Verified"), new State("Verified", Confirm(knife, tick, done))],
                [new("Turning", knife.TurnBy(-360, 0.9f, Ease.InOutCubic).Repeat())],
            ],
        };
        return new("Checking")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Color.Clear) }, done, animator],
            Children = [new("Sign") { Area = Area.Center(1, 1, place.X, place.Y), Children = [knife, tick] }],
        };
    }

    static Timeline Confirm(SceneObject knife, SceneObject tick, LoadingAnimation done) => new Timeline()
        .At(0, Banner.EndTask) // It brought the code.
        .At(0, knife.FadeTo(0, 0.1f))
        .At(0, tick.SwitchTo(true))
        .At(0, tick.ScaleTo(1, 0.45f, Ease.OutBack, from: 0))
        .At(1, done.VerifiedAnimationDone);
}
