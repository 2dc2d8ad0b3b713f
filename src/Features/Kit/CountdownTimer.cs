namespace TovraSDK;

/// <summary>A label that counts down to a moment, and tells when that has come.</summary>
public class CountdownTimer : Component
{
    readonly Countdown countdown;

    /// <summary>Makes a timer that has ended; it counts from <see cref="SetEndTime"/> on.</summary>
    public CountdownTimer() => countdown = new(TextFor);

    /// <summary>How the time is written.</summary>
    public enum Style
    {
        /// <summary>By <see cref="timeFormat"/>.</summary>
        Formatted,
        /// <summary>"3 days", "1 minute".</summary>
        MostSignificant,
        /// <summary>"3d 4h", "1m 0s".</summary>
        TwoMostSignificant,
    }

    /// <summary>Whether nothing counts: before the first countdown, and after each one.</summary>
    public bool IsEnded { get; private set; } = true;

    /// <summary>The moment to which the timer counts.</summary>
    public DateTime EndTimeUtc { get; private set; } = DateTime.UnixEpoch;

    public Style timerStyle { get; init; }

    /// <summary>Joins a number, {0}, and its unit, {1}, which only <see cref="Style.MostSignificant"/> has.</summary>
    public string prefixSuffixFormat { get; init; } = "{0} {1}";

    /// <summary>The time in hours, {0}, minutes, {1}, and seconds, {2}.</summary>
    public string timeFormat { get; init; } = "{0:00}H {1:00}M {2:00}S";

    /// <summary>Whether <see cref="textShownOnEnd"/> takes the place of the time when that is over.</summary>
    public bool hasEndText { get; init; }
    public string textShownOnEnd { get; init; } = "";

    /// <summary>Raised with the end when a countdown begins.</summary>
    public Signal<DateTime> onTimerStart { get; init; } = new();

    /// <summary>Raised when a countdown ends.</summary>
    public Signal onTimerEnd { get; init; } = new();

    /// <summary>Shows the time.</summary>
    public required Label countdownText { get; init; }

    /// <summary>Counts down to a moment, from now on.</summary>
    public void SetEndTime(DateTime endTimeUtc, bool notifyStart)
    {
        (EndTimeUtc, IsEnded) = (endTimeUtc, false);
        UpdateTextContent();
        if (notifyStart) onTimerStart.Raise(endTimeUtc);
    }

    /// <summary>Ends the countdown before its time.</summary>
    public void SetEnded(bool notify)
    {
        if (IsEnded) return;
        IsEnded = true;
        UpdateTextContent();
        if (notify) onTimerEnd.Raise();
    }

    /// <summary>Joins a number and its unit.</summary>
    protected virtual string CombinePrefixSuffix(string prefix, string suffix) => string.Format(prefixSuffixFormat, prefix, suffix);

    /// <summary>The text in the style <see cref="Style.Formatted"/>.</summary>
    protected virtual string GetTimingTextFormatted(TimeSpan timeLeft) =>
        CombinePrefixSuffix(string.Format(timeFormat, (int)timeLeft.TotalHours, timeLeft.Minutes, timeLeft.Seconds), "");

    /// <summary>The text in the style <see cref="Style.MostSignificant"/>.</summary>
    protected virtual string GetTimingTextMostSignificant(TimeSpan timeLeft)
    {
        var (number, unit) = timeLeft switch
        {
            { TotalMinutes: < 1 } => (timeLeft.Seconds, "second"),
            { TotalHours: < 1 } => (timeLeft.Minutes, "minute"),
            { TotalDays: < 1 } => (timeLeft.Hours, "hour"),
            _ => (timeLeft.Days, "day"),
        };
        return CombinePrefixSuffix($"{number}", number == 1 ? unit : unit + "s");
    }

    /// <summary>The text in the style <see cref="Style.TwoMostSignificant"/>.</summary>
    protected virtual string GetTimingTextTwoMostSignificant(TimeSpan timeLeft) => CombinePrefixSuffix(timeLeft switch
    {
        { TotalHours: < 1 } => $"{timeLeft.Minutes}m {timeLeft.Seconds}s",
        { TotalDays: < 1 } => $"{timeLeft.Hours}h {timeLeft.Minutes}m",
        _ => $"{timeLeft.Days}d {timeLeft.Hours}h",
    }, "");

    protected override void Enabled() => UpdateTextContent();

    protected override void Step()
    {
        if (!IsEnded && !countdown.Show(EndTimeUtc, countdownText)) SetEnded(notify: true);
    }

    void UpdateTextContent()
    {
        if (!IsEnded && countdown.Show(EndTimeUtc, countdownText)) return;
        countdownText.Text = IsEnded && hasEndText ? textShownOnEnd : TextFor(TimeSpan.Zero);
    }

    string TextFor(TimeSpan timeLeft) => timerStyle switch
    {
        Style.Formatted => GetTimingTextFormatted(timeLeft),
        Style.MostSignificant => GetTimingTextMostSignificant(timeLeft),
        Style.TwoMostSignificant => GetTimingTextTwoMostSignificant(timeLeft),
        _ => throw new ArgumentOutOfRangeException(nameof(timerStyle)),
    };
}
