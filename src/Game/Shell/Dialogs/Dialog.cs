namespace Velkard;

/// <summary>
/// A window that asks or tells something. Its animator rests in the state "Idle" and takes the triggers "show" and "hide";
/// it is shown by the <see cref="DialogController"/>.
/// </summary>
public class Dialog : Component
{
    /// <summary>Moves it in and out; by default the one beside it.</summary>
    public Animator? anim { get; set; }

    /// <summary>How many seconds it takes to move out, where it does.</summary>
    public float? hidingAnimation { get; set; }

    /// <summary>Its heading.</summary>
    public Label? title { get; set; }

    /// <summary>Its text.</summary>
    public Label? message { get; set; }

    /// <summary>What kind it is.</summary>
    public DialogType dialogType { get; set; }

    /// <summary>Whether the Back key closes it.</summary>
    public bool enableEscape { get; set; } = true;

    /// <summary>Whether it is on screen and not about to leave.</summary>
    public bool isShowing { get; private set; }

    /// <summary>It begins to show.</summary>
    public event Action<Dialog>? onDialogOpened;

    /// <summary>It begins to close.</summary>
    public event Action<Dialog>? onDialogClosed;

    /// <summary>It is gone.</summary>
    public event Action? onDialogCompleteClosed;

    /// <summary>Shows it. While it still moves it only becomes visible.</summary>
    public virtual void Show()
    {
        Object.Active = true;
        if (!IsIdle()) return;
        isShowing = true;
        anim!.Fire("show");
        onDialogOpened?.Invoke(this);
    }

    /// <summary>Moves it out and ends it.</summary>
    public virtual void Close()
    {
        if (!isShowing) return;
        isShowing = false;
        if (IsIdle() && hidingAnimation is { } seconds)
        {
            anim!.Fire("hide");
            Timer.Schedule(this, seconds, DoClose);
        }
        else DoClose();
        onDialogClosed?.Invoke(this);
    }

    /// <summary>Puts it away until it is shown again.</summary>
    public void Hide()
    {
        Object.Active = false;
        isShowing = false;
    }

    /// <summary>Ends it at once.</summary>
    public void DoClose()
    {
        Object.Destroy();
        onDialogCompleteClosed?.Invoke();
    }

    /// <summary>Whether it is on screen and not about to leave.</summary>
    public bool IsShowing() => isShowing;

    /// <summary>Whether it has an animator that rests.</summary>
    public bool IsIdle() => anim is { IsRunning: true } && anim.StateName() == "Idle";

    /// <summary>Plays the click of a button.</summary>
    public static void PlayButton() => Sound.instance?.PlayButton();

    /// <summary>Called when it is gone.</summary>
    protected virtual void OnDialogCompleteClosed() => onDialogCompleteClosed -= OnDialogCompleteClosed;

    /// <inheritdoc/>
    protected override void Created() => anim ??= Get<Animator>();

    /// <inheritdoc/>
    protected override void Started() => onDialogCompleteClosed += OnDialogCompleteClosed;

    /// <inheritdoc/>
    protected override void Step()
    {
        if (enableEscape && Input.Pressed(Key.Escape)) Close();
    }
}
