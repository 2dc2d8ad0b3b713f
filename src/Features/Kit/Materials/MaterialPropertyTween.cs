namespace TovraSDK;

/// <summary>Leads a value of a material to another, once or again and again, while it is switched on.</summary>
public abstract class MaterialPropertyTween<TTarget, TProperty> : MaterialEffect<TTarget> where TTarget : Component where TProperty : struct
{
    Material? moved;
    Timeline? sequence;
    Routine? delayedStart;
    TProperty initialValue;

    /// <summary>The name of the value in the material's program.</summary>
    public string propertyName { get; init; } = "";

    /// <summary>A note for whoever reads the scene.</summary>
    public string description { get; init; } = "";

    /// <summary>Whether the value begins at <see cref="fromValue"/>, and not where it stands.</summary>
    public bool setFromValue { get; init; }
    public TProperty fromValue { get; init; }
    public TProperty toValue { get; init; }

    /// <summary>The wait before the effect first moves, in seconds.</summary>
    public float initialDelay { get; init; }

    /// <summary>The pause after each round, in seconds.</summary>
    public float endDelay { get; init; }

    /// <summary>How long the value takes, in seconds.</summary>
    public float effectDuration { get; init; } = 1;
    public Func<float, float> easeType { get; init; } = Ease.Linear;

    /// <summary>Whether the effect goes on while the game is paused.</summary>
    public bool timeIndependent { get; init; }

    /// <summary>How many rounds there are; -1 for no end. 0 is one round, too, but the only one of which <see cref="onEffectEnded"/> tells.</summary>
    public int loopCount { get; init; } = -1;

    /// <summary>Whether the value is put back when the effect is switched off.</summary>
    public bool restoreInitialValueWhenTurnedOff { get; init; } = true;

    /// <summary>Raised when the effect is switched on for the first time.</summary>
    public Signal onEffectStarted { get; init; } = new();

    /// <summary>Raised when the value begins to move after the <see cref="initialDelay"/>, or again.</summary>
    public Signal onEffectStartedAfterInitialDelay { get; init; } = new();

    /// <summary>Raised at the end if <see cref="loopCount"/> is 0.</summary>
    public Signal onEffectEnded { get; init; } = new();

    /// <summary>Raised at the end of each round unless <see cref="loopCount"/> is 0.</summary>
    public Signal onEffectAboutToLoop { get; init; } = new();

    /// <summary>Switches the effect on.</summary>
    public void Play() => Active = true;

    /// <summary>The way of the value to its end.</summary>
    protected abstract Timeline CreateTween(Material material, TProperty finalValue, float duration);

    /// <summary>Reads the value.</summary>
    protected abstract TProperty MaterialPropertyGetter(Material material);

    /// <summary>Writes the value.</summary>
    protected abstract void MaterialPropertySetter(Material material, TProperty value);

    protected override void Created()
    {
        if (propertyName != "") return;
        Log.Error("SimplePropertyEase: propertyName is not set", this);
        Active = false;
    }

    protected override void Destroyed()
    {
        sequence?.Kill();
        base.Destroyed();
    }

    protected override void TurnEffectOn()
    {
        var (material, isFirst) = (RenderMaterial!, moved != RenderMaterial);
        if (isFirst) (moved, initialValue, sequence) = (material, MaterialPropertyGetter(material), Build(material));
        else sequence!.Rewind();
        MaterialPropertySetter(material, setFromValue ? fromValue : initialValue);

        delayedStart?.Stop();
        if (initialDelay > 0) delayedStart = Run(StartLater());
        else sequence!.Play();
        if (isFirst) onEffectStarted.Raise();
        else if (initialDelay <= 0) onEffectStartedAfterInitialDelay.Raise();
    }

    protected override void TurnEffectOff()
    {
        if (RenderMaterial is not { } material)
        {
            sequence?.Kill();
            return;
        }
        var current = MaterialPropertyGetter(material);
        sequence?.Rewind();
        MaterialPropertySetter(material, restoreInitialValueWhenTurnedOff ? initialValue : current);
    }

    Timeline Build(Material material)
    {
        var round = CreateTween(material, toValue, effectDuration).Wait(endDelay).Then((loopCount == 0 ? onEffectEnded : onEffectAboutToLoop).Raise);
        if (loopCount != 0) round.Repeat(loopCount < 0 ? Timeline.Endless : loopCount);
        return round.OwnedBy(Movements).InRealTime(timeIndependent);
    }

    IEnumerator<Wait> StartLater()
    {
        yield return timeIndependent ? Wait.RealSeconds(initialDelay) : Wait.Seconds(initialDelay);
        if (sequence is null or { IsPlaying: true }) yield break;
        sequence.Play();
        onEffectStartedAfterInitialDelay.Raise();
    }
}
