namespace TovraSDK;

/// <summary>The badge of a tier, with what it takes to get there and what it brings. It lights up when it is reached.</summary>
public sealed class BadgeDisplay : Component, IClick
{
    /// <summary>Raised by a click on the badge.</summary>
    public Signal onClicked { get; init; } = new();

    /// <summary>Whether the badge tells what the tier brings.</summary>
    public bool showRewardPercentage { get; init; }

    /// <summary>Lights the badge: while "Active" is on, in no time with "InstantActive", for a moment with "Flash".</summary>
    public required Animator animator { get; init; }
    public required Label requiredTokensText { get; init; }
    public Label? rewardPercentageText { get; init; }

    /// <summary>The sign beside <see cref="rewardPercentageText"/>.</summary>
    public Label? percentageText { get; init; }

    /// <summary>Whether the badge is lit.</summary>
    public bool IsHighlighted { get; private set; }

    /// <summary>What it takes to reach the tier.</summary>
    public int RequiredTokens { set => requiredTokensText.Text = $"{value}"; }
    public bool ShowRequiredTokens { set => requiredTokensText.Object.Active = value; }

    /// <summary>Shows a tier. Its reward is a part of 1, and told in whole per cents.</summary>
    public void Setup(bool isHighlighted, decimal rewardPercentage, bool showRequiredTokens, int requiredTokens)
    {
        SetHighlighted(isHighlighted, transitionInstantly: false);
        (ShowRequiredTokens, RequiredTokens) = (showRequiredTokens, requiredTokens);
        rewardPercentageText?.Text = $"{Math.Round(rewardPercentage * 100):0}";
        rewardPercentageText?.Object.Active = showRewardPercentage;
        percentageText?.Object.Active = showRewardPercentage;
    }

    /// <summary>Lights the badge, or darkens it.</summary>
    public void SetHighlighted(bool isActive, bool transitionInstantly)
    {
        if (isActive == IsHighlighted) return;
        IsHighlighted = isActive;
        if (Object.ActiveInScene) Show(transitionInstantly);
    }

    /// <summary>Lights the badge for a moment.</summary>
    public void Flash()
    {
        SetHighlighted(false, transitionInstantly: true);
        if (Object.ActiveInScene) animator.Fire("Flash");
    }

    public void Click(Pointer pointer) => onClicked.Raise();

    protected override void Enabled()
    {
        // The animator has forgotten it.
        if (IsHighlighted) Show(instantly: true);
    }

    void Show(bool instantly)
    {
        animator.Reset("Flash");
        if (instantly) animator.Fire("InstantActive");
        else animator.Reset("InstantActive");
        animator.Set("Active", IsHighlighted);
    }
}
