namespace TovraSDK;

/// <summary>Swells a little with every hit, and shrinks back when no more come.</summary>
public sealed class ScaleOnEventEffect : Component
{
    double lastHit, lastSound;
    bool hitThisFrame;

    /// <summary>Raised by every hit that counts.</summary>
    public Signal onHit { get; init; } = new();

    /// <summary>Raised with <see cref="IsScaled"/> when that changes.</summary>
    public Signal<bool> onScaleStateChanged { get; init; } = new();

    /// <summary>How many times its size it can become.</summary>
    public float maxScaleFactor { get; init; } = 2;

    /// <summary>How much of its scale it loses in a second.</summary>
    public float scaleDecayPerSecond { get; init; } = 1;

    /// <summary>Its scale at rest.</summary>
    public Vector2 baseScale { get; init; } = Vector2.One;

    /// <summary>What a hit adds to its scale.</summary>
    public float scaleFactorOnHit { get; init; } = 0.05f;

    /// <summary>How long after the last hit it begins to shrink.</summary>
    public float decayDelay { get; init; } = 0.05f;

    /// <summary>Whether all hits of one frame count as one.</summary>
    public bool limitOneHitPerFrame { get; init; }

    /// <summary>Any of these is heard at a hit.</summary>
    public IReadOnlyList<SoundClip> impactSounds { get; init; } = [];

    /// <summary>The shortest time between two sounds.</summary>
    public float minSoundDelay { get; init; }

    /// <summary>What swells with it.</summary>
    public IReadOnlyList<AdditionalScaleTarget> additionalTargets { get; init; } = [];

    /// <summary>Whether it is larger than at rest.</summary>
    public bool IsScaled { get; private set; }

    /// <summary>Something that swells with it, from a scale of its own.</summary>
    public readonly record struct AdditionalScaleTarget(SceneObject target, Vector2 baseScale);

    /// <summary>Takes a hit.</summary>
    public void Hit()
    {
        if (limitOneHitPerFrame && hitThisFrame || !Object.ActiveInScene) return;
        (hitThisFrame, lastHit) = (true, Time.RealNow);
        ApplyScale(Vector2.Min(Object.LocalScale + new Vector2(scaleFactorOnHit), baseScale * maxScaleFactor));
        onHit.Raise();
        if (impactSounds.Count == 0 || lastSound + minSoundDelay > lastHit || !SoundEffects.IsCreated) return;
        lastSound = lastHit;
        SoundEffects.PlayClip(impactSounds[Chance.Int(0, impactSounds.Count)]);
    }

    /// <summary>Back to rest at once.</summary>
    public void ResetScale()
    {
        ApplyScale(baseScale);
        (lastHit, lastSound, hitThisFrame) = (0, 0, false);
    }

    /// <inheritdoc/>
    protected override void Disabled() => ResetScale();

    /// <inheritdoc/>
    protected override void LateStep()
    {
        var wasHit = hitThisFrame;
        hitThisFrame = false;
        if (wasHit || Time.RealNow < lastHit + decayDelay) return;
        ApplyScale(Vector2.Clamp(Object.LocalScale - new Vector2(scaleDecayPerSecond * Time.RealDelta), baseScale, baseScale * maxScaleFactor));
    }

    void ApplyScale(Vector2 scale)
    {
        Object.LocalScale = scale;
        var scaled = !scale.Approximately(baseScale);
        if (scaled != IsScaled) onScaleStateChanged.Raise(IsScaled = scaled);
        if (additionalTargets.Count == 0) return;
        var progress = new Vector2(Progress(scale.X, baseScale.X), Progress(scale.Y, baseScale.Y));
        for (var i = 0; i < additionalTargets.Count; i++)
        {
            var (target, rest) = additionalTargets[i];
            target.LocalScale = rest + rest * (maxScaleFactor - 1) * progress;
        }
    }

    float Progress(float scale, float rest)
    {
        var range = rest * maxScaleFactor - rest;
        return range == 0 ? 0 : Math.Clamp((scale - rest) / range, 0, 1);
    }
}
