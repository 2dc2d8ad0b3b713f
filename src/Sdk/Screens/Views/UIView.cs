namespace TovraSDK;

/// <summary>A screen or window that slides in and out.</summary>
public sealed class UIView : Component
{
    readonly CanvasGroup elements = new();
    Timeline? motion;
    Vector2 home;

    /// <summary>How much there is to see of the view. One that is on its way out takes no presses and no keys any more.</summary>
    public VisibilityState State
    {
        get;
        private set
        {
            field = value;
            elements.TakesPointer = value != VisibilityState.Hiding;
        }
    }

    /// <summary>The message at which the view comes, and the others of its <see cref="ViewGroup"/> go.</summary>
    public string? ShownBy { get; init; }

    /// <summary>Whether the view is hidden when its scene begins.</summary>
    public bool StartsHidden { get; init; }

    /// <summary>Whether the view's object is switched off while the view is hidden.</summary>
    public bool DisableObjectWhenHidden { get; set; } = true;

    /// <summary>How the view comes.</summary>
    public ViewMotion ShowBehavior { get; init; } = new();

    /// <summary>How the view goes.</summary>
    public ViewMotion HideBehavior { get; init; } = new();

    /// <summary>Raised when the view begins to come.</summary>
    public Signal Shown { get; init; } = new();

    /// <summary>Raised when the view has fully come.</summary>
    public Signal Arrived { get; init; } = new();

    /// <summary>Raised when the view is gone.</summary>
    public Signal Hidden { get; init; } = new();

    /// <summary>Lets the view come, unless it is there or on its way.</summary>
    public void Show(bool instant = false)
    {
        if (State is VisibilityState.Visible or VisibilityState.Showing) return;
        // One that is on its way out turns round where it is.
        var from = State == VisibilityState.Hiding ? Object.Area!.Position : Aside(ShowBehavior);
        Object.Active = true;
        Object.Alpha = 1;
        State = VisibilityState.Showing;
        Shown.Raise();
        Move(ShowBehavior, instant || ShowBehavior.Side is null, from, to: home, Arrive);
    }

    /// <summary>Lets the view go, unless it is gone or on its way.</summary>
    public void Hide(bool instant = false)
    {
        if (State is VisibilityState.NotVisible or VisibilityState.Hiding) return;
        State = VisibilityState.Hiding;
        if (Focus.Current?.Object.IsUnder(Object) == true) Focus.Clear(); // Nobody types into what goes.
        Move(HideBehavior, instant, from: Object.Area!.Position, to: Aside(HideBehavior), Vanish);
    }

    protected override void Created()
    {
        home = Object.Area!.Position;
        Object.Add(elements);
        if (StartsHidden) Vanish();
    }

    void Arrive()
    {
        State = VisibilityState.Visible;
        Arrived.Raise();
    }

    void Vanish()
    {
        State = VisibilityState.NotVisible;
        Object.Alpha = 0;
        if (DisableObjectWhenHidden) Object.Active = false;
        Hidden.Raise();
    }

    // A wide window shows what is beside the picture.
    Vector2 Aside(ViewMotion behavior) => home + (behavior.Side ?? default) * Object.Area!.Size * Screen.Window.Size / Screen.Size;

    // One that comes and one that goes keep step, as if they hung together.
    void Move(ViewMotion behavior, bool instant, Vector2 from, Vector2 to, Action end)
    {
        motion?.Kill();
        if (instant)
        {
            Object.Area!.Position = home;
            end();
        }
        else motion = Object.MoveTo(to, behavior.Seconds, Ease.OutCubic, from).InRealTime().Then(end).Play();
    }
}
