namespace TovraSDK;

/// <summary>The developers' panel; players never see it.</summary>
public sealed class DebuggerHandler : Component
{
    public required SceneObject devSettingsContainer { get; init; }
    public required SceneObject mediationDebuggerContainer { get; init; }
    public required SceneObject adQualityDebuggerContainer { get; init; }
    public required SceneObject levelChangerContainer { get; init; }
    public required SceneObject signOutButtonContainer { get; init; }

    /// <summary>Shows the level after a change.</summary>
    public required Label levelDisplayLabel { get; init; }

    public static bool IsMediationDebuggerAvailable => IsForDevelopers;
    public static bool IsAdQualityDebuggerAvailable => IsForDevelopers;
    public static bool IsLevelChangerAvailable => GameConfig.HasLevels && IsForDevelopers;
    public static bool IsSignOutButtonAvailable => IsForDevelopers;

    public static bool ShouldShowDebuggerContainer =>
        IsMediationDebuggerAvailable || IsAdQualityDebuggerAvailable || IsLevelChangerAvailable || IsSignOutButtonAvailable;

    static bool IsForDevelopers => App.IsDebugBuild || EnvironmentHelper.IsStaging;

    /// <summary>Shows how the service stands that brings the ads.</summary>
    public void OpenMediationDebugger()
    {
        if (!IsMediationDebuggerAvailable) Alert.Tell("Error", "The mediation debugger isn't available in this build.");
        else if (!AdMediator.IsReady) Alert.Tell("Error", "Ad Mediator hasn't initialized");
        else AdMediation.ShowDebugger();
    }

    /// <summary>Shows how the service stands that looks at the ads.</summary>
    public void OpenAdQualityDebugger()
    {
        if (!IsAdQualityDebuggerAvailable) Alert.Tell("Error", "The ad quality debugger isn't available in this build.");
        else if (AdQualityMediator.State != AdQualityMediator.InitializationState.Initialized) Alert.Tell("Error", "The ad quality service isn't initialized.");
        else AdQuality.ShowDashboard();
    }

    /// <summary>Moves the player some levels on, or back.</summary>
    public void ChangeLevel(int levelDelta)
    {
        if (!IsLevelChangerAvailable)
        {
            Log.Error("Level changer is not available in this build configuration.");
            return;
        }
        DisplayLevelManager.currentLevel += levelDelta;
        levelDisplayLabel.Text = $"Level: {DisplayLevelManager.currentLevel}";
    }

    protected override void Enabled()
    {
        mediationDebuggerContainer.Active = IsMediationDebuggerAvailable;
        adQualityDebuggerContainer.Active = IsAdQualityDebuggerAvailable;
        levelChangerContainer.Active = IsLevelChangerAvailable;
        signOutButtonContainer.Active = IsSignOutButtonAvailable;
        devSettingsContainer.Active = ShouldShowDebuggerContainer;
    }
}
