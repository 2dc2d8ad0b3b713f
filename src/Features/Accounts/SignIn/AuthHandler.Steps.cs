namespace TovraSDK;

// The way from step to step, and back.
public sealed partial class AuthHandler
{
    // Whoever wants back this often in a row, each time to the first step, wants to leave.
    const int AttemptsToLeave = 3;

    int _step, _backButtonAttempts;
    bool _skipEmail;

    /// <summary>Shows a step: 0 asks who signs in, 1 for the e-mail address, 2 for the password.</summary>
    public void ToStep(int stepNum)
    {
        ResetErrors();
        if (_skipEmail)
        {
            _skipEmail = false;
            emailField.Text = CredentialHandler.LastEmailSignedIn;
            ToggleSignUp(false, "");
            BackButtonToStep(1, null);
        }
        else if (IsLinkingProvider) BackButtonToStep(0, () => IsLinkingProvider = false);
        else BackButtonToStep(Math.Clamp(stepNum - 1, 0, StepCount - 1), null);

        _step = stepNum;
        steps[stepNum].Raise();
        if (stepNum > 0)
        {
            _backButtonAttempts = 0;
            return;
        }
        SetDropDownButtonActive(true);
        if (++_backButtonAttempts == AttemptsToLeave) _ui.ToDashboard();
    }

    /// <summary>Says where the back button leads from now on, and what else it does.</summary>
    public void BackButtonToStep(int step, Action? callback)
    {
        backButton.Clicked.Clear();
        backButton.Clicked.Add(() =>
        {
            SoundEffects.PlayClick();
            callback?.Invoke();
        });
        if (step is >= 0 and < StepCount) backButton.Clicked.Add(() => ToStep(step));
        else log.LogError("An error has occurred with the step number passed.");
    }

    /// <summary>Shows the button that opens the list, or what is in it.</summary>
    public void SetDropDownButtonActive(bool active)
    {
        if (dropDownButton is null) return;
        dropDownButton.Active = active;
        emailButton.Active = !active;
    }

    /// <summary>The player signs in by e-mail.</summary>
    public void OnEmailAuthButtonPressed()
    {
        SoundEffects.PlayClick();
        ToStep(1);
    }

    /// <summary>The player signs in with an account elsewhere.</summary>
    public void OnAuthButtonPressed(ExternalAuth provider)
    {
        _initiallyAuthedUser = Auth.User.Snapshot();
        OnAuthButtonPressed_WithLoginHint(provider, "");
    }

    /// <inheritdoc cref="OnAuthButtonPressed"/>
    public void OnAuthButtonPressed_WithLoginHint(ExternalAuth provider, string loginHint)
    {
        _initiallyAuthedUser = Auth.User.Snapshot();
        SoundEffects.PlayClick();
        BeginWith(provider, loginHint);
    }

    void BeginWith(ExternalAuth provider, string loginHint)
    {
        ListenToEvents(true);
        _currAuth = provider;
        ToggleLoading(true);
        provider.OnAuthButtonPressed(loginHint);
    }
}
