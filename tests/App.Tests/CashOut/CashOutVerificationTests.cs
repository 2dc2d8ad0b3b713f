namespace Pelmora.Tests;

public class CashOutVerificationTests
{
    [Fact]
    public void The_back_end_can_ask_for_another_code_and_each_answer_reaches_the_screen()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        List<string> told = [];
        CashOutVerification.OnCancelled += () =>
        {
            told.Add("cancelled");
            throw new InvalidOperationException("A listener fails.");
        };
        CashOutVerification.OnVerified += () => told.Add("verified");
        GameEventMessage.Sent += told.Add;
        var screen = new Handler(told);
        var code = new CashOutVerification(screen, Result("cashoutEmailVerification"), result => told.Add($"created {result.Lnurl}"));
        screen.Controller = code;
        code.AboutToShowVerificationView();
        Assert.Equal(["reset", "Verify Cash Out Email", "We sent a code to your email\n<color=#3788FF>ann@example.com</color>."], told);

        (string? Action, string[] Told)[] answers =
        [
            ("cashoutEmailConfirmation", ["reset", "Confirm Cash Out", told[2]]),
            ("codeWrongRetry", ["invalid"]),
            ("news", ["invalid"]),
            (null, ["invalid"]),
            ("cashoutCreated", ["complete", "cashout", "verified", "created PLAY", "finished"]),
            ("retriesExhausted", ["exhausted", "dashboard", "cancelled", "finished"]),
        ];
        foreach (var (action, expected) in answers)
        {
            told.Clear();
            code.HandleVerificationCodeResult(action is null ? null : new Dictionary<string, object?> { ["action"] = action, ["verifyEmail"] = "ann@example.com", ["lnurl"] = "PLAY" });
            Assert.Equal(expected, told);
        }
    }

    static ActionRequestResult Result(string action) => new(action, "ann@example.com", null);

    sealed class Handler(List<string> told) : IVerificationHandler
    {
        public VerificationController? Controller { get; set; }

        public string TopText { set => told.Add(value); }

        public string BodyText { set => told.Add(value); }

        public void SetInvalidCode() => told.Add("invalid");

        public void SetRetriesExhausted()
        {
            told.Add("exhausted");
            Controller!.UserWantsToCancel();
        }

        public void SetVerificationComplete()
        {
            told.Add("complete");
            Controller!.UserHasVerified();
        }

        public void SetFinished() => told.Add("finished");

        public void ResetUI() => told.Add("reset");

        public void AbortVerification() => told.Add("aborted");
    }
}
