namespace Pelmora.Platform;

/// <summary>Why a step towards a review failed.</summary>
public enum ReviewError { None, Refused }

/// <summary>
/// The store's way to let players rate the app without leaving it, in two steps. The store decides by itself whether it asks them;
/// a desktop has none, so nobody is asked, and that is no error.
/// </summary>
public sealed class ReviewManager
{
    static ReviewManager() => App.OnReset(() => Request = Launch = ReviewError.None);

    /// <summary>How the first step ends; a test changes it.</summary>
    public static ReviewError Request { get; set; }

    /// <summary>How the second step ends; a test changes it.</summary>
    public static ReviewError Launch { get; set; }

    /// <summary>Finds out whether the player can be asked.</summary>
    public Task<ReviewError> RequestReviewFlow() => Answer(static () => Request);

    /// <summary>Lets the store ask; ends when the player is back.</summary>
    public Task<ReviewError> LaunchReviewFlow() => Answer(static () => Launch);

    static async Task<ReviewError> Answer(Func<ReviewError> error)
    {
        await Task.Yield();
        return error();
    }
}
