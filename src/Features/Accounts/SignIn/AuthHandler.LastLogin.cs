namespace TovraSDK;

// Whoever was here before can go on with one press.
public sealed partial class AuthHandler
{
    /// <summary>Forgets how somebody signed in last, because that account is gone.</summary>
    public static void ClearLastEmailUsed()
    {
        log.Log("clearing the last provider");
        CredentialHandler.LastProviderNameSignedIn = "";
    }

    /// <summary>Offers the account that was used last, if it can still be opened in the same way.</summary>
    public async void CheckLastLogin()
    {
        continuePopup.Active = false;
        var email = CredentialHandler.LastEmailSignedIn;
        if (email == "")
        {
            log.Log("nobody has signed in before");
            return;
        }
        Task<IReadOnlyCollection<string>>? fetching = null;
        try
        {
            fetching = Auth.FetchProvidersForEmailAsync(email);
            var providers = await fetching;
            if (IsRunning && _step == 0) Offer(email, providers); // Who has gone on by now isn't called back.
        }
        catch (Exception e) when (!e.IsExit())
        {
            if (IsRunning && fetching is not null) HandleTaskCompletion(fetching);
            log.Log(e, nameof(CheckLastLogin));
        }
    }

    void Offer(string email, IReadOnlyCollection<string> providers)
    {
        foreach (var other in new[] { googleIconContinue, emailIconContinue, facebookIconContinue, appleIconContinue }) other?.Active = false;
        (string Id, SceneObject? Icon, Action Begin)? way = CredentialHandler.LastProviderNameSignedIn switch
        {
            "Facebook" => ("facebook.com", facebookIconContinue, () => OnAuthButtonPressed_WithLoginHint(_fAuth!, email)),
            "Google" => ("google.com", googleIconContinue, () => OnAuthButtonPressed_WithLoginHint(_gAuth!, email)),
            "Apple" when _aAuth is { } apple => ("apple.com", appleIconContinue, () => OnAuthButtonPressed_WithLoginHint(apple, email)),
            "Email" => ("password", emailIconContinue, () => ToStep(2)),
            _ => null,
        };
        if (way is not { } last || !providers.Contains(last.Id))
        {
            log.Log("no last provider was found for the e-mail");
            return;
        }
        continueButton.Clicked.Clear();
        continueButton.Clicked.Add(() => continuePopup.Active = false);
        continueButton.Clicked.Add(SoundEffects.PlayClick);
        continueButton.Clicked.Add(last.Begin);
        last.Icon?.Active = true;
        _skipEmail = last.Id == "password";
        continueAsText.Text = $"Continue as {email}";
        continuePopup.Active = true;
    }
}
