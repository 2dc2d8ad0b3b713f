namespace TovraSDK;

// The conditions that scenes put together.
public sealed partial class ConditionallyActive
{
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

        /// <inheritdoc/>
        public abstract bool IsMet();
    }

    /// <summary>Holds when all of its conditions do.</summary>
    public sealed class LogicalAndOperator : Composite
    {
        /// <inheritdoc/>
        public override bool IsMet() => Conditions.All(condition => condition.IsMet());
    }

    /// <summary>Holds when any of its conditions does.</summary>
    public sealed class LogicalOrOperator : Composite
    {
        /// <inheritdoc/>
        public override bool IsMet() => Conditions.Count == 0 || Conditions.Any(condition => condition.IsMet());
    }

    /// <summary>Asks what kind of account the player has.</summary>
    public sealed class AccountTypeCondition : ICondition
    {
        public bool isLimitedAccount { get; init; }
        public bool isFullAccount { get; init; }
        public bool requireAuthenticated { get; init; } = true;

        /// <inheritdoc/>
        public bool IsMet() => (!requireAuthenticated || Auth.User.IsAuthenticated) && (Auth.User.IsLimitedAccount ? isLimitedAccount : isFullAccount);
    }

    /// <summary>Asks for whom this build is.</summary>
    public sealed class EnvironmentCondition : ICondition
    {
        public bool isStaging { get; init; }
        public bool isProduction { get; init; }
        public bool isDebugBuild { get; init; }

        /// <inheritdoc/>
        public bool IsMet() => (isStaging && EnvironmentHelper.IsStaging) || (isProduction && EnvironmentHelper.IsProduction) || (isDebugBuild && App.IsDebugBuild);
    }

    /// <summary>Asks for which platform the app counts as made.</summary>
    public sealed class PlatformCondition : ICondition
    {
        public bool isAndroid { get; init; }
        public bool isIos { get; init; }

        /// <inheritdoc/>
        public bool IsMet() => (isAndroid && EnvironmentHelper.IsAndroid) || (isIos && EnvironmentHelper.IsIos);
    }

    /// <summary>Asks whether the player has shaken the device, an odd number of times.</summary>
    public sealed class ShakeCondition : ICondition
    {
        public bool invertToggle { get; init; }
        public bool alwaysOnInEditor { get; init; }

        /// <inheritdoc/>
        public bool IsMet() => (alwaysOnInEditor && AppUtil.IsInEditor) || GyroShake.ToggleState != invertToggle;
    }

    /// <summary>Asks whether the player has enough points.</summary>
    public sealed class MinimumPointCondition : ICondition
    {
        public int pointsRequired { get; init; }

        /// <summary>Whether the condition holds before the player's points are known.</summary>
        public bool metIfNoUrc { get; init; }

        /// <inheritdoc/>
        public bool IsMet() => UserDataManager.Instance.UserRewardConfig is { } known ? known.TovraPoints >= pointsRequired : metIfNoUrc;
    }

    /// <summary>Asks whether a device test lab drives this run.</summary>
    public sealed class TestLoopCondition : ICondition
    {
        public bool requiresTestLoop { get; init; }
        public bool requiresNotTestLoop { get; init; }

        /// <inheritdoc/>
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

        /// <inheritdoc/>
        public bool IsMet() => sceneMustBeActive
            ? (inGameScene && SceneChecker.IsGameSceneActive) || (inDashboardScene && SceneChecker.IsDashboardActive)
                || (inSplashScene && SceneChecker.IsSplashActive) || (inLoadingScene && SceneChecker.IsLoadingActive) || (inBootScene && SceneChecker.IsBootActive)
            : (inGameScene && SceneChecker.IsInGameScene) || (inDashboardScene && SceneChecker.IsInDashboard)
                || (inSplashScene && SceneChecker.IsSplash) || (inLoadingScene && SceneChecker.IsLoading) || (inBootScene && SceneChecker.IsBoot);
    }
}
