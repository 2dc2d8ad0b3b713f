namespace Pelmora.Protocol;

/// <summary>Why something about an account failed. Sent as its number.</summary>
public enum AuthError
{
    Failure = 1,
    InvalidCustomToken = 2,
    CustomTokenMismatch = 3,
    UserDisabled = 5,

    /// <summary>The e-mail address belongs to an account that is opened in another way.</summary>
    OtherCredential = 6,
    EmailInUse = 8,
    RecentSignInNeeded = 9,

    /// <summary>The credential opens another account already.</summary>
    CredentialInUse = 10,
    InvalidEmail = 11,
    WrongPassword = 12,
    TooManyRequests = 13,
    NoSuchUser = 14,
    ProviderLinked = 15,
    TokenExpired = 18,
    Network = 19,

    /// <summary>The credential belongs to another account than the one signed in.</summary>
    OtherUser = 22,
    MissingPassword = 38,
}
