namespace TovraSDK;

/// <summary>Outlines a text input while it has the keyboard or a text.</summary>
public sealed class InputFieldOutline : Component
{
    TextInput? InputField;

    public required Image Outline { get; init; }
    public bool hasInputField { get; private set; } = true;

    protected override void Started()
    {
        InputField = GetInChildren<TextInput>(inactiveToo: true);
        hasInputField = InputField is not null;
        if (InputField is { } input)
        {
            input.FocusChanged.Add(focused => Outline.Active = focused || input.Text != "");
            Outline.Active = false;
        }
        else Log.Error("InputFieldOutline: There is no input field in this game object!", Object);
    }
}
