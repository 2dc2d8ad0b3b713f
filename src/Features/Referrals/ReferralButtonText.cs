namespace TovraSDK;

/// <summary>Says on a button that friends bring points.</summary>
public sealed class ReferralButtonText : Component
{
    const string kANDROID_REFERRAL_BUTTON_TEXT = "Refer and earn";

    /// <summary>The button's caption.</summary>
    public required Label referralButtonText { get; init; }

    protected override void Enabled() => referralButtonText.Text = kANDROID_REFERRAL_BUTTON_TEXT;
}
