namespace Velkard;

/// <summary>Lifts its element, once, clear of a banner at the lower edge.</summary>
public sealed class ShiftUIPanel : Component
{
    // How much of the picture's height a banner takes.
    const float BannerHeight = 0.075f;

    /// <summary>Another element that is lifted half as far.</summary>
    public SceneObject? shiftByHalf { get; init; }

    /// <summary>Whether the element has been lifted.</summary>
    public bool hasShifted { get; private set; }

    protected override void Enabled()
    {
        if (!hasShifted) Run(ShiftUIPanelUp());
    }

    IEnumerator<Wait> ShiftUIPanelUp()
    {
        yield return Wait.EndOfFrame;
        var (isThere, up) = (AdMediator.BannerAdActive, new Vector2(0, Screen.Size.Y * BannerHeight));
        Log.Info($"ShiftUIPanel -- AnyBannerActive: {isThere} currentResolution.height: {Screen.Size.Y} adjustmentAmount: {up.Y}");
        if (!isThere) yield break;
        Object.Position += up;
        shiftByHalf?.Position += up / 2;
        hasShifted = true;
    }
}
