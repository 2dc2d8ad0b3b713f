namespace Pelmora.Platform;

/// <summary>Leads an ad at the lower edge of the picture: it slides in, or comes over the one before it, and slides out.</summary>
public sealed class AdBanner : Component
{
    internal const float SecondsToChange = 0.25f;

    /// <summary>The ground on which the ad lies, with all that is seen of it.</summary>
    public required Image Ground { get; init; }

    /// <summary>Raised by a press on the ad.</summary>
    public Signal Clicked { get; init; } = new();

    internal bool Replaces { get; set; }

    // Only the ground hears presses: the ad's own object is as large as the picture.
    protected override void Created() => Ground.Object.Add(new Press { Heard = Clicked });

    protected override void Enabled()
    {
        if (Replaces) Object.FadeTo(1, SecondsToChange, from: 0).InRealTime().Play();
        else Ground.Object.MoveToY(0, SecondsToChange, Ease.OutCubic, from: -Ground.Object.Area!.Size.Y).InRealTime().Play();
    }

    internal void Leave()
    {
        Ground.Object.MoveToY(-Ground.Object.Area!.Size.Y, SecondsToChange, Ease.InCubic).Then(() => Object.Destroy()).InRealTime().Play();
    }

    sealed class Press : Component, IClick
    {
        public required Signal Heard { get; init; }

        public void Click(Pointer pointer) => Heard.Raise();
    }
}
