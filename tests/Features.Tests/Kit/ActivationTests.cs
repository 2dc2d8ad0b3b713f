using static TovraSDK.ConditionallyActive;

namespace Features.Tests;

public class ActivationTests
{
    [Theory]
    [InlineData(true, true, true, false, "met")]
    [InlineData(true, false, true, true, "met")]
    [InlineData(false, true, false, true, "not met")]
    [InlineData(false, false, true, true, "not met")]
    public void TargetsFollowTheCondition(bool met, bool hidesOthers, bool showsFirst, bool showsSecond, string told)
    {
        using var app = new Headless();
        var (first, second, heard) = (new SceneObject(), new SceneObject(), "");
        var condition = new ConditionallyActiveScriptCondition { Toggled = met };
        Scenes.Active.Add(new("Shown")
        {
            Components =
            [
                condition,
                new ConditionallyActive
                {
                    condition = condition, conditionMetTargets = [first, null], conditionNotMetTargets = [second],
                    deactivateConditionMetTargetsIfConditionNotMet = hidesOthers, deactivateConditionNotMetTargetsIfConditionMet = hidesOthers,
                    onConditionMet = new(() => heard += "met"), onConditionNotMet = new(() => heard += "not met"),
                },
            ],
        });
        Assert.Equal((showsFirst, showsSecond, told), (first.Active, second.Active, heard));
    }

    [Fact]
    public void ItLooksAgainAtTheChosenEventsOnly()
    {
        using var app = new Headless();
        var looks = 0;
        var condition = new ConditionallyActiveScriptCondition();
        ConditionallyActive user = new()
        {
            condition = condition, recheckConditions = ConditionCheck.OnSceneLoaded | ConditionCheck.OnUserIdentityChange,
            onConditionMet = new(() => looks++), onConditionNotMet = new(() => looks++),
        };
        var thing = new SceneObject("Shown") { Components = [condition, user] };
        Scenes.Add(new("next", () => []));
        Scenes.Active.Add(thing);
        thing.Keep();
        Assert.Equal(0, looks);

        user.Active = false;
        app.Load("next");
        Assert.Equal(1, looks);
        condition.toUpdateOnToggleChanged = [user, null];
        condition.SetToggled(true);
        Assert.Equal(1, looks);
        condition.Toggle();
        Assert.Equal(2, looks);
        thing.DestroyNow();
        app.Load("next");
        Assert.Equal(2, looks);
    }

    [Fact]
    public void ConditionsKnowTheApp()
    {
        using var app = new Headless();
        Scenes.Add(new("game1", () => []));
        Scenes.Add(new("dashboard", () => []));
        app.Load("game1");
        Scenes.Load("dashboard", SceneMode.Added);
        app.Step();
        ConditionallyActiveScriptCondition yes = new(), no = new() { Toggled = false };
        (ICondition Condition, bool Met)[] cases =
        [
            (new LogicalAndOperator(), true), (new LogicalAndOperator { Conditions = [yes, no] }, false), (new LogicalAndOperator { Conditions = [yes, yes] }, true),
            (new LogicalOrOperator(), true), (new LogicalOrOperator { Conditions = [no, yes] }, true), (new LogicalOrOperator { Conditions = [no] }, false),
            (new AccountTypeCondition { isLimitedAccount = true }, true), (new AccountTypeCondition { isFullAccount = true }, false), (new AccountTypeCondition(), false),
            (new EnvironmentCondition { isProduction = true }, true), (new EnvironmentCondition { isStaging = true }, false),
            (new PlatformCondition { isAndroid = true }, true), (new PlatformCondition { isIos = true }, false),
            (new MinimumPointCondition { metIfNoUrc = true }, true), (new MinimumPointCondition(), false),
            (new TestLoopCondition { requiresNotTestLoop = true }, true), (new TestLoopCondition { requiresTestLoop = true }, false), (new TestLoopCondition(), false),
            (new SceneCheckerCondition { inDashboardScene = true }, true), (new SceneCheckerCondition { inDashboardScene = true, sceneMustBeActive = true }, false),
            (new SceneCheckerCondition { inGameScene = true, sceneMustBeActive = true }, true), (new SceneCheckerCondition { inLoadingScene = true }, false),
        ];
        for (var i = 0; i < cases.Length; i++) Assert.Equal((i, cases[i].Met), (i, cases[i].Condition.IsMet()));
    }

    [Fact]
    public void WhatCanNeverShowAnythingIsAnError()
    {
        using var app = new Headless();
        Scenes.Active.Add(new("Shown") { Components = [new ConditionallyActive()] });
        Assert.Equal(["no condition set!", "no targets or listeners set!"], app.Said(LogLevel.Error));
    }
}
