namespace Velkard;

/// <summary>
/// A window that asks or tells something. Its animator rests in the state "Idle" and takes the triggers "show" and "hide";
/// it is shown by the <see cref="DialogController"/>.
/// </summary>
public class Dialog : Component
{
    /// <summary>Moves the dialog in and out; by default the animator on its own object.</summary>
    public Animator? anim { get; set; }

    /// <summary>How many seconds the dialog takes to move out; none if it goes at once.</summary>
    public float? hidingAnimation { get; set; }

    /// <summary>The heading of the dialog.</summary>
    public Label? title { get; set; }

    /// <summary>The text of the dialog.</summary>
    public Label? message { get; set; }

    /// <summary>The kind of the dialog.</summary>
    public DialogType dialogType { get; set; }

    /// <summary>Whether the Back key closes the dialog.</summary>
    public bool enableEscape { get; set; } = true;

    /// <summary>Whether the dialog is on screen and not about to leave.</summary>
    public bool isShowing { get; private set; }

    /// <summary>Raised when the dialog begins to show.</summary>
    public event Action<Dialog>? onDialogOpened;

    /// <summary>Raised when the dialog begins to close.</summary>
    public event Action<Dialog>? onDialogClosed;

    /// <summary>Raised when the dialog is gone.</summary>
    public event Action? onDialogCompleteClosed;

    /// <summary>Shows the dialog. While it still moves it only becomes visible.</summary>
    public virtual void Show()
    {
        Object.Active = true;
        if (!IsIdle()) return;
        isShowing = true;
        anim!.Fire("show");
        onDialogOpened?.Invoke(this);
    }

    /// <summary>Moves the dialog out and ends it.</summary>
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

    /// <summary>Puts the dialog away until it is shown again.</summary>
    public void Hide()
    {
        Object.Active = false;
        isShowing = false;
    }

    /// <summary>Ends the dialog at once.</summary>
    public void DoClose()
    {
        Object.Destroy();
        onDialogCompleteClosed?.Invoke();
    }

    /// <summary>Whether the dialog is on screen and not about to leave.</summary>
    public bool IsShowing() => isShowing;

    /// <summary>Whether the dialog has an animator that rests.</summary>
    public bool IsIdle() => anim is { IsRunning: true } && anim.StateName() == "Idle";

    /// <summary>Plays the click of a button.</summary>
    public static void PlayButton() => Sound.instance?.PlayButton();

    /// <summary>Called when the dialog is gone.</summary>
    protected virtual void OnDialogCompleteClosed() => onDialogCompleteClosed -= OnDialogCompleteClosed;

    protected override void Created() => anim ??= Get<Animator>();

    protected override void Started() => onDialogCompleteClosed += OnDialogCompleteClosed;

    protected override void Step()
    {
        if (!enableEscape || !Input.Pressed(Key.Escape) || Canvas.IsCovered(Object)) return;
        Input.Use(Key.Escape);
        Close();
    }
}
