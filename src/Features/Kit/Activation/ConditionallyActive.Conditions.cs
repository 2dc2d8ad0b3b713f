namespace TovraSDK;

// The conditions that scenes put together.
public sealed partial class ConditionallyActive
{
    /// <summary>Something that holds or doesn't.</summary>
    public interface ICondition
    {
        /// <summary>Whether it holds now.</summary>
        bool IsMet();
    }

    /// <summary>Several conditions in one; none at all holds.</summary>
    public abstract class Composite : ICondition
    {
        public IReadOnlyList<ICondition> Conditions { get; init; } = [];

        /// <inheritdoc/>
        public abstract bool IsMet();
    }

    /// <summary>All of them hold.</summary>
    public sealed class LogicalAndOperator : Composite
    {
        /// <inheritdoc/>
        public override bool IsMet() => Conditions.All(condition => condition.IsMet());
    }

    /// <summary>Any of them holds.</summary>
    public sealed class LogicalOrOperator : Composite
    {
        /// <inheritdoc/>
        public override bool IsMet() => Conditions.Count == 0 || Conditions.Any(condition => condition.IsMet());
    }

    /// <summary>What kind of account the player has.</summary>
    public sealed class AccountTypeCondition : ICondition
    {
        public bool isLimitedAccount { get; init; }
        public bool isFullAccount { get; init; }
        public bool requireAuthenticated { get; init; } = true;

        /// <inheritdoc/>
        public bool IsMet() => (!requireAuthenticated || Auth.User.IsAuthenticated) && (Auth.User.IsLimitedAccount ? isLimitedAccount : isFullAccount);
    }

    /// <summary>For whom this build is.</summary>
    public sealed class EnvironmentCondition : ICondition
    {
        public bool isStaging { get; init; }
        public bool isProduction { get; init; }
        public bool isDebugBuild { get; init; }

        /// <inheritdoc/>
        public bool IsMet() => (isStaging && EnvironmentHelper.IsStaging) || (isProduction && EnvironmentHelper.IsProduction) || (isDebugBuild && App.IsDebugBuild);
    }

    /// <summary>What the app counts as an app for.</summary>
    public sealed class PlatformCondition : ICondition
    {
        public bool isAndroid { get; init; }
        public bool isIos { get; init; }

        /// <inheritdoc/>
        public bool IsMet() => (isAndroid && EnvironmentHelper.IsAndroid) || (isIos && EnvironmentHelper.IsIos);
    }

    /// <summary>How many points the player has.</summary>
    public sealed class MinimumPointCondition : ICondition
    {
        public int pointsRequired { get; init; }

        /// <summary>Whether it holds before that is known.</summary>
        public bool metIfNoUrc { get; init; }

        /// <inheritdoc/>
        public bool IsMet() => UserDataManager.Instance.UserRewardConfig is { } known ? known.TovraPoints >= pointsRequired : metIfNoUrc;
    }

    /// <summary>Whether a device test lab drives this run.</summary>
    public sealed class TestLoopCondition : ICondition
    {
        public bool requiresTestLoop { get; init; }
        public bool requiresNotTestLoop { get; init; }

        /// <inheritdoc/>
        public bool IsMet() => TestLoops.IsTestScenario ? requiresTestLoop : requiresNotTestLoop;
    }

    /// <summary>Which scenes are loaded, or which is the active one.</summary>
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
