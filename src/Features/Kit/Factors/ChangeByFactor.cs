namespace TovraSDK;

/// <summary>Makes a change visible by a number from 0 to 1.</summary>
public abstract class ChangeByFactor : Component
{
    /// <summary>Whether factors below <see cref="minThresholdValue"/> count as 0.</summary>
    public bool useMinThreshold { get; init; }
    public float minThresholdValue { get; init; }

    /// <summary>Whether factors above <see cref="maxThresholdValue"/> count as 1.</summary>
    public bool useMaxThreshold { get; init; }
    public float maxThresholdValue { get; init; }

    /// <summary>Leads the factor to the one that counts; none leaves it as it is.</summary>
    public Func<float, float>? curve { get; init; }

    /// <summary>The factor that counts; -1 until one is set.</summary>
    public float NormalizedFactor { get; private set; } = -1;

    /// <summary>Takes another factor.</summary>
    public void SetFactor(float normalizedFactor)
    {
        var factor = Math.Clamp(normalizedFactor, 0, 1);
        if (useMinThreshold && factor < minThresholdValue) factor = 0;
        if (useMaxThreshold && factor > maxThresholdValue) factor = 1;
        if (curve is not null) factor = Math.Clamp(curve(factor), 0, 1);
        ApplyFactor(NormalizedFactor = factor);
    }

    /// <summary>Makes the change visible.</summary>
    protected abstract void ApplyFactor(float normalizedFactor);
}
