namespace Pelmora.Streaks;

/// <summary>Buttons that fetch a reward: golden while there is one, green while it has to be earned, dull when it is fetched.</summary>
static class ClaimButtons
{
    static readonly BoxStyle fetched = new(Color.Parse("#BDB3EA")) { Radius = 32 };

    // What is fetched can't be pressed, but it is good news and stays readable.
    static readonly ControlLook look = new() { Disabled = new(0.72f, 0.7f, 0.8f) };

    /// <summary>A button that has nothing to fetch yet.</summary>
    public static SceneObject Build(Area area, params Action[] clicked) => Build("Claim", Looks.GoButton, area, clicked);

    /// <summary>A button that has nothing to fetch yet, with a look of its own for that.</summary>
    public static SceneObject Build(string name, ButtonStyle rest, Area area, params Action[] clicked)
    {
        var style = rest with { Look = look, TakesEnter = false }; // A screen has many.
        var thing = style.Button(name, area, clicked);
        var (caption, dots) = (thing.Children[0], style.Caption.Label("...", Area.Fill()));
        caption.Add(new PopWithText());
        dots.Add(Animator.InRealTime(new State("Loading", dots.FadeTo(0.3f, 0.4f, Ease.InOutSine).AndBack().Repeat())));
        dots.Active = false;
        thing.Add(dots);
        thing.Add(new ClaimButton
        {
            button = thing.Get<Button>()!, buttonText = caption.Get<Label>()!, loadingText = dots.Get<Label>()!,
            claimableSprite = Looks.AccentButton.Box, notClaimableSprite = style.Box, claimedSprite = fetched,
        });
        return thing;
    }
}
