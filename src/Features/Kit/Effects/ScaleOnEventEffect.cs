namespace TovraSDK;

/// <summary>Lets its object swell a little with every hit, and shrink back when no more come.</summary>
public sealed class ScaleOnEventEffect : Component
{
    double lastHit, lastSound;
    bool hitThisFrame;

    /// <summary>Raised by every hit that counts.</summary>
    public Signal onHit { get; init; } = new();

    /// <summary>Raised with <see cref="IsScaled"/> when that changes.</summary>
    public Signal<bool> onScaleStateChanged { get; init; } = new();

    /// <summary>The largest scale of the object, as a multiple of that at rest.</summary>
    public float maxScaleFactor { get; init; } = 2;

    /// <summary>How much of its scale the object loses in a second when it shrinks back.</summary>
    public float scaleDecayPerSecond { get; init; } = 1;

    /// <summary>The object's scale at rest.</summary>
    public Vector2 baseScale { get; init; } = Vector2.One;

    /// <summary>What a hit adds to the object's scale.</summary>
    public float scaleFactorOnHit { get; init; } = 0.05f;

    /// <summary>How many seconds after the last hit the object begins to shrink back.</summary>
    public float decayDelay { get; init; } = 0.05f;

    /// <summary>Whether all hits of one frame count as one.</summary>
    public bool limitOneHitPerFrame { get; init; }

    /// <summary>The sounds of a hit; any of them is heard.</summary>
    public IReadOnlyList<SoundClip> impactSounds { get; init; } = [];

    /// <summary>The shortest time between the sounds of two hits, in seconds.</summary>
    public float minSoundDelay { get; init; }

    /// <summary>Other objects that swell with this one.</summary>
    public IReadOnlyList<AdditionalScaleTarget> additionalTargets { get; init; } = [];

    /// <summary>Whether the object is larger than at rest.</summary>
    public bool IsScaled { get; private set; }

    /// <summary>Another object that swells along, from a scale of its own.</summary>
    public readonly record struct AdditionalScaleTarget(SceneObject target, Vector2 baseScale);

    /// <summary>Lets the object swell a little, and a sound be heard.</summary>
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

    /// <summary>Gives the object its scale at rest at once.</summary>
    public void ResetScale()
    {
        ApplyScale(baseScale);
        (lastHit, lastSound, hitThisFrame) = (0, 0, false);
    }

    protected override void Disabled() => ResetScale();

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
