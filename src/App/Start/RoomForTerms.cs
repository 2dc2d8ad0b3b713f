namespace Pelmora.Start;

/// <summary>Lets the title rise above the terms while the player reads them, and takes away what would lie below the text.</summary>
sealed class RoomForTerms : Component
{
    const float Up = 290, Scale = 0.86f, Seconds = 0.35f;

    bool isUp;

    /// <summary>What is of no use meanwhile.</summary>
    public required SceneObject Rest { get; init; }

    public static bool AreTermsOpen => TermsAgreement.Instance.tovraTermsWindow.Alive() is { ActiveInScene: true };

    protected override void Step()
    {
        if (isUp == AreTermsOpen) return;
        isUp = !isUp;
        GetInChildren<Gathering>()!.Rests = isUp;
        Object.MoveToY(isUp ? Up : 0, Seconds, Ease.OutCubic).Play();
        Object.ScaleTo(isUp ? Scale : 1, Seconds, Ease.OutCubic).Play();
        Rest.FadeTo(isUp ? 0 : 1, Seconds / 4).Delay(isUp ? 0 : Seconds / 2).Play(); // No text comes before the other one is gone.
    }
}
