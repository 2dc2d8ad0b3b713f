namespace TovraSDK;

/// <summary>Lets whoever was here before go on with one press.</summary>
public sealed record LastLoginPrompt
{
    /// <summary>The window; it is open while it is on.</summary>
    public required SceneObject continuePopup { get; init; }

    /// <summary>Names the account.</summary>
    public required Label continueAsText { get; init; }

    public required Button continueButton { get; init; }
    public required SceneObject googleIconContinue { get; init; }
    public required SceneObject facebookIconContinue { get; init; }
    public required SceneObject emailIconContinue { get; init; }
    public SceneObject? appleIconContinue { get; init; }

    /// <summary>Offers an account.</summary>
    /// <param name="email">The address of the account.</param>
    /// <param name="icon">The sign of how it was opened last.</param>
    /// <param name="begin">Opens it in the same way.</param>
    public void Offer(string email, SceneObject? icon, Action begin)
    {
        foreach (var any in new[] { googleIconContinue, facebookIconContinue, emailIconContinue, appleIconContinue }) any?.Active = any == icon;
        continueAsText.Text = $"Continue as {email}";
        continueButton.Clicked.Clear();
        continueButton.Clicked.Add(() => continuePopup.Active = false);
        continueButton.Clicked.Add(SoundEffects.PlayClick);
        continueButton.Clicked.Add(begin);
        continuePopup.Active = true;
    }
}
