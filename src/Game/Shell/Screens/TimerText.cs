namespace Velkard;

/// <summary>A clock on the label beside it that counts seconds of game time, up or down.</summary>
public sealed class TimerText : Component
{
    Label textUI = null!;
    Routine? clock;

    /// <summary>Whether the clock counts up.</summary>
    public bool countUp { get; set; } = true;

    /// <summary>Whether the clock runs from the start.</summary>
    public bool runOnStart { get; set; }

    /// <summary>The seconds that the clock shows.</summary>
    public int timeValue { get; set; }

    /// <summary>Whether hours are shown; only together with minutes.</summary>
    public bool showHour { get; set; }

    /// <summary>Whether minutes are shown beside hours; without them no hours are shown either.</summary>
    public bool showMinute { get; set; } = true;

    /// <summary>Whether seconds are shown beside hours.</summary>
    public bool showSecond { get; set; } = true;

    /// <summary>Called when the clock has counted down.</summary>
    public Action? onCountDownComplete { get; set; }

    /// <summary>Whether the clock counts now.</summary>
    public bool isRunning { get; private set; }

    /// <summary>Lets the clock count; without time it is at its end at once.</summary>
    public void Run()
    {
        if (isRunning) return;
        if (timeValue <= 0)
        {
            onCountDownComplete?.Invoke();
            return;
        }
        isRunning = true;
        clock?.Stop(); // A count that was stopped a moment ago would go on beside the new one.
        clock = Run(Count());
    }

    /// <summary>Lets the clock stand still.</summary>
    public void Stop() => isRunning = false;

    /// <summary>Sets the clock to some seconds; there is no time below 0.</summary>
    public void SetTime(int value)
    {
        timeValue = Math.Max(value, 0);
        UpdateText();
    }

    /// <summary>Moves the clock on by some seconds, or back.</summary>
    public void AddTime(int value)
    {
        timeValue += value;
        UpdateText();
    }

    /// <summary>Writes the time on the label.</summary>
    public void UpdateText()
    {
        var time = TimeSpan.FromSeconds(timeValue);
        textUI.Text = !showHour || !showMinute ? $"{time.Minutes:D2}:{time.Seconds:D2}"
            : showSecond ? $"{time.Hours:D2}:{time.Minutes:D2}:{time.Seconds:D2}"
            : $"{time.Hours:D2}:{time.Minutes:D2}";
    }

    protected override void Created() => textUI = Get<Label>()!;

    protected override void Started()
    {
        UpdateText();
        if (runOnStart) Run();
    }

    protected override void Disabled() => Stop();

    IEnumerator<Wait> Count()
    {
        while (isRunning)
        {
            UpdateText();
            yield return Wait.Seconds(1);
            if (countUp) timeValue++;
            else if (timeValue > 0) timeValue--;
            else
            {
                isRunning = false;
                onCountDownComplete?.Invoke();
            }
        }
    }
}
