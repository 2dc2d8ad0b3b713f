using System.Globalization;

namespace Pelmora.Design;

/// <summary>Lets the number in the label beside it run to a new value instead of jumping there. Whoever writes the label needs to know nothing of it.</summary>
sealed class RunningNumber : Component
{
    const double Seconds = 0.6;

    Label label = null!;
    string shown = "";
    int from, to;
    double begin, end;

    /// <summary>How long the old number stays, asked when a new one comes.</summary>
    public Func<float> Wait { get; init; } = static () => 0;

    protected override void Started() => shown = (label = Get<Label>()!).Text;

    protected override void Step()
    {
        if (label.Text != shown) Begin();
        if (end == 0) return;
        var t = (float)Math.Clamp((Time.RealNow - begin) / Seconds, 0, 1);
        var now = to - (int)((to - from) * (1 - Ease.OutQuad(t)));
        if (t == 1) end = 0;
        label.Text = shown = now.ToString(CultureInfo.InvariantCulture);
    }

    void Begin()
    {
        var isNumber = int.TryParse(shown, out from) & int.TryParse(label.Text, out to);
        shown = label.Text;
        begin = Time.RealNow + Wait();
        end = isNumber ? begin + Seconds : 0;
    }
}
