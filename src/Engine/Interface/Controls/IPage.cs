namespace Pelmora.Engine;

/// <summary>
/// A page that something outside the app draws and a <see cref="PageView"/> shows. Places are its own pixels, from the upper left corner
/// with y downwards.
/// </summary>
public interface IPage
{
    /// <summary>Its last picture; none before the first.</summary>
    Texture? Picture { get; }

    /// <summary>A finger, or the mouse in its place, goes down, moves or goes up.</summary>
    void Touch(PageTouch touch, Vector2 at);

    /// <summary>The wheel moves what is seen at a place: to the right and downwards are positive.</summary>
    void Scroll(Vector2 at, Vector2 way);

    /// <summary>A key is pressed. What it writes comes as text.</summary>
    void Press(Key key, Modifiers modifiers);

    /// <summary>A text is typed or pasted.</summary>
    void Write(string text);
}

/// <summary>What a finger does on a page.</summary>
public enum PageTouch
{
    /// <summary>It touches the page.</summary>
    Start,
    /// <summary>It moves on the page.</summary>
    Move,
    /// <summary>It leaves the page.</summary>
    End,
    /// <summary>It counts for nothing, because the page isn't in use any more.</summary>
    Cancel,
}
