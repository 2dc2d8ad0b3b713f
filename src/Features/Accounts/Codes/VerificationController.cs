namespace TovraSDK;

/// <summary>One deed that a mailed code confirms. It decides what the back end's answer to the code means; the screen knows nothing of that.</summary>
public abstract class VerificationController
{
    /// <param name="handler">The screen on which the player types the code.</param>
    protected VerificationController(IVerificationHandler handler)
    {
        ArgumentNullException.ThrowIfNull(handler);
        Handler = handler;
        Log = ULogPrefixer.Get(GetType().Name);
    }

    /// <summary>The screen on which the player types the code.</summary>
    protected IVerificationHandler Handler { get; }

    /// <summary>Writes lines that begin with the controller's name.</summary>
    protected ICustomLogger Log { get; }

    /// <summary>The screen is about to come: fills it, and tells the player where the code went.</summary>
    public abstract void AboutToShowVerificationView();

    /// <summary>The player has typed a code: asks the back end, then answers through <see cref="Handler"/>, however that ends.</summary>
    public abstract void Verify(string verificationCode);

    /// <summary>Leaves the screen without the deed.</summary>
    public abstract void UserWantsToCancel();

    /// <summary>The player has seen that the code was right: leaves the screen and goes on.</summary>
    public abstract void UserHasVerified();

    /// <summary>Tells the player that there are no more tries, or no more codes.</summary>
    protected internal static void RetriesExhaustedAlert() =>
        Alert.Tell("Hold on!", "You're attempting this too many times. Please try again later.");
}
