namespace Pelmora.Engine;

/// <summary>What was copied in this or any other program.</summary>
public static class Clipboard
{
    /// <summary>The text on the clipboard; empty when it holds none.</summary>
    public static string Text
    {
        get => Input.Host?.Clipboard ?? "";
        set => Input.Host?.Clipboard = value;
    }
}
