/*
 * Turns SDL's native events into the engine's InputEvent and keeps no state of its own.
 * WindowHost.Poll passes each event it takes from SDL to TryRead, whose switch picks the kind,
 * while small helpers fill in buttons, fingers and keys. Mouse positions are scaled from window
 * units to pixels, but finger positions stay fractions of the window. What has no counterpart in
 * the engine, such as other mouse buttons or keys missing from Key, is answered with false and
 * goes no further.
 */
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_Keycode;

namespace Pelmora.Engine;

/// <summary>Translates the native events. The first finger on the glass arrives as the mouse, too.</summary>
internal static class WindowInput
{
    /// <summary>Translates an event; answers false for what the app has no use for.</summary>
    public static bool TryRead(in SDL_Event native, float pixelsPerUnit, out InputEvent input)
    {
        // The first arm that fits wins, so the touchpad arm must stay above the finger arms, or
        // touchpad contacts would be reported as fingers on the glass.
        InputEvent? read = native.Type switch
        {
            SDL_EVENT_MOUSE_MOTION => new(InputKind.PointerMove) { Position = new Vector2(native.motion.x, native.motion.y) * pixelsPerUnit },
            SDL_EVENT_MOUSE_BUTTON_DOWN when native.button.Button == SDLButton.SDL_BUTTON_LEFT => Press(InputKind.PointerDown, native.button, pixelsPerUnit),
            SDL_EVENT_MOUSE_BUTTON_UP when native.button.Button == SDLButton.SDL_BUTTON_LEFT => Press(InputKind.PointerUp, native.button, pixelsPerUnit),
            SDL_EVENT_MOUSE_WHEEL => new(InputKind.Wheel)
            {
                Position = new Vector2(native.wheel.mouse_x, native.wheel.mouse_y) * pixelsPerUnit,
                Wheel = new(native.wheel.x, native.wheel.y),
            },
            >= SDL_EVENT_FINGER_DOWN and <= SDL_EVENT_FINGER_CANCELED when IsOnTouchpad(native.tfinger) => null,
            SDL_EVENT_FINGER_DOWN => Finger(InputKind.FingerDown, native.tfinger),
            SDL_EVENT_FINGER_MOTION => Finger(InputKind.FingerMove, native.tfinger),
            SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED => Finger(InputKind.FingerUp, native.tfinger),
            SDL_EVENT_KEY_DOWN when ToKey(native.key.key) != Key.None => Type(InputKind.KeyDown, native.key),
            SDL_EVENT_KEY_UP when ToKey(native.key.key) != Key.None => Type(InputKind.KeyUp, native.key),
            SDL_EVENT_TEXT_INPUT => new(InputKind.Text) { Text = native.text.GetText() ?? "" },
            SDL_EVENT_WINDOW_MINIMIZED => new(InputKind.Paused),
            SDL_EVENT_WINDOW_RESTORED or SDL_EVENT_WINDOW_MAXIMIZED => new(InputKind.Resumed),
            SDL_EVENT_WINDOW_FOCUS_GAINED => new(InputKind.FocusGained),
            SDL_EVENT_WINDOW_FOCUS_LOST => new(InputKind.FocusLost),
            SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED => new(InputKind.Resized),
            SDL_EVENT_QUIT => new(InputKind.Quit),
            _ => null,
        };
        // Without a match this is a default InputEvent, whose Kind reads as PointerDown because
        // that is the enum's first value; callers may use it only when the answer is true.
        input = read.GetValueOrDefault();
        return read is not null;
    }

    /// <summary>
    /// SDL stamps events in nanoseconds, so 2,500,000,000 becomes 2.5 seconds. At a density of 2, a
    /// press at (100, 50) lands on pixel (200, 100).
    /// </summary>
    static InputEvent Press(InputKind kind, in SDL_MouseButtonEvent native, float pixelsPerUnit) =>
        new(kind) { Position = new Vector2(native.x, native.y) * pixelsPerUnit, Time = native.timestamp / 1e9 };

    // Some systems tell of each finger there; what it means arrives as mouse and wheel.
    static bool IsOnTouchpad(in SDL_TouchFingerEvent native) => SDL3.SDL_GetTouchDeviceType(native.touchID)
        is SDL_TouchDeviceType.SDL_TOUCH_DEVICE_INDIRECT_ABSOLUTE or SDL_TouchDeviceType.SDL_TOUCH_DEVICE_INDIRECT_RELATIVE;

    /// <summary>
    /// SDL gives finger positions from 0 to 1 across the window, which is why no density is
    /// applied.
    /// </summary>
    static InputEvent Finger(InputKind kind, in SDL_TouchFingerEvent native) => new(kind) { Position = new(native.x, native.y), Finger = (long)native.fingerID };

    /// <summary>
    /// TryRead has already turned away keys that map to None, so Key names a real key here.
    /// </summary>
    static InputEvent Type(InputKind kind, in SDL_KeyboardEvent native) =>
        new(kind) { Key = ToKey(native.key), Modifiers = ToModifiers(native.mod), IsRepeat = native.repeat };

    /// <summary>
    /// Letters and digits are mapped by their distance from the first one: SDLK_C is 2 after SDLK_A
    /// and gives Key.A + 2, Key.C. This holds only while A to Z and Digit0 to Digit9 stay unbroken
    /// and in order in Key.
    /// </summary>
    static Key ToKey(SDL_Keycode code) => code switch
    {
        >= SDLK_A and <= SDLK_Z => Key.A + (int)(code - SDLK_A),
        >= SDLK_0 and <= SDLK_9 => Key.Digit0 + (int)(code - SDLK_0),
        SDLK_SPACE => Key.Space,
        SDLK_RETURN or SDLK_KP_ENTER => Key.Enter,
        SDLK_ESCAPE => Key.Escape,
        SDLK_TAB => Key.Tab,
        SDLK_BACKSPACE => Key.Backspace,
        SDLK_DELETE => Key.Delete,
        SDLK_LEFT => Key.Left,
        SDLK_RIGHT => Key.Right,
        SDLK_UP => Key.Up,
        SDLK_DOWN => Key.Down,
        SDLK_HOME => Key.Home,
        SDLK_END => Key.End,
        SDLK_PAGEUP => Key.PageUp,
        SDLK_PAGEDOWN => Key.PageDown,
        _ => Key.None,
    };

    static Modifiers ToModifiers(SDL_Keymod mod)
    {
        var control = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        // SDL's masks cover the left and the right key, so any shared bit counts. Shift with
        // Control gives 1 | 2 = 3.
        return ((mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? Modifiers.Shift : 0)
            | ((mod & control) != 0 ? Modifiers.Control : 0)
            | ((mod & SDL_Keymod.SDL_KMOD_ALT) != 0 ? Modifiers.Alt : 0);
    }
}
