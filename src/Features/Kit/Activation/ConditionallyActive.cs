namespace TovraSDK;

/// <summary>
/// Shows some objects while a condition holds and others while it doesn't. The condition is looked at again at each of the chosen
/// events, also while the component is switched off.
/// </summary>
public sealed partial class ConditionallyActive : Component
{
    /// <summary>The events at which the condition is looked at again.</summary>
    [Flags]
    public enum ConditionCheck
    {
        None = 0, OnEnabled = 1, OnSceneLoaded = 2, OnSceneUnloaded = 4, OnUserIdentityChange = 8, OnShakeToggleChanged = 16,
        OnUserRewardConfigUpdated = 32, OnActiveSceneChanged = 128, OnRemoteConfigReady = 512, All = -1,
    }

    /// <summary>The condition that decides which objects are shown; none counts as one that doesn't hold.</summary>
    public ICondition? condition { get; init; }

    /// <inheritdoc cref="ConditionCheck"/>
    public ConditionCheck recheckConditions { get; init; } = ConditionCheck.All;

    /// <summary>Whether <see cref="conditionMetTargets"/> are hidden while the condition doesn't hold.</summary>
    public bool deactivateConditionMetTargetsIfConditionNotMet { get; init; } = true;

    /// <summary>Whether <see cref="conditionNotMetTargets"/> are hidden while the condition holds.</summary>
    public bool deactivateConditionNotMetTargetsIfConditionMet { get; init; } = true;

    /// <summary>The objects that are shown while the condition holds.</summary>
    public IReadOnlyList<SceneObject?> conditionMetTargets { get; init; } = [];

    /// <summary>The objects that are shown while the condition doesn't hold.</summary>
    public IReadOnlyList<SceneObject?> conditionNotMetTargets { get; init; } = [];

    /// <summary>Raised each time the condition is looked at and holds.</summary>
    public Signal onConditionMet { get; init; } = new();

    /// <summary>Raised each time the condition is looked at and doesn't hold.</summary>
    public Signal onConditionNotMet { get; init; } = new();

    /// <summary>Whether the condition holds now.</summary>
    public bool IsConditionMet() => condition?.IsMet() ?? false;

    /// <summary>Looks at the condition again, and shows and hides the objects as it asks.</summary>
    public void RecheckConditions()
    {
        var met = IsConditionMet();
        if (met || deactivateConditionMetTargetsIfConditionNotMet) Show(conditionMetTargets, met);
        if (!met || deactivateConditionNotMetTargetsIfConditionMet) Show(conditionNotMetTargets, !met);
        (met ? onConditionMet : onConditionNotMet).Raise();
    }

    /// <inheritdoc/>
    protected override void Created()
    {
        if (condition is null) Log.Error("no condition set!", this);
        if (conditionMetTargets.Count + conditionNotMetTargets.Count == 0 && !onConditionMet.HasAuthored && !onConditionNotMet.HasAuthored)
            Log.Error("no targets or listeners set!", this);
        Scenes.Loaded += OnSceneLoaded;
        Scenes.ActiveChanged += OnActiveSceneChanged;
        Scenes.Unloaded += OnSceneUnloaded;
        Auth.IdentityChanged += OnUserIdentityChange;
        GyroShake.StateChanged += OnShakeToggleChanged;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        RemoteConfig.OnBecameReady += OnRemoteConfigReady;
    }

    /// <inheritdoc/>
    protected override void Enabled() => RecheckAt(ConditionCheck.OnEnabled);

    /// <inheritdoc/>
    protected override void Destroyed()
    {
        Scenes.Loaded -= OnSceneLoaded;
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        Scenes.Unloaded -= OnSceneUnloaded;
        Auth.IdentityChanged -= OnUserIdentityChange;
        GyroShake.StateChanged -= OnShakeToggleChanged;
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        RemoteConfig.OnBecameReady -= OnRemoteConfigReady;
    }

    static void Show(IReadOnlyList<SceneObject?> targets, bool active)
    {
        foreach (var target in targets) target.Alive()?.Active = active;
    }

    void RecheckAt(ConditionCheck happened)
    {
        if (recheckConditions.HasFlag(happened)) RecheckConditions();
    }

    void OnSceneLoaded(Scene scene, SceneMode mode) => RecheckAt(ConditionCheck.OnSceneLoaded);
    void OnSceneUnloaded(Scene scene) => RecheckAt(ConditionCheck.OnSceneUnloaded);
    void OnActiveSceneChanged(Scene? before, Scene scene) => RecheckAt(ConditionCheck.OnActiveSceneChanged);
    void OnUserIdentityChange(Auth.IProxyUser user) => RecheckAt(ConditionCheck.OnUserIdentityChange);
    void OnShakeToggleChanged(bool isOn) => RecheckAt(ConditionCheck.OnShakeToggleChanged);
    void OnUserRewardConfigUpdated(UserRewardConfig? config) => RecheckAt(ConditionCheck.OnUserRewardConfigUpdated);
    void OnRemoteConfigReady(RemoteConfig config) => RecheckAt(ConditionCheck.OnRemoteConfigReady);
}
