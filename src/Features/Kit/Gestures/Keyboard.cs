namespace TovraSDK;

/// <summary>Tries out the on-screen keyboard: asks for a number and shows it. It also logs what is typed, so it has no place before players.</summary>
public sealed class Keyboard : Component
{
    OnScreenKeyboard? keyboard;

    /// <summary>Shows what was typed.</summary>
    public required Label txt { get; init; }

    /// <summary>What is in the keyboard when it opens, and what was typed.</summary>
    public string text { get; set; } = "";

    protected override void Started() => keyboard = OnScreenKeyboard.Open(text, TextKind.Digits);

    protected override void Step()
    {
        if (keyboard is not { IsDone: true } done) return;
        keyboard = null;
        txt.Text = text = done.Text;
        Log.Info($"User input is: {text}");
    }
}
