namespace Foundation.Tests;

public class ValueTests
{
    [Fact]
    public void An_optional_holds_a_value_or_none()
    {
        var none = Optional.OfNullable<string>(null);
        Assert.False(none.HasValue());
        Assert.Equal("Cannot retrieve value if it is not set", Assert.Throws<InvalidOperationException>(() => none.Value).Message);
        Assert.Throws<ArgumentNullException>("value", () => Optional.Of<string>(null!));
        Assert.Equal(2.5, Optional.OfNullable(2.5).Value);

        Assert.Equal(Optional.Of(2.5), Optional.Of(2.5));
        Assert.Equal(Optional.Empty<int>(), Optional.Empty<int>());
        Assert.NotEqual(Optional.Of(0), Optional.Empty<int>());
        Assert.False(Optional.Of(1).Equals(Optional.Of(1.0)) || Optional.Of(1).Equals(1));
        Assert.Equal((0, 7), (Optional.Empty<int>().GetHashCode(), Optional.Of(7).GetHashCode()));
    }

    [Fact]
    public void A_command_runs_each_time()
    {
        var runs = 0;
        var command = new Command(() => runs++);
        command.Execute();
        command.Execute();
        Assert.Equal(2, runs);
        Assert.Throws<ArgumentNullException>("onExecute", () => new Command(null!));
    }

    [Theory]
    [InlineData(0.5f, "RGB(127, 127, 127)")]
    [InlineData(2, "RGB(255, 255, 255)")]
    [InlineData(-1, "RGB(0, 0, 0)")]
    public void Colours_mix(float part, string expected)
    {
        var mixed = Color24.Lerp(new(0, 0, 0), new(255, 255, 255), part);
        Assert.Equal(expected, mixed.ToString());
        Assert.True(mixed.Equals(Color.Parse($"#{mixed.GetHashCode():X6}00")));
    }
}
