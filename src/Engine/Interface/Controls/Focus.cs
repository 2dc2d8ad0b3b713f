namespace Pelmora.Engine;

/// <summary>
/// Which control has the keyboard. Tab and Shift+Tab go through all that can be used, Enter and Space use it;
/// a press elsewhere takes the keyboard away from it. Escape presses the button that takes it, else it is the game's; Enter and Space
/// press the way on as long as no control shows that it has the keyboard.
/// </summary>
public static class Focus
{
    // Two presses of Enter are one too many when they are as close as this, in seconds.
    internal const double Soon = 0.3;

    static (Control Control, int Activation, double Time)? used;

    static Focus() => App.OnReset(() => (Current, IsVisible, TakesSpace, used) = (null, false, true, null));

    /// <summary>The control that has the keyboard.</summary>
    public static Control? Current { get; private set; }

    /// <summary>Whether the current control was reached by the keyboard, and so shows that it has it. Text inputs always do.</summary>
    public static bool IsVisible { get; private set; }

    /// <summary>Whether Space uses a control; a game that is played with Space switches it off while it is played.</summary>
    public static bool TakesSpace { get; set; } = true;

    // What was pressed last has the keyboard too, but nobody sees that.
    static bool IsSeen => Current is TextInput || Current is not null && IsVisible;

    /// <summary>Gives the keyboard to a control, or to none.</summary>
    public static void Set(Control? control)
    {
        if (control is { IsUsable: false }) control = null;
        if (Current == control) return;
        var last = Current;
        Current = control;
        last?.IsFocused = false;
        // Whoever heard that the last control lost the keyboard may have given it to another one.
        if (Current == control) control?.IsFocused = true;
    }

    /// <summary>Gives the keyboard to a control that nothing covers, unless another one shows that it has it.</summary>
    public static void Offer(Control control)
    {
        if (!IsSeen && CanReach(control)) Set(control);
    }

    /// <summary>Takes the keyboard away from whichever control has it.</summary>
    public static void Clear() => Set(null);

    /// <summary>Goes on to the next control in the order of the tree, or back to the one before; from the last to the first.</summary>
    public static void Move(bool back = false)
    {
        var controls = Scenes.FindAll<Control>().FindAll(CanReach);
        if (controls.Count == 0) return;
        var from = Current is null ? -1 : controls.IndexOf(Current);
        var to = from < 0 ? back ? controls.Count - 1 : 0 : (from + (back ? -1 : 1) + controls.Count) % controls.Count;
        IsVisible = true;
        Set(controls[to]);
        for (var view = controls[to].GetInParents<ScrollView>(); view is not null; view = view.Object.Parent?.GetInParents<ScrollView>())
            view.Show(controls[to].Object);
    }

    /// <summary>Takes the keyboard away from what can't be used any more.</summary>
    internal static void Check()
    {
        if (Current is { } control && (!control.IsUsable || !App.Runs(control.Object))) Clear();
    }

    /// <summary>Gives the keyboard to what is pressed.</summary>
    internal static void Press(SceneObject? hit)
    {
        IsVisible = false;
        Set(hit?.GetInParents<Control>() is { TakesKeyboard: true } control ? control : null);
    }

    /// <summary>Takes a key or a typed text: for the current control, else to go on to another one or to use it.</summary>
    internal static void Take(in InputEvent input)
    {
        // Whoever chooses or types something in between means the next press.
        if (input is { Kind: InputKind.KeyDown, Key: not (Key.Enter or Key.Space) } or { Kind: InputKind.Text, Text: not " " }) used = null;
        // What was covered meanwhile, by a window for example, is out of reach for the pointer and the keyboard alike.
        var control = CanReach(Current) ? Current : null;
        if (control?.Type(input) == true || input.Kind != InputKind.KeyDown) return;
        switch (input.Key, input.Modifiers)
        {
            case (Key.Tab, Modifiers.None): Move(); break;
            case (Key.Tab, Modifiers.Shift): Move(back: true); break;
            case (Key.Enter, Modifiers.None) when !input.IsRepeat: Confirm(control); break;
            case (Key.Space, Modifiers.None) when !input.IsRepeat && (TakesSpace || IsMeantForWhatIsGone()):
                Input.Use(Key.Space); // Or a game that this uncovers would take it, too.
                Confirm(control);
                break;
            case (Key.Escape, Modifiers.None) when !input.IsRepeat: Leave(); break;
        }
    }

    static void Leave()
    {
        if (Topmost(static button => button.TakesEscape) is not { } button) return;
        Input.Use(Key.Escape);
        Activate(button);
    }

    static void Confirm(Control? control)
    {
        var answer = control is not null && IsSeen ? null : Topmost(static button => button.TakesEnter);
        if ((answer ?? control) is not { } meant || IsMeantForWhatIsGone()) return;
        used = (meant, meant.Object.Activation, Time.RealNow);
        if (answer is not null) Activate(answer);
        else Use(control);
    }

    /// <summary>
    /// Whether a press is the second one of two for something that has gone with the first, as in a double-click: it is not meant for what
    /// lay below, nor for what has come in its place.
    /// </summary>
    static bool IsMeantForWhatIsGone() => used is { } before && Time.RealNow - before.Time < Soon
        && (before.Control.Object.Activation != before.Activation || !CanReach(before.Control));

    static Button? Topmost(Predicate<Button> takes) => Scenes.FindAll<Button>().FindLast(button => takes(button) && CanReach(button));

    static void Use(Control? control)
    {
        if (control is null) return;
        IsVisible = true;
        Activate(control);
    }

    static void Activate(Control control)
    {
        try
        {
            control.Activate();
        }
        catch (Exception error)
        {
            Log.Exception(error, control);
        }
    }

    /// <summary>Whether the pointer could press the control, at once or after scrolling to it.</summary>
    static bool CanReach(Control? control)
    {
        if (control is not { TakesKeyboard: true, IsUsable: true }) return false;
        SceneObject seen = control.Object;
        for (var view = control.GetInParents<ScrollView>(); view is not null; view = view.Object.Parent?.GetInParents<ScrollView>())
        {
            if (!view.Shows(seen)) seen = view.Object;
        }
        return Canvas.At(Canvas.ToPicture(seen, seen.Area!.Bounds.Center))?.IsUnder(seen) == true;
    }
}
