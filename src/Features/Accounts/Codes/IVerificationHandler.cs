namespace TovraSDK;

/// <summary>What a <see cref="VerificationController"/> can do to the screen on which the player types its code.</summary>
public interface IVerificationHandler
{
    /// <summary>The heading.</summary>
    string TopText { set; }

    /// <summary>Where the code went.</summary>
    string BodyText { set; }

    /// <summary>The code was wrong; the player can type again.</summary>
    void SetInvalidCode();

    /// <summary>The player has no more tries: the controller is asked to leave.</summary>
    void SetRetriesExhausted();

    /// <summary>The code was right; the controller hears when the player has seen that.</summary>
    void SetVerificationComplete();

    /// <summary>The controller is done with the screen.</summary>
    void SetFinished();

    /// <summary>Makes room for a new code.</summary>
    void ResetUI();

    /// <summary>Takes the screen away at once.</summary>
    void AbortVerification();
}
