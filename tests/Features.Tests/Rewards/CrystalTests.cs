/*
 * Runs the crystals that carry an award to the collector and checks the sum shown and the cleaning
 * up. Build makes the scene with its spawn and loiter zones, and Earn reports a finished level and
 * then the end of the party power display, which sets the crystals off. The tests pump frames
 * until the spawn zone holds as many crystals as they want to see.
 */
namespace Features.Tests;

public class CrystalTests
{
    [Fact]
    public void All_crystals_together_bring_exactly_what_was_earned()
    {
        using var app = new Headless();
        var (crystals, container) = Build();
        // Without a reported level there is nothing to collect, so the container must stay hidden.
        crystals.PartyPowerShown();
        Assert.False(container.Active);
        Earn(crystals);
        app.Until(() => crystals.CollectedAmount > 2, frame: 0.05);
        // The award of 1 comes in five crystals of about 0.2 each, so the first one lifts the
        // amount from 2 to about 2.2. The short frame keeps a second one from landing unseen.
        Assert.InRange(crystals.CollectedAmount, 2.15, 2.25);
        app.Until(() => crystals.crystalSpawnZone.Children.Count == 0, frame: 0.05);
        // The label must end on exactly 2 + 1; the shares of the five crystals may leave no
        // rounding error in its eight decimals.
        Assert.Equal("3.00000000", crystals.amountLabel.Text);
        app.Run(3);
        Assert.Equal("Out", crystals.slidingContainerAnimator.StateName());
        Assert.Empty(app.Said(LogLevel.Error));
    }

    [Fact]
    public void Switched_off_it_leaves_nothing_behind()
    {
        using var app = new Headless();
        var (crystals, _) = Build();
        Earn(crystals);
        app.Until(() => crystals.crystalSpawnZone.Children.Count == 5, frame: 0.05);
        // Switched off while all five are out and none has been collected. The crystals must go
        // and the amount must stay at 2, even though time runs on.
        crystals.Active = false;
        app.Run(5);
        Assert.Equal((0, 2), (crystals.crystalSpawnZone.Children.Count, crystals.CollectedAmount));
        Assert.Empty(app.Said(LogLevel.Error));
    }

    static void Earn(CrystalAnimation crystals)
    {
        // The order counts: the level brings the amounts, and PartyPowerShown only starts what is
        // already known. B3Balance is the balance before the award, so the run ends at 3.
        crystals.LevelComplete(new() { RewardConfig = null!, B3Balance = 2, B3Awarded = 1 });
        crystals.PartyPowerShown();
    }

    static (CrystalAnimation, SceneObject Container) Build()
    {
        var (collector, sliding, amount) = (Gem(), new Animator { States = [new State("In").To("Out", "Hide"), new("Out")] }, new Label());
        SceneObject spawn = new("Spawn") { Area = Area.Center(100, 100) }, loiter = new("Loiter") { Area = Area.Center(100, 100, 200) };
        var crystals = new CrystalAnimation
        {
            collectorCrystal = collector.Get<Crystal>()!, collectorCrystalCanvas = collector.Get<Canvas>()!, crystalSpawnZone = spawn, loiterZone = loiter,
            slidingContainerAnimator = sliding, crystalTemplate = new(Gem), amountLabel = amount, minMaxLoiterAreaFlyDuration = (1, 2),
        };
        var container = new SceneObject("Container") { Components = [sliding, amount], Children = [collector, spawn, loiter] };
        Scenes.Active.Add(new SceneObject("Event") { Components = [new Canvas(), crystals], Children = [container] });
        return (crystals, container);
    }

    static SceneObject Gem()
    {
        var (canvas, spin) = (new Canvas(), new Animator { States = [new("CrystalSpin")] });
        // The modifier must point at the canvas of the same crystal, or it would change the
        // sorting of another.
        var sorting = new SortingModifier { targetCanvas = canvas };
        return new("Crystal") { Components = [canvas, spin, sorting, new Crystal { ownSortingModifier = sorting, ownAnimator = spin }] };
    }
}
