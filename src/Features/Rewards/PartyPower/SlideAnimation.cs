namespace TovraSDK;

/// <summary>Something that slides in for a few seconds after an ad, beside the party power if that is in view.</summary>
public sealed class SlideAnimation : Component
{
    const float ShownSeconds = 4;

    /// <summary>Moves the object in, with the switch "Slide", and out again.</summary>
    public required Animator slideAnimator { get; init; }

    /// <summary>The place of the object when party power isn't in view.</summary>
    public required SceneObject partyPowerNotVisibleLocation { get; init; }

    /// <summary>The place of the object when party power is in view.</summary>
    public required SceneObject partyPowerVisibleLocation { get; init; }

    /// <summary>Whether the object slides in at all.</summary>
    public bool isOn { get; set; } = true;

    /// <summary>Lets the object slide in, unless an ad covers the screen.</summary>
    public void ShowSlider()
    {
        if (isOn && App.Cover is null) Run(Slide());
    }

    /// <summary>Puts the object in its place, which depends on whether party power is in view.</summary>
    public void UpdateTicketPosition()
    {
        slideAnimator.Object.SetParent(PartyPower.IsCreated && PartyPower.Instance.IsVisible ? partyPowerVisibleLocation : partyPowerNotVisibleLocation, keepWorld: true);
        slideAnimator.Object.LocalPosition = default;
    }

    protected override void Enabled()
    {
        PlayHandler.PostAdWatch += ShowSlider;
        PartyPower.OnPartyPowerPopupShown += UpdateTicketPosition;
    }

    protected override void Disabled()
    {
        PlayHandler.PostAdWatch -= ShowSlider;
        PartyPower.OnPartyPowerPopupShown -= UpdateTicketPosition;
    }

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
