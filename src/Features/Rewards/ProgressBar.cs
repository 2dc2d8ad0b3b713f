namespace TovraSDK;

/// <summary>The bar that each knife fills a little; full, it earns a reward and starts over. It goes on where the last game left it.</summary>
public sealed class ProgressBar : Component
{
    const string LevelKey = "currRewardProgress";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ProgressBar>();

    static ProgressBar() => App.OnReset(() => Instance = null);

    /// <summary>The bar that was switched on last.</summary>
    public static ProgressBar? Instance { get => field.Alive(); private set; }

    /// <summary>The image that is filled; by default the one on the same object.</summary>
    public Image? slider { get; set; }

    /// <summary>How much of the bar is filled in a second.</summary>
    public float speed { get; init; } = 0.5f;

    /// <summary>How much of the image is filled when the bar is empty.</summary>
    public float offset { get; init; } = 0.24f;

    /// <summary>How many steps fill the bar.</summary>
    public float fillNumber { get; init; } = 35;

    /// <summary>The gleam that runs over the bar at every step.</summary>
    public Shine? shine { get; init; }

    /// <summary>How much of the image is filled when the bar is full.</summary>
    public float maxWidth { get; private set; } = 1;

    /// <summary>How far the image is to be filled.</summary>
    public float targetProgress { get; private set; }

    /// <summary>Whether the player can earn more rewards in this period.</summary>
    public bool canPlay { get; private set; } = true;

    /// <summary>Whether the bar can be filled further; not while it is full.</summary>
    public bool canFill { get; private set; } = true;

    // Calculated in this form, so that steps add up to what they always have.
    float StepSize => 1 / fillNumber - offset / fillNumber;

    /// <summary>Fills the bar by one step, for one knife.</summary>
    public void Increment()
    {
        Log.Info("ProgressBar: Increment()");
        if (!canPlay) StartOver(); // A new period may have begun.
        if (canPlay && canFill)
        {
            targetProgress += StepSize;
            SaveProgress();
            shine?.Animate();
            return;
        }
        if (!canPlay) log.Log("Increment() => User has maxed out");
        if (!canFill) log.Log("Increment() => User cannot fill, wait for animation");
    }

    /// <summary>Fills the bar further by a part of its length.</summary>
    public void AddValue(float x)
    {
        log.Log($"AddValue({x})");
        targetProgress += x;
    }

    /// <summary>Empties the bar.</summary>
    public void ResetBar()
    {
        log.Log("ResetBar()");
        targetProgress = offset;
        slider?.Fill = offset;
    }

    /// <summary>Keeps the level of the bar for the next game.</summary>
    public void SaveProgress() => Save(targetProgress);

    /// <summary>Gives the reward of a full bar, which starts over unless the player can earn no more.</summary>
    public void AwardPoints()
    {
        log.Log("AwardPoints()");
        Save(offset);
        PlatformGameManager.Instance?.GameReward();
        StartOver();
    }

    protected override void Created() => slider ??= Get<Image>();

    protected override void Enabled()
    {
        Instance = this;
        maxWidth = 1;
        slider!.Fill = Preferences.GetFloat(LevelKey, offset);
        if (slider.Fill >= 1) ResetBar();
        targetProgress = slider.Fill;
    }

    protected override void Disabled() => SaveProgress();

    protected override void Step()
    {
        if (targetProgress > slider!.Fill) slider.Fill += speed * Time.Delta;
        if (slider.Fill < maxWidth || !canFill) return;
        canFill = false;
        AwardPoints();
    }

    void StartOver()
    {
        canPlay = GameHandler.Instance?.HasPlays() ?? true;
        if (!canPlay) return;
        ResetBar();
        canFill = true;
    }

    static void Save(float level)
    {
        Preferences.SetFloat(LevelKey, level);
        Preferences.Save();
    }
}
