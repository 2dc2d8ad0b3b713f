namespace Pelmora.Platform;

/// <summary>
/// What a device without keys shows to type on, for a text that has no input field on the screen. On a desktop it is a window with a
/// field, which Enter closes.
/// </summary>
public sealed class OnScreenKeyboard : Component
{
    /// <summary>Where the application puts what the window looks like.</summary>
    public const string TemplatePath = "On-screen Keyboard";

    /// <summary>What is typed into.</summary>
    public required TextInput Input { get; init; }

    /// <summary>What has been typed so far.</summary>
    public string Text => Input.Text;

    /// <summary>Whether the user has finished.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Opens the keyboard with a text to change.</summary>
    public static OnScreenKeyboard Open(string text = "", TextKind kind = TextKind.Any)
    {
        var keyboard = Assets.Get<Template<OnScreenKeyboard>>(TemplatePath).Spawn(set: keyboard => (keyboard.Input.Kind, keyboard.Input.Text) = (kind, text));
        Focus.Set(keyboard.Input);
        return keyboard;
    }

    /// <summary>Closes the keyboard; the text can still be read.</summary>
    public void Finish()
    {
        if (IsDone) return;
        IsDone = true;
        Object.Destroy();
    }

    protected override void Created() => Input.Submitted.Add(Finish);
}
