namespace Pelmora.Menus;

/// <summary>The lock that hangs on a knife: it springs open as soon as the player has the knife.</summary>
sealed class Padlock : Component
{
    const float Seconds = 0.25f, Large = 1.7f;

    bool isOpen;

    /// <summary>What lies over the knife while it is locked.</summary>
    public required SceneObject Cover { get; init; }

    protected override void Enabled()
    {
        isOpen = !Cover.Active;
        Object.Alpha = isOpen ? 0 : 1;
    }

    protected override void Step()
    {
        if (isOpen || Cover.Active) return;
        isOpen = true;
        Get<Image>()!.Sprite = Icons.Sprite("lock-open");
        Object.ScaleTo(Large, Seconds, Ease.OutBack).Then(Object.FadeTo(0, Seconds)).InRealTime().Play();
    }
}
