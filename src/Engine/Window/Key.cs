namespace Pelmora.Engine;

/// <summary>A key by what is printed on it in the user's layout. Typed text doesn't come this way: it arrives whole.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Space, Enter, Escape, Tab, Backspace, Delete,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
}

/// <summary>Keys held together with another one.</summary>
[Flags]
public enum Modifiers
{
    None = 0,
    Shift = 1,

    /// <summary>The key of shortcuts such as copy and paste: Control, on a Mac Command.</summary>
    Control = 2,
    Alt = 4,
}
