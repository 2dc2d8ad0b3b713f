namespace TovraSDK;

/// <summary>
/// The screen on which the player types a code that came by mail. Whoever needs one shows it with a <see cref="VerificationController"/>,
/// which says what the code is for and whether it was right.
/// </summary>
public sealed class VerificationHandler : SingleInstance<VerificationHandler>, IVerificationHandler
{
    /// <summary>The length of a code.</summary>
    public const int kNUM_DIGITS = 6;

    /// <summary>Tells where the code went.</summary>
    public const string kVERIFICATION_CODE_SUBJECT = "We sent a code to your email\n<color=#3788FF>{0}</color>.";

    const string WrongCode = "That code didn't work.";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<VerificationHandler>();

    VerificationController? _controller;
    bool _isVerified;
    int currIndex;
    bool Listen = true;

    /// <summary>The heading.</summary>
    public required Label Top { get; init; }

    /// <summary>Says where the code went.</summary>
    public required Label Body { get; init; }

    /// <summary>Says that the last code was wrong.</summary>
    public required Label ErrorText { get; init; }

    /// <summary>Covers the screen while a code is checked, and until the player has seen that it was right.</summary>
    public required SceneObject Loading { get; init; }

    /// <summary>Turns from waiting to success at "Verified"; that clip ends with <see cref="LoadingAnimation.VerifiedAnimationDone"/>.</summary>
    public required Animator LoadingAnimator { get; init; }

    public string TopText { set => Top.Text = value; }

    public string BodyText { set => Body.Text = value; }

    /// <summary>Shows the screen for a deed, as soon as the back end can be used.</summary>
    public async void Show(VerificationController controller)
    {
        try { await CloudManager.WaitForReadyAsync(Life); }
        catch (OperationCanceledException) { return; }
        ResetUI();
        _controller = controller;
        controller.AboutToShowVerificationView();
        GameEventMessage.Send("verification");
    }

    public void ResetUI()
    {
        ClearInputField();
        Body.Text = ErrorText.Text = "";
        ToggleLoading(false);
    }

    public void SetInvalidCode()
    {
        ShowWrongCode();
        Alert.Tell("Invalid Code", "The code is either invalid or expired. Please try again.", "Try Again");
    }

    public void SetRetriesExhausted()
    {
        ShowWrongCode();
        _controller?.UserWantsToCancel();
    }

    public void SetVerificationComplete()
    {
        _isVerified = true;
        LoadingAnimation.OnVerifiedAnimationDone += FinishedVerification;
        LoadingAnimator.Fire("Verified");
    }

    public void SetFinished() => _controller = null;

    public async void AbortVerification()
    {
        ToggleLoading(false);
        if (UIController.Instance is not { Verification: { } view } views) return;
        if (view.State == VisibilityState.NotVisible) await Task.Yield(); // It may be about to come in this frame.
        views.DisableObjectWhenHidden(UIController.View.Verification, true);
        view.Hide(instant: true);
    }

    /// <summary>The player wants to leave. While a code is checked there is no way back: the deed may be done already.</summary>
    public void OnBackButtonPressed()
    {
        if (_controller is null) ToggleLoading(false);
        else if (!Loading.Active) _controller.UserWantsToCancel();
    }

    /// <summary>Ends the deed at once, whatever it is waiting for, because somebody else plays now.</summary>
    public void LeaveToOtherPlayer()
    {
        if (_isVerified) FinishedVerification();
        else _controller?.UserWantsToCancel();
    }

    protected override void OnObjectCreated()
    {
        log.Log("created");
        base.OnObjectCreated();
        ListenToBoxes();
    }

    protected override void Started() => Focus.Clear();

    protected override void Step()
    {
        if (_controller is not null) Focus.Offer(FakeInputField);
        CheckCaretPosition();
    }

    protected override void Disabled()
    {
        if (_controller is not null) log.LogWarning("verification handler disabled");
    }

    protected override void OnObjectDestroyed()
    {
        LoadingAnimation.OnVerifiedAnimationDone -= FinishedVerification;
        base.OnObjectDestroyed();
    }

    void FinishedVerification()
    {
        _isVerified = false;
        LoadingAnimation.OnVerifiedAnimationDone -= FinishedVerification;
        _controller?.UserHasVerified();
    }

    void ShowWrongCode()
    {
        ToggleLoading(false);
        ErrorText.Text = WrongCode;
        ErrorText.Object.Active = true;
        ClearInputField();
    }

    void ToggleLoading(bool active) => Loading.Active = active;

    // The player types into one field that isn't seen, and reads the digits in boxes.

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
