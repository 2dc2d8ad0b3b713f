namespace Features.Tests;

public class FactorTests
{
    sealed class Told : ChangeByFactor
    {
        protected override void ApplyFactor(float normalizedFactor) { }
    }

    [Theory]
    [InlineData(1.7f, 1)]
    [InlineData(-3, 0)]
    [InlineData(0.15f, 0)]
    [InlineData(0.2f, 0.2f)]
    [InlineData(0.95f, 1)]
    public void Factors_are_clamped_at_their_thresholds(float factor, float counts)
    {
        var change = new Told { useMinThreshold = true, minThresholdValue = 0.2f, useMaxThreshold = true, maxThresholdValue = 0.9f };
        change.SetFactor(factor);
        Assert.Equal(counts, change.NormalizedFactor);
    }

    [Fact]
    public void Only_the_last_factor_of_a_frame_is_seen_in_the_next_one()
    {
        using var app = new Headless();
        var other = new SceneObject("Other");
        var size = new ChangeSizeByFactor { propertiesToDrive = ChangeSizeByFactor.DrivenProperties.Width, maxWidth = 200 };
        var presence = new DeactivateSceneObjectByFactor { targets = [other, null], invertThreshold = true };
        Scenes.Active.Add(new SceneObject("Thing") { Area = Area.Center(10, 30), Components = [size, presence], Children = [other] });
        app.Step();
        foreach (var factor in (float[])[1, 0.7f])
        {
            size.SetFactor(factor);
            presence.SetFactor(factor);
        }
        Assert.Equal((10, true), (size.Object.Area!.Size.X, other.Active));
        app.Step();
        Assert.Equal((new(140, 30), false), (size.Object.Area!.Size, other.Active));
        other.Active = true;
        app.Step();
        Assert.True(other.Active);
        presence.SetFactor(0.4f);
        app.Step();
        Assert.True(other.Active);
    }
}
