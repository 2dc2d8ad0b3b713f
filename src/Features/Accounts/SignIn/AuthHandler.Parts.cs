namespace TovraSDK;

// What the scene gives to the screen.
public sealed partial class AuthHandler
{
    /// <summary>Show the steps: who signs in, the e-mail address, the password.</summary>
    public required IReadOnlyList<Signal> steps { get; init; }

    /// <summary>Leads one step back.</summary>
    public required Button backButton { get; init; }

    /// <summary>Seen while the player has to wait; it takes all presses.</summary>
    public required SceneObject loading { get; init; }

    /// <summary>Opens a list that has the way by e-mail, if that isn't there by itself.</summary>
    public SceneObject? dropDownButton { get; init; }

    /// <summary>The way by e-mail.</summary>
    public required SceneObject emailButton { get; init; }

    public required TextInput emailField { get; init; }
    public required TextInput passwordField { get; init; }

    /// <summary>Say what is wrong with what the player has typed.</summary>
    public required Label emailError { get; init; }

    /// <inheritdoc cref="emailError"/>
    public required Label passwordError { get; init; }

    /// <summary>Seen with a new password.</summary>
    public required SceneObject signUpButton { get; init; }

    /// <summary>Seen with a known password.</summary>
    public required SceneObject loginButton { get; init; }

    /// <inheritdoc cref="loginButton"/>
    public required SceneObject passwordResetButton { get; init; }

    /// <summary>Tells what a new password needs: the five labels below.</summary>
    public required SceneObject requirements { get; init; }

    public required Label numCharacters { get; init; }
    public required Label numUppercase { get; init; }
    public required Label numLowercase { get; init; }
    public required Label numDigits { get; init; }
    public required Label numSymbols { get; init; }

    /// <summary>The colour of what a password has.</summary>
    public required Color conditionFulfilled { get; init; }

    /// <summary>The colour of what a password still needs.</summary>
    public required Color conditionUnfulfilled { get; init; }

    public required Label passwordPrompt { get; init; }
    public required Label passwordSubtitle { get; init; }

    /// <summary>Raised when the dashboard has been built for whoever plays now.</summary>
    public required Signal newUserRewardConfigFetched { get; init; }

    /// <summary>Offers the account that was used last.</summary>
    public required SceneObject continuePopup { get; init; }

    public required Label continueAsText { get; init; }
    public required Button continueButton { get; init; }
    public required SceneObject facebookIconContinue { get; init; }
    public required SceneObject googleIconContinue { get; init; }
    public required SceneObject emailIconContinue { get; init; }
    public SceneObject? appleIconContinue { get; init; }

    /// <summary>Signs in with Apple, where that is possible.</summary>
    public ExternalAuth? _aAuth { get; init; }
}
