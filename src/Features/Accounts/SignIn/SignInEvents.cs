namespace TovraSDK;

/// <summary>Hears how a sign-in goes as long as it is on: from the <see cref="CredentialHandler"/>, and from the providers if the player gives up there.</summary>
sealed class SignInEvents
{
    public required Action Cancelled { get; init; }

    /// <summary>It failed, and the player has been told.</summary>
    public required Action Failed { get; init; }

    /// <summary>It failed, and the player has to be told.</summary>
    public required CredentialHandler.AuthErrorEvents1 Refused { get; init; }

    public required CredentialHandler.AuthEventUid SignedIn { get; init; }
    public required CredentialHandler.AuthEventProviderName Linked { get; init; }

    public bool IsOn
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value)
            {
                FacebookAuth.OnCancel += Cancelled;
                GoogleAuth.OnCancel += Cancelled;
                AppleAuth.OnCancel += Cancelled.Invoke;
                CredentialHandler.OnAuthError0 += Failed;
                CredentialHandler.OnAuthError1 += Refused;
                CredentialHandler.OnAuthComplete += SignedIn;
                CredentialHandler.OnLinkComplete += Linked;
            }
            else
            {
                FacebookAuth.OnCancel -= Cancelled;
                GoogleAuth.OnCancel -= Cancelled;
                AppleAuth.OnCancel -= Cancelled.Invoke;
                CredentialHandler.OnAuthError0 -= Failed;
                CredentialHandler.OnAuthError1 -= Refused;
                CredentialHandler.OnAuthComplete -= SignedIn;
                CredentialHandler.OnLinkComplete -= Linked;
            }
        }
    }
}
