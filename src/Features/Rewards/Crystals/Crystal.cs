namespace TovraSDK;

/// <summary>A crystal that was earned, or the one that collects the others.</summary>
public sealed class Crystal : Component
{
    Vector2 _initialLocalScale = Vector2.One;
    Timeline? _punchTween;

    /// <summary>Whether the crystal flies to the one that collects.</summary>
    public bool isForCollection { get; init; } = true;

    /// <summary>Links the crystal to the one that collects, while it is pulled there.</summary>
    public LightningBolt? lightningBolt { get; init; }

    /// <summary>Draws the crystal above or below the one that collects.</summary>
    public required SortingModifier ownSortingModifier { get; init; }

    /// <summary>Turns the crystal in the state "CrystalSpin".</summary>
    public required Animator ownAnimator { get; init; }

    /// <summary>How far above the crystal that collects this one is drawn.</summary>
    public int relativeSortingOrder { get; init; }

    /// <summary>How much larger the crystal swings when it is hit, as a part of its scale.</summary>
    public float punchScaleMultiplier { get; init; } = 1.25f;
    public float punchDuration { get; init; } = 0.5f;
    public int punchVibrato { get; init; } = 10;
    public float punchElasticity { get; init; } = 1;

    /// <summary>Whether each crystal begins to turn from another side.</summary>
    public bool randomizeInitialClipPosition { get; init; } = true;

    /// <summary>Gives the crystal its place beside the one that collects.</summary>
    public void Setup(Canvas lightningSource)
    {
        lightningBolt?.StartObject = lightningSource.Object;
        ownSortingModifier.OverrideSourceCanvas(lightningSource, copySortingLayer: true, relativeSortingOrder, applyImmediately: true);
        SetMagnetized(false);
        if (!isForCollection || !randomizeInitialClipPosition) return;
        if (Object.ActiveInScene) ownAnimator.Play("CrystalSpin", Chance.Float(0, 1));
        else Log.Warning("The crystal isn't active, so it can't begin to turn from any side.", this);
    }

    /// <summary>Lets the crystal tremble.</summary>
    public void Punch()
    {
        _punchTween?.Kill();
        Object.LocalScale = _initialLocalScale;
        _punchTween = Object.PunchScale(_initialLocalScale * punchScaleMultiplier, punchDuration, punchVibrato, punchElasticity).Play();
    }

    /// <summary>Shows the link to the crystal that collects, or hides it.</summary>
    public void SetMagnetized(bool magnetized) => lightningBolt?.Active = magnetized;

    protected override void Enabled() => _initialLocalScale = Object.LocalScale;

    protected override void Disabled()
    {
        _punchTween?.Kill();
        _punchTween = null;
    }
}
