/*
 * Checks the easing functions and curves by sampling them at many or at chosen times; nothing here
 * needs a running app.
 */
using System.Reflection;

namespace Engine.Tests.Motion;

public class EaseTests
{
    [Fact]
    public void Every_ease_starts_at_0_ends_at_exactly_1_and_has_no_jumps()
    {
        // Reflection takes in the public static methods of Ease, so a new ease is tested too, but
        // the count below must grow with it.
        var eases = typeof(Ease).GetMethods(BindingFlags.Public | BindingFlags.Static).Select(method => method.CreateDelegate<Func<float, float>>()).ToList();
        Assert.Equal(16, eases.Count);
        foreach (var ease in eases)
        {
            Assert.Equal(0, ease(0), 1e-6f);
            Assert.Equal(1, ease(1));
            for (var i = 1; i <= 1000; i++)
                Assert.True(MathF.Abs(ease(i / 1000f) - ease((i - 1) / 1000f)) < 0.05f, $"{ease.Method.Name} jumps at {i / 1000f}");
        }
    }

    [Fact]
    public void A_smooth_curve_meets_its_keys_and_never_leaves_their_range()
    {
        var curve = new Curve((0, 0), (0.2f, 1), (0.5f, 1), (0.6f, 0.2f), (1, 0.1f));
        // Times before the first key or after the last get the end keys' values.
        Assert.Equal([0, 0, 1, 1, 0.2f, 0.1f, 0.1f], new[] { -1, 0, 0.2f, 0.5f, 0.6f, 1, 2 }.Select(curve.At));
        for (var t = 0f; t <= 1; t += 0.01f) Assert.InRange(curve.At(t), 0, 1);
        Assert.Equal(1, curve.At(0.35f));
    }

    [Fact]
    public void Straight_curves_and_steps()
    {
        // Two keys share 0.5: from there on the later one counts, so 0.75 gives 3, halfway from 4
        // to 2.
        var curve = new Curve((0, 0), (0.5f, 1), (0.5f, 4), (1, 2)) { Straight = true };
        Assert.Equal([0.5f, 4, 3], new[] { 0.25f, 0.5f, 0.75f }.Select(curve.At));
        Assert.Equal(3, new Curve((0, 3)).At(0.4f));
    }
}
