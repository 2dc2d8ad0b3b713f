using System.Globalization;

namespace Pelmora.Design;

/// <summary>
/// Lets the number at the end of the label beside it run to a new value instead of jumping there, while what stands before it keeps its
/// place. Whoever writes the label needs to know nothing of it.
/// </summary>
sealed class RunningNumber : Component
{
    Label label = null!;
    float align, left;
    string shown = "", before = "";
    int from, to;
    double begin, end;

    public float Seconds { get; init; } = 0.6f;

    /// <summary>Whether the number runs up from 0 each time it is shown.</summary>
    public bool IsCounted { get; init; }

    /// <summary>How long the old number stays, asked when a new one comes.</summary>
    public Func<float> Wait { get; init; } = static () => 0;

    protected override void Created()
    {
        label = Get<Label>()!;
        align = label.Align.X;
    }

    protected override void Enabled()
    {
        if (IsCounted && Read(label.Text, out _)) (shown, end) = (before + "0", 0);
    }

    protected override void Started()
    {
        if (!IsCounted) shown = label.Text;
    }

    protected override void Step()
    {
        if (label.Text != shown) Begin();
        if (end == 0) return;
        var t = (float)Math.Clamp((Time.RealNow - begin) / Seconds, 0, 1);
        var now = to - (int)((to - from) * (1 - Ease.OutQuad(t)));
        if (t == 1) end = 0;
        label.Text = shown = before + now.ToString(CultureInfo.InvariantCulture);
        if (Room > 1) label.Align = label.Align with { X = left / Room };
    }

    /// <summary>How much wider the label's place is than its text.</summary>
    float Room => Object.Area!.Bounds.Width - label.PreferredSize.X;

    void Begin()
    {
        var isNumber = Read(shown, out from) & Read(label.Text, out to);
        shown = label.Text;
        left = align * Room;
        begin = Time.RealNow + Wait();
        end = isNumber ? begin + Seconds : 0;
    }

    bool Read(string text, out int number)
    {
        var start = text.AsSpan().LastIndexOfAnyExceptInRange('0', '9') + 1;
        before = text[..start];
        return int.TryParse(text.AsSpan(start), CultureInfo.InvariantCulture, out number);
    }
}
