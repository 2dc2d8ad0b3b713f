namespace Pelmora.Engine;

/// <summary>What was copied in this or any other program.</summary>
public static class Clipboard
{
    /// <summary>The text on the clipboard; empty when it holds none.</summary>
    public static string Text
    {
        get => Input.Host?.Clipboard ?? "";
        set => Copy(value);
    }

    /// <summary>Puts a text on the clipboard; false when the system refuses, for whoever tells the player that it was copied.</summary>
    public static bool Copy(string text) => Input.Host?.Copy(text) is true;
}
