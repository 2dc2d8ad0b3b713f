namespace TovraSDK;

// The player types into one field that isn't seen, and reads the digits in boxes.
public sealed partial class VerificationHandler
{
    int currIndex;
    bool Listen = true;

    /// <summary>The boxes from left to right, each with an image that gets the colour.</summary>
    public required TextInput[] CodeInputField { get; init; }

    /// <summary>Takes what the player types; it lies over the boxes and isn't seen.</summary>
    public required TextInput FakeInputField { get; init; }

    /// <summary>The colour of a box with a digit.</summary>
    public required Color Filled { get; init; }

    /// <summary>The colour of the box that takes the next digit.</summary>
    public required Color Selected { get; init; }

    /// <summary>The colour of an empty box.</summary>
    public required Color Unfilled { get; init; }

    string Code => string.Concat(CodeInputField.Select(box => box.Text));

    /// <summary>Goes on to the next box, and behind the last one checks the code.</summary>
    public void NextBox()
    {
        currIndex++;
        if (currIndex >= kNUM_DIGITS) ValidateAndSubmit();
    }

    /// <summary>A box has got the keyboard.</summary>
    public void OnInputFieldSelected(int index) => currIndex = index;

    void ListenToBoxes()
    {
        for (var i = 0; i < CodeInputField.Length; i++)
        {
            var (box, index) = (CodeInputField[i], i);
            box.Changed.Clear();
            box.Changed.Add(OnInputFieldChanged);
            box.FocusChanged.Clear();
            box.FocusChanged.Add(focused =>
            {
                if (focused) OnInputFieldSelected(index);
            });
        }
        FakeInputField.Changed.Add(OnFakeInputFieldChanged);
    }

    void OnInputFieldChanged(string text)
    {
        if (text != "") NextBox();
    }

    void OnFakeInputFieldChanged(string text)
    {
        if (!Listen) return;
        Listen = false;
        ErrorText.Object.Active = false;
        // A digit typed amid the others takes the place of the one behind the caret.
        var caret = FakeInputField.Caret;
        if (text.Length == Code.Length + 1 && caret < text.Length) FakeInputField.Text = text = text.Remove(caret, 1);
        for (var i = 0; i < CodeInputField.Length; i++) CodeInputField[i].Text = i < text.Length ? text[i].ToString() : "";
        Listen = true;
    }

    void ValidateAndSubmit()
    {
        var code = Code;
        if (code.Length != kNUM_DIGITS || _controller is null) return;
        log.Log("sending the code");
        Focus.Clear();
        ToggleLoading(true);
        _controller.Verify(code);
    }

    void ClearInputField()
    {
        Listen = false;
        FakeInputField.Text = "";
        foreach (var box in CodeInputField) box.Text = "";
        Listen = true;
    }

    void CheckCaretPosition()
    {
        for (var i = 0; i < CodeInputField.Length; i++)
        {
            var isNext = FakeInputField.IsFocused && FakeInputField.Caret == i;
            CodeInputField[i].Get<Image>()!.Color = isNext ? Selected : CodeInputField[i].Text != "" ? Filled : Unfilled;
        }
    }
}
