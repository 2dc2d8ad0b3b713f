namespace Pelmora.Platform;

/// <summary>The device's own sign-in with Apple. No desktop has one, so it always fails here.</summary>
public sealed class AppleSignIn : Component
{
    /// <summary>Raised when somebody has signed in.</summary>
    public Signal<AppleAnswer> Completed { get; init; } = new();

    /// <summary>Raised when that failed.</summary>
    public Signal<AppleAnswer> Failed { get; init; } = new();

    /// <summary>Raised when it is known whether a credential still counts.</summary>
    public Signal<AppleAnswer> StateKnown { get; init; } = new();

    /// <summary>Lets the player sign in.</summary>
    public void Login() => Failed.Raise(new(Error: "This device has no sign-in with Apple."));
}

/// <summary>What the device says of a sign-in with Apple.</summary>
/// <param name="User">Who has signed in.</param>
/// <param name="CredentialState">Whether their credential still counts.</param>
/// <param name="Error">What went wrong.</param>
public sealed record AppleAnswer(AppleUser? User = null, string CredentialState = "", string? Error = null);

/// <summary>Somebody who has signed in with Apple.</summary>
/// <param name="Email">Their address.</param>
/// <param name="IdToken">With it Apple vouches for them. Never to be logged.</param>
public sealed record AppleUser(string Email, string IdToken);
