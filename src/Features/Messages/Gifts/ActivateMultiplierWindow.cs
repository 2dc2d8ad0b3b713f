namespace TovraSDK;

/// <summary>Reveals by what points are multiplied from now on. On the dashboard its badge then flies to the one there.</summary>
public sealed class ActivateMultiplierWindow : Component
{
    const string ActivatedTrigger = "Activated", BlurSize = "_Size", BlurColor = "_Color";
    const float FlightSeconds = 0.6f;

    bool _activatedSuccessfully;
    Timeline? flight;
    Action? putBack;

    /// <summary>Reveals the multiplier once "Activated" is fired, and ends in a state without a clip: whatever it has moved then stays.</summary>
    public required Animator animator { get; init; }

    /// <summary>The canvas of the window.</summary>
    public required Canvas canvas { get; init; }

    public required Label multiplierText { get; init; }

    /// <summary>Seen by players whose multiplier isn't known.</summary>
    public required SceneObject logInToEarnText { get; init; }

    /// <summary>What flies to the dashboard's badge.</summary>
    public required SceneObject badge { get; init; }

    /// <summary>Gives the badge its size.</summary>
    public required SceneObject badgeScale { get; init; }

    /// <summary>Veils what lies behind the window; of its material "_Size" is the strength and "_Color" the tint.</summary>
    public required Image blurredBackground { get; init; }

    /// <summary>By what points are multiplied.</summary>
    public float? Multiplier
    {
        set
        {
            if (value is { } multiplier) multiplierText.Text = $"{UserRewardConfig.GetFormattedMultiplier(multiplier)}x";
            multiplierText.Object.Active = value is not null;
        }
    }

    /// <summary>The dashboard's own badge; none elsewhere.</summary>
    public static SceneObject? FindDashboardMultiplierBadge() => DashboardReferences.Instance?.MultiplierBadge.Alive();

    /// <summary>Reveals the multiplier.</summary>
    public void SetActivationComplete()
    {
        _activatedSuccessfully = true;
        animator.Fire(ActivatedTrigger);
        if (!SceneChecker.IsInDashboard) return;
        logInToEarnText.Active = false;
        Run(PrepareFlight());
    }

    /// <summary>The player has seen the multiplier, or why there is none.</summary>
    public void OnDismissAnimationEvent()
    {
        if (IsDestroyed) return;
        if (_activatedSuccessfully && UserDataManager.Instance.HasMultiplier && flight is not null) flight.Play();
        else DestroySelf();
    }

    /// <summary>Ends the window at once.</summary>
    public void DestroySelf() => Object.Destroy();

    protected override void Started() => logInToEarnText.Active = false;

    // However the window ends, the dashboard has its badge back.
    protected override void Destroyed() => putBack?.Invoke();

    /// <summary>Takes the dashboard's badge out of sight, keeps its place, and makes the way there ready.</summary>
    IEnumerator<Wait> PrepareFlight()
    {
        yield return Wait.EndOfFrame;
        if (FindDashboardMultiplierBadge() is not { Parent: { } home, Area: { } area } real) yield break;
        real.Active = true;
        var (place, size) = (real.Place, real.GetInParents<Canvas>(inactiveToo: true)!.Root.Object.Scale.X / canvas.Root.Object.Scale.X);
        var hider = new SceneObject("badge hider") { Active = false, Area = Area.Fill() };
        var placeholder = new SceneObject("badge placeholder")
        {
            Area = new() { AnchorMin = area.AnchorMin, AnchorMax = area.AnchorMax, Pivot = area.Pivot, Position = area.Position, Extra = area.Extra },
            Components = [new LayoutElement { Ignored = true }],
            Children = [hider],
        };
        home.Add(placeholder).Place = place;
        hider.Add(real);
        putBack = () =>
        {
            putBack = null;
            if (real.Alive() is null || home.Alive() is null) return;
            home.Add(real).Place = place;
            placeholder.Alive()?.Destroy();
            real.PunchScale(new(0.12f), 0.35f, vibrato: 2).InRealTime().Play();
        };
        var veil = blurredBackground.Material = blurredBackground.Material!.Copy();
        flight = badge.MoveTo(placeholder.Position, FlightSeconds, Ease.OutQuart, world: true)
            .At(0, badgeScale.ScaleTo(size, FlightSeconds))
            .At(0, veil.ColorTo(BlurColor, Color.White, FlightSeconds))
            .At(0, veil.NumberTo(BlurSize, 0, FlightSeconds))
            .At(0, () => Object.Add(new CanvasGroup { TakesPointer = false })) // What is seen again can be pressed.
            .Then(() => putBack?.Invoke()).Then(badge.SwitchTo(false)).Then(DestroySelf).OwnedBy(this).InRealTime();
    }
}
