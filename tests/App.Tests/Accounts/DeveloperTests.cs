namespace Pelmora.Tests;

public class DeveloperTests
{
    [Fact]
    public void Players_see_no_tools_for_developers()
    {
        using var run = new AccountRun(isGuest: true);
        Engine.App.IsDebugBuild = false;
        run.Open();
        run.Choose("Account details");
        Assert.Null(Scenes.Find<DebuggerHandler>());
    }

    [Fact]
    public void Developers_are_told_why_a_tool_is_not_there_yet()
    {
        using var run = new AccountRun(isGuest: true);
        Engine.App.IsDebugBuild = true;
        run.Open();
        run.Choose("Account details");
        run.Choose("Ad quality");
        run.Answer("Error", "Okay");

        var tools = Scenes.Find<DebuggerHandler>()!;
        Assert.False(tools.levelChangerContainer.Active);
        tools.ChangeLevel(1);
        Assert.Equal(1, DisplayLevelManager.currentLevel);
    }
}
