namespace TovraSDK;

/// <summary>Something that slides in for a few seconds after an ad, beside the party power if that is in view.</summary>
public sealed class SlideAnimation : Component
{
    const float ShownSeconds = 4;

    /// <summary>Lets it come in ("Slide") and leave.</summary>
    public required Animator slideAnimator { get; init; }

    /// <summary>Its place when party power isn't in view.</summary>
    public required SceneObject partyPowerNotVisibleLocation { get; init; }

    /// <summary>Its place when party power is in view.</summary>
    public required SceneObject partyPowerVisibleLocation { get; init; }

    /// <summary>Whether it slides in at all.</summary>
    public bool isOn { get; set; } = true;

    /// <summary>Lets it come in, unless an ad is up.</summary>
    public void ShowSlider()
    {
        if (isOn && App.Cover is null) Run(Slide());
    }

    /// <summary>Puts it to its place.</summary>
    public void UpdateTicketPosition()
    {
        slideAnimator.Object.SetParent(PartyPower.IsCreated && PartyPower.Instance.IsVisible ? partyPowerVisibleLocation : partyPowerNotVisibleLocation, keepWorld: true);
        slideAnimator.Object.LocalPosition = default;
    }

    /// <inheritdoc/>
    protected override void Enabled()
    {
        PlayHandler.PostAdWatch += ShowSlider;
        PartyPower.OnPartyPowerPopupShown += UpdateTicketPosition;
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        PlayHandler.PostAdWatch -= ShowSlider;
        PartyPower.OnPartyPowerPopupShown -= UpdateTicketPosition;
    }

    /// <inheritdoc/>
    protected override void Started()
    {
        if (Scenes.All.Count == 1) ShowSlider();
    }

    IEnumerator<Wait> Slide()
    {
        UpdateTicketPosition();
        slideAnimator.Set("Slide", true);
        yield return new WaitForSecondsUnscaled(ShownSeconds);
        slideAnimator.Set("Slide", false);
    }
}
