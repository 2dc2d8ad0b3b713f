namespace Pelmora.Engine;

/// <summary>Finds out what the pointer means, and tells the elements that listen.</summary>
internal static class PointerEvents
{
    // As a part of the picture's width: what a finger moves while it only means to tap.
    const float Wobble = 0.02f;

    // Two presses are a double-click when they are as close as this, in seconds and as a part of the picture's width.
    const double Soon = 0.5;
    const float Near = 0.06f;

    static SceneObject? held, clicked, dragged;
    static Vector2 pressed, last;
    static bool isDrag;
    static (Vector2 At, double Time, (SceneObject? Element, int Activation) Meant)? first;

    static PointerEvents() => App.OnReset(() => (held, clicked, dragged, isDrag, first) = (null, null, null, false, null));

    /// <summary>Delivers what the pointer did and what was typed since the last frame, in order.</summary>
    public static void Deliver()
    {
        Focus.Check();
        var events = Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
            var at = Screen.FromWindow(events[i].Position);
            switch (events[i].Kind)
            {
                case InputKind.PointerDown: Press(at, events[i].Time); break;
                case InputKind.PointerMove: Move(at); break;
                case InputKind.PointerUp: Release(at); break;
                case InputKind.Paused: End(last); break; // Nobody tells of a release while the window is away.
                case InputKind.Wheel:
                    var pointer = new Pointer { Position = at, PressPosition = at, Wheel = events[i].Wheel };
                    Tell<IWheel>(Listener<IWheel>(Canvas.At(at)), pointer, static (it, pointer) => it.Wheel(pointer));
                    break;
                case InputKind.KeyDown or InputKind.Text: Focus.Take(events[i]); break;
            }
        }
    }

    static void Press(Vector2 at, double time)
    {
        if (held is not null || dragged is not null) End(at);
        pressed = last = at;
        var hit = Canvas.At(at);
        Input.InterfacePressed |= hit is not null;
        if (IsMeantForWhatIsGone(at, time))
        {
            // A game that goes on is played fast: it only misses a press that comes as soon as one too many of a key.
            Input.InterfacePressed |= time - first!.Value.Time < Focus.Soon;
            dragged = Listener<IDrag>(hit);
            return;
        }
        first = (at, time, Meant(hit));
        Focus.Press(hit);
        held = Listener<IPointerUp>(hit);
        clicked = Listener<IClick>(hit);
        dragged = Listener<IDrag>(hit);
        Tell<IPointerDown>(Listener<IPointerDown>(hit), Now(at), static (it, pointer) => it.PointerDown(pointer));
    }

    /// <summary>
    /// Whether a press is the second one of a double-click, and something else lies there since the first: a list that has opened, or
    /// what a popup has covered. A drag can begin there, but nothing is pressed that the player hasn't seen yet.
    /// </summary>
    static bool IsMeantForWhatIsGone(Vector2 at, double time) => first is { } before
        && time - before.Time < Soon && Vector2.Distance(at, before.At) < Screen.Size.X * Near
        && Meant(Canvas.At(before.At)) != before.Meant;

    // What has gone and come back may say something else.
    static (SceneObject? Element, int Activation) Meant(SceneObject? hit) => (Listener<IClick>(hit) ?? hit) is { } meant ? (meant, meant.Activation) : default;

    static void Move(Vector2 at)
    {
        if (dragged is null || at == last) return;
        if (!isDrag)
        {
            if (Vector2.Distance(pressed, at) < Screen.Size.X * Wobble) return;
            isDrag = true;
            clicked = null;
            first = null;
            if (held != dragged) LetGo(at);
            Tell<IDrag>(dragged, Now(at) with { Delta = default }, static (it, pointer) => it.BeginDrag(pointer));
        }
        Tell<IDrag>(dragged, Now(at), static (it, pointer) => it.Drag(pointer));
        last = at;
    }

    static void Release(Vector2 at)
    {
        Move(at);
        var click = clicked;
        End(at);
        if (click is not null && Listener<IClick>(Canvas.At(at)) == click)
            Tell<IClick>(click, Now(at), static (it, pointer) => it.Click(pointer));
    }

    static void End(Vector2 at)
    {
        if (isDrag) Tell<IDrag>(dragged, Now(at), static (it, pointer) => it.EndDrag(pointer));
        LetGo(at);
        (clicked, dragged, isDrag) = (null, null, false);
    }

    static void LetGo(Vector2 at)
    {
        Tell<IPointerUp>(held, Now(at), static (it, pointer) => it.PointerUp(pointer));
        held = null;
    }

    static Pointer Now(Vector2 at) => new() { Position = at, PressPosition = pressed, Delta = at - last };

    /// <summary>The element, or the nearest one above it, on which something listens.</summary>
    static SceneObject? Listener<T>(SceneObject? hit) where T : class
    {
        for (var at = hit; at is not null; at = at.Parent)
        {
            var components = at.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is T && components[i].IsRunning) return at;
            }
        }
        return null;
    }

    static void Tell<T>(SceneObject? target, Pointer pointer, Action<T, Pointer> call) where T : class
    {
        if (target is null) return;
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not T listener || !components[i].IsRunning) continue;
            try
            {
                call(listener, pointer);
            }
            catch (Exception error)
            {
                Log.Exception(error, listener);
            }
        }
    }
}
