namespace TovraSDK;

/// <summary>
/// Shows some objects while a condition holds and others while it doesn't. The condition is looked at again at each of the chosen
/// events, also while the component is switched off.
/// </summary>
public sealed class ConditionallyActive : Component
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
        if (met || deactivateConditionMetTargetsIfConditionNotMet) conditionMetTargets.SetActive(met);
        if (!met || deactivateConditionNotMetTargetsIfConditionMet) conditionNotMetTargets.SetActive(!met);
        (met ? onConditionMet : onConditionNotMet).Raise();
    }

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

    protected override void Enabled() => RecheckAt(ConditionCheck.OnEnabled);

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

    // The conditions that scenes put together.

    /// <summary>Something that holds or doesn't.</summary>
    public interface ICondition
    {
        /// <summary>Whether the condition holds now.</summary>
        bool IsMet();
    }

    /// <summary>Several conditions in one, which holds when there are none.</summary>
    public abstract class Composite : ICondition
    {
        public IReadOnlyList<ICondition> Conditions { get; init; } = [];

        public abstract bool IsMet();
    }

    /// <summary>Holds when all of its conditions do.</summary>
    public sealed class LogicalAndOperator : Composite
    {
        public override bool IsMet() => Conditions.All(condition => condition.IsMet());
    }

    /// <summary>Holds when any of its conditions does.</summary>
    public sealed class LogicalOrOperator : Composite
    {
        public override bool IsMet() => Conditions.Count == 0 || Conditions.Any(condition => condition.IsMet());
    }

    /// <summary>Asks what kind of account the player has.</summary>
    public sealed class AccountTypeCondition : ICondition
    {
        public bool isLimitedAccount { get; init; }
        public bool isFullAccount { get; init; }
        public bool requireAuthenticated { get; init; } = true;

        public bool IsMet() => (!requireAuthenticated || Auth.User.IsAuthenticated) && (Auth.User.IsLimitedAccount ? isLimitedAccount : isFullAccount);
    }

    /// <summary>Asks for whom this build is.</summary>
    public sealed class EnvironmentCondition : ICondition
    {
        public bool isStaging { get; init; }
        public bool isProduction { get; init; }
        public bool isDebugBuild { get; init; }

        public bool IsMet() => (isStaging && EnvironmentHelper.IsStaging) || (isProduction && EnvironmentHelper.IsProduction) || (isDebugBuild && App.IsDebugBuild);
    }

    /// <summary>Asks for which platform the app counts as made.</summary>
    public sealed class PlatformCondition : ICondition
    {
        public bool isAndroid { get; init; }
        public bool isIos { get; init; }

        public bool IsMet() => (isAndroid && EnvironmentHelper.IsAndroid) || (isIos && EnvironmentHelper.IsIos);
    }

    /// <summary>Asks whether the player has shaken the device, an odd number of times.</summary>
    public sealed class ShakeCondition : ICondition
    {
        public bool invertToggle { get; init; }
        public bool alwaysOnInEditor { get; init; }

        public bool IsMet() => (alwaysOnInEditor && AppUtil.IsInEditor) || GyroShake.ToggleState != invertToggle;
    }

    /// <summary>Asks whether the player has enough points.</summary>
    public sealed class MinimumPointCondition : ICondition
    {
        public int pointsRequired { get; init; }

        /// <summary>Whether the condition holds before the player's points are known.</summary>
        public bool metIfNoUrc { get; init; }

        public bool IsMet() => UserDataManager.Instance.UserRewardConfig is { } known ? known.TovraPoints >= pointsRequired : metIfNoUrc;
    }

    /// <summary>Asks whether a device test lab drives this run.</summary>
    public sealed class TestLoopCondition : ICondition
    {
        public bool requiresTestLoop { get; init; }
        public bool requiresNotTestLoop { get; init; }

        public bool IsMet() => TestLoops.IsTestScenario ? requiresTestLoop : requiresNotTestLoop;
    }

    /// <summary>Asks which scenes are loaded, or which is the active one.</summary>
    public sealed class SceneCheckerCondition : ICondition
    {
        public bool sceneMustBeActive { get; init; }
        public bool inBootScene { get; init; }
        public bool inGameScene { get; init; }
        public bool inSplashScene { get; init; }
        public bool inLoadingScene { get; init; }
        public bool inDashboardScene { get; init; }

        public bool IsMet() => sceneMustBeActive
            ? (inGameScene && SceneChecker.IsGameSceneActive) || (inDashboardScene && SceneChecker.IsDashboardActive)
                || (inSplashScene && SceneChecker.IsSplashActive) || (inLoadingScene && SceneChecker.IsLoadingActive) || (inBootScene && SceneChecker.IsBootActive)
            : (inGameScene && SceneChecker.IsInGameScene) || (inDashboardScene && SceneChecker.IsInDashboard)
                || (inSplashScene && SceneChecker.IsSplash) || (inLoadingScene && SceneChecker.IsLoading) || (inBootScene && SceneChecker.IsBoot);
    }
}
