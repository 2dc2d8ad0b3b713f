/*
 * Checks the display of party power after a level, along with two smaller animations that appear
 * around it. The constructor builds a panel whose animator follows the flags Show and ShowNone,
 * and Result makes the level's outcome that is passed in. The tests then let time pass and compare
 * the label, the state, and the count of hand-overs to the display of points.
 */
namespace Features.Tests;

public sealed class PartyPowerTests : IDisposable
{
    readonly Headless app = new();
    readonly Label text = new();
    readonly Animator animator = new()
    {
        States = [new State("Hidden").To("Shown", "Show").To("None", "ShowNone"), new State("Shown").To("Hidden", "Show", false), new State("None").To("Hidden", "ShowNone", false)],
    };
    readonly PartyPower panel;
    /// <summary>
    /// Counts how often the panel has given way to the points, so a test can see both a missing and
    /// a repeated signal.
    /// </summary>
    int handOvers;

    public PartyPowerTests()
    {
        panel = new() { PartyPowerText = text, PartyPowerAnimator = animator, Icon = new() };
        Scenes.Active.Add(new SceneObject("Party power") { Components = [text, animator, panel] });
        PartyPower.OnPartyPowerAnimationDone += () => handOvers++;
    }

    public void Dispose() => app.Dispose();

    /// <summary>
    /// The power is what remains after the level, as the back end reports it, and points of 0 make
    /// a level that earned nothing.
    /// </summary>
    static LevelCompletedResult Result(int power, int max, int points = 50) => new()
    {
        PointsAwarded = points, EarnedLoyaltyPoints = points > 0,
        RewardConfig = new(Auth.User.Snapshot(), new Dictionary<string, object?> { ["partyPower"] = power, ["maxPartyPower"] = max, ["adUnitIdList"] = new Dictionary<string, object?>() }),
    };

    [Theory]
    [InlineData(4, 10, "5/10", "4/10")]
    [InlineData(10, 10, "10/10", "10/10")]
    [InlineData(0, 3, "1/3", "0/3")]
    public void ALevelCostsOne(int power, int max, string before, string after)
    {
        // The label starts one higher than the result and then counts down: 4 of 10 goes from 5/10
        // to 4/10. A result that is already full would give 11/10, so it is capped and stays at
        // 10/10.
        panel.AnimatePartyPower(Result(power, max));
        Assert.Equal(before, text.Text);
        app.Run(0.55);
        Assert.Equal((after, "Shown", 0), (text.Text, animator.StateName(), handOvers));
    }

    [Theory]
    [InlineData(10, 0)]
    [InlineData(0, 50)]
    public void WithNothingToCountDownThePointsComeAtOnce(int max, int points)
    {
        // Either no maximum or no points is enough to skip the show: the hand-over comes within
        // two frames and the label stays empty.
        panel.AnimatePartyPower(Result(0, max, points));
        app.Step(2);
        Assert.Equal((1, "", "Hidden"), (handOvers, text.Text, animator.StateName()));
    }

    [Theory]
    [InlineData(PlatformGameState.Playing, "Hidden")]
    [InlineData(PlatformGameState.Lose, "None")]
    public void ThePanelStaysWhereTheGameHasEnded(PlatformGameState state, string expected)
    {
        var game = new PlatformGameManager();
        Scenes.Active.Add(new SceneObject("Game") { Components = [game] });
        // The state is set before the panel is shown, and it decides whether the panel leaves
        // again.
        game.GameStatus = state;
        panel.AnimateNoPartyPower(Result(0, 10, 0));
        panel.PartyPowerAnimationDone();
        // The two runs enclose the three seconds of the display: at 2.9 s it still stands, and at
        // 3.1 s it has left if the game goes on but remains if the game was lost.
        app.Run(2.9);
        Assert.Equal(("None", "0/10"), (animator.StateName(), text.Text));
        app.Run(0.2);
        Assert.Equal(expected, animator.StateName());

        // A new level must bring the normal panel from either state, including the "None" that was
        // left standing.
        panel.AnimatePartyPower(Result(1, 10));
        app.Step();
        Assert.Equal("Shown", animator.StateName());
    }

    [Fact]
    public void WhatComesAfterAnAdMakesRoomForThePanel()
    {
        var (here, there) = (new SceneObject("Here") { LocalPosition = new(1, 0) }, new SceneObject("There") { LocalPosition = new(5, 0) });
        var ticket = new Animator { States = [new State("Away").To("Here", "Slide"), new State("Here").To("Away", "Slide", false)] };
        // The slider moves the object of the ticket's animator between two places, at 1 while the
        // panel is hidden and at 5 while it is visible.
        var slider = new SlideAnimation { slideAnimator = ticket, partyPowerNotVisibleLocation = here, partyPowerVisibleLocation = there };
        SceneObject[] all = [here, there, new("Ticket") { Components = [ticket] }, new("Slider") { Components = [slider] }];
        foreach (var thing in all) Scenes.Active.Add(thing);
        slider.ShowSlider();
        app.Run(1);
        Assert.Equal(("Here", new Vector2(1, 0)), (ticket.StateName(), ticket.Object.Position));
        // Making the panel visible while the ticket is out must move it at once, without waiting
        // for a frame.
        panel.SetIsVisible();
        Assert.Equal(new(5, 0), ticket.Object.Position);
        // The move does not keep the ticket on show; it still leaves after its time.
        app.Run(3.1);
        Assert.Equal("Away", ticket.StateName());
    }

    [Fact]
    public void ANumberSlidesToItsNewValueAndStopsThere()
    {
        var changing = new Animator { States = [new State("Still").To("Changing", "Changing"), new State("Changing").To("Still", "Changing", false)] };
        var number = new SlidingNumber { LoyaltyPointsText = new(), pointsAnimator = changing };
        Scenes.Active.Add(new SceneObject("Number") { Components = [changing, number] });
        app.Step(2);
        // The number starts at 4120, so taking away 20 leads to 4100.
        number.AddToNumber(-20);
        app.Run(0.35);
        // Halfway through, about 4110 is expected. Later the exact text proves that the slide
        // stops on the target and does not run past it.
        Assert.InRange(number.currentNumber, 4108, 4112);
        Assert.Equal("Changing", changing.StateName());
        app.Run(0.5);
        Assert.Equal(("4100", "Still"), (number.LoyaltyPointsText.Text, changing.StateName()));
    }
}
