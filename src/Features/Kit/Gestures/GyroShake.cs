namespace TovraSDK;

/// <summary>Turns each shake of the device into a switch, on and off. It has to be placed in a scene, and goes on in all that follow.</summary>
public sealed class GyroShake : Singleton<GyroShake, DefaultFactory<GyroShake>>
{
    Vector3 _lowPassValue;
    float _lowPassFilterFactor, _shakeDetectionThresholdSqr;
    double _lastShakeTime;
    bool toggleState;

    static GyroShake() => App.OnReset(() => StateChanged = delegate { });

    /// <summary>The kinds of build in which the gesture works.</summary>
    [Flags]
    public enum PermittedConditions { Never = 0, InEditor = 1, InDevBuilds = 2, InProdBuilds = 4, InStagingBuilds = 8, Always = 15 }

    /// <summary>Raised with the new state of the switch.</summary>
    public static event Action<bool> StateChanged = delegate { };

    /// <summary>Whether the switch is on.</summary>
    public static bool ToggleState => IsCreated && !IsShuttingDown && Instance.toggleState;

    /// <inheritdoc cref="PermittedConditions"/>
    public PermittedConditions permittedConditions { get; init; } = PermittedConditions.Always;

    /// <summary>Raised with the new state of the switch, before <see cref="StateChanged"/>.</summary>
    public Signal<bool> onShake { get; init; } = new();

    /// <summary>The seconds after a shake in which another one doesn't count.</summary>
    public float minTimeBetweenShakes { get; init; } = 0.5f;

    /// <summary>How strong a shake must be, in units of the earth's gravity.</summary>
    public float shakeDetectionThreshold { get; init; } = 2.5f;

    /// <summary>How often the device measures, in seconds.</summary>
    public float accelerometerUpdateInterval { get; init; } = 1 / 60f;

    /// <summary>How long it takes until a new posture of the device counts as rest.</summary>
    public float lowPassKernelWidthSeconds { get; init; } = 1;

    protected override bool AllowCreationOnDemand => false;

    protected override bool errorIfDestroyedWhilePlaying => !TestLoops.IsTestScenario;

    /// <summary>Turns the switch, as a shake does.</summary>
    public void Shake()
    {
        _lastShakeTime = Time.RealNow;
        toggleState = !toggleState;
        Log.Info($"GyroShake: {toggleState}");
        onShake.Raise(toggleState);
        StateChanged(toggleState);
    }

    /// <summary>The same, for a button.</summary>
    public void Toggle() => Shake();

    protected override void OnObjectCreated()
    {
        if (IsCreated && Instance != this)
        {
            Active = false;
            throw new InvalidOperationException("can only have one instance of GyroShake");
        }
        base.OnObjectCreated();
        if (Device.HasGyroscope || AppUtil.IsInEditor) return;
        Log.Warning("GyroShake: Gyro not supported on this device.", this);
        Active = false;
    }

    protected override void Enabled()
    {
        _lowPassFilterFactor = Math.Clamp(accelerometerUpdateInterval / lowPassKernelWidthSeconds, 0, 1);
        _shakeDetectionThresholdSqr = shakeDetectionThreshold * shakeDetectionThreshold;
        GesturePermission.Check(this, (int)permittedConditions, "GyroShake: never permitted");
    }

    protected override void Step()
    {
        var acceleration = Device.Acceleration;
        _lowPassValue = Vector3.Lerp(_lowPassValue, acceleration, _lowPassFilterFactor);
        if ((acceleration - _lowPassValue).LengthSquared() >= _shakeDetectionThresholdSqr && Time.RealNow - _lastShakeTime > minTimeBetweenShakes) Shake();
    }
}
