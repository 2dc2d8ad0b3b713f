namespace Pelmora.Tests;

public class CodeTests
{
    static VerificationHandler Screen => VerificationHandler.Instance!;

    static string Boxes => string.Concat(Screen.CodeInputField.Select(box => box.Text is "" ? "_" : box.Text));

    [Fact]
    public void What_is_typed_is_read_in_the_boxes_and_the_sixth_digit_sends_it()
    {
        using var run = new AccountRun(isGuest: true);
        var deed = new Deed(Screen);
        Screen.Show(deed);
        run.App.Run(1);

        run.App.Type("12a345");
        Assert.Equal("12345_", Boxes);
        Screen.FakeInputField.Caret = 2;
        run.App.Type("9");
        Assert.Equal("12945_", Boxes);
        run.App.Tap(Key.Backspace);
        Assert.Equal("1245__", Boxes);
        Assert.Empty(deed.Codes);
        run.App.Tap(Key.End);
        run.App.Type("6");
        run.App.Type("7");
        Assert.Equal(["124567"], deed.Codes);

        Screen.SetInvalidCode();
        run.Answer("Invalid Code", "Try Again");
        Assert.Equal("______", Boxes);
        run.Paste("654321");
        run.App.Type("0");
        Assert.Equal(["124567", "654321"], deed.Codes);

        Screen.SetVerificationComplete();
        run.App.Run(0.5);
        Assert.False(deed.IsDone);
        run.App.Run(1);
        Assert.True(deed.IsDone);
    }

    [Fact]
    public void Taken_away_as_soon_as_it_was_asked_for_it_never_comes()
    {
        using var run = new AccountRun(isGuest: true);
        Screen.Show(new Deed(Screen));
        Screen.AbortVerification();
        run.App.Run(1);
        Assert.Equal(VisibilityState.NotVisible, UIController.Instance!.Verification!.State);
    }

    sealed class Deed(IVerificationHandler handler) : VerificationController(handler)
    {
        public List<string> Codes { get; } = [];

        public bool IsDone { get; private set; }

        public override void AboutToShowVerificationView() { }

        public override void Verify(string verificationCode) => Codes.Add(verificationCode);

        public override void UserWantsToCancel() { }

        public override void UserHasVerified() => IsDone = true;
    }
}
