namespace Pelmora.Accounts;

/// <summary>The pages that lead to the end of the account: what is lost, a phrase to type, the last question, and what is left.</summary>
sealed class DeletionPages
{
    readonly TextInput phrase = new() { Style = Looks.Input };
    readonly Label error = new(Looks.Wrong);
    readonly Button submit;
    AccountDeletionHandler handler = null!;

    public DeletionPages()
    {
        (PhraseOfOwner, PhraseOfGuest) = (Phrase(AccountDeletionHandler.kUI_DELETE_CHALLENGE), Phrase(AccountDeletionHandler.kUI_DELETE_CHALLENGE_LIMITED));
        var next = Looks.DangerButton.Button("Continue", Area.Fill(), () => handler.OnUiChallengeSubmitted());
        submit = next.Get<Button>()!;
        phrase.Changed.Add(_ => handler.OnUserChangedChallengeText());
        phrase.Submitted.Add(() =>
        {
            if (submit.IsUsable) handler.OnUiChallengeSubmitted();
        });
        Pages =
        [
            AccountPage.Question("Delete your account?", "alert", "Your account, its points and its streak will be gone for good. Nobody can bring them back.", [],
                Cancel(), Looks.DangerButton.Button("Continue", Area.Fill(), () => handler.OnStartDeleteAccountSequence())),
            AccountPage.Question("Are you sure?", "alert", "Type these words to go on:",
                [PhraseOfOwner, PhraseOfGuest, new("Phrase") { Area = Popup.Line(112), Components = [phrase, new KeyboardFirst()] }, new("Error") { Area = Popup.Line(40), Components = [error] }],
                Cancel(), next),
            AccountPage.Question("Delete it for good?", "alert", "This is the last question. There is no way back.", [],
                Cancel(), Looks.DangerButton.Button("Delete", Area.Fill(), () => handler.OnConfirmDeleteForever())),
            AccountPage.Question("Account deleted", "check", "Your account is gone. You can go on playing as this computer's guest.", [],
                Looks.GoButton.Button("Continue", Area.Fill(), () => handler.OnUserAccountClosed()).OnEscape()),
        ];
    }

    public SceneObject[] Pages { get; }

    public SceneObject PhraseOfOwner { get; }

    public SceneObject PhraseOfGuest { get; }

    /// <summary>Gives the pages their behaviour.</summary>
    public AccountDeletionHandler Connect(Animator pages, SceneObject waiting) =>
        handler = new() { accountViewAnimator = pages, loading = waiting, deleteChallenge = phrase, submitDeleteChallenge = submit, deleteChallengeError = error };

    SceneObject Cancel() => Looks.QuietButton.Button("Cancel", Area.Fill(), () => handler.OnCancelDeleteAccount()).OnEscape();

    static SceneObject Phrase(string text) => (Looks.Strong with { Size = 48, Color = Looks.Accent }).Label(text, Popup.Line(64));
}
