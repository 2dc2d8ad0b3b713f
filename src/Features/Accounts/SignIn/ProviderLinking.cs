namespace TovraSDK;

/// <summary>
/// On while the player types the password of an account to link a provider: one whose e-mail address that account has. From then on the
/// two belong together.
/// </summary>
sealed class ProviderLinking
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ProviderLinking>();

    readonly SignInEvents events, screen;

    /// <param name="screen">What the screen does at the end of any sign-in.</param>
    public ProviderLinking(SignInEvents screen)
    {
        this.screen = screen;
        events = new()
        {
            Cancelled = OnCancel_WhileLinking, Failed = OnAuthError0_WhileLinking, Refused = OnAuthError1_WhileLinking,
            SignedIn = OnAuthComplete_WhileLinking, Linked = OnLinkComplete_WhileLinking,
        };
    }

    public bool IsOn
    {
        get => events.IsOn;
        set
        {
            if (events.IsOn == value) return;
            events.IsOn = value;
            log.Log(value ? "listening to linking events" : "stopped listening to linking events");
        }
    }

    void OnCancel_WhileLinking()
    {
        IsOn = false;
        screen.Cancelled();
    }

    void OnAuthError0_WhileLinking()
    {
        IsOn = false;
        screen.Failed();
    }

    // After a wrong password the player can try again.
    void OnAuthError1_WhileLinking(AuthError code)
    {
        IsOn = code == AuthError.WrongPassword;
        screen.Refused(code);
    }

    void OnAuthComplete_WhileLinking(string uid)
    {
        IsOn = false;
        screen.SignedIn(uid);
    }

    void OnLinkComplete_WhileLinking(string provider)
    {
        IsOn = false;
        screen.Linked(provider);
    }
}
