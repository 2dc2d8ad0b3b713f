using static TovraSDK.UIController;

namespace Sdk.Tests;

public class ViewTests
{
    [Fact]
    public void MessagesLeadFromViewToView()
    {
        using var app = new Headless();
        var ui = Dashboard();
        Assert.Null(ui.GetCurrentView());
        Assert.True(ui.IsViewingDashboard());

        ui.ChangeHideAnimation(View.Dashboard, HideAnimation.ToLeft);
        ui.ChangeShowAnimation(View.Auth, ShowAnimation.FromRight);
        ui.ToAuth();

        Assert.Equal((VisibilityState.Hiding, VisibilityState.Showing), (ui.Dashboard.State, ui.Auth!.State));
        app.Run(0.1);
        Area going = ui.Dashboard.Object.Area!, coming = ui.Auth.Object.Area!;
        Assert.True(going.Position.X < 0);
        Assert.Equal(going.Size.X, coming.Position.X - going.Position.X, 0.1f); // No gap between them, and neither covers the other.
        app.Run(0.3);
        Assert.Equal((VisibilityState.NotVisible, VisibilityState.Visible), (ui.Dashboard.State, ui.Auth.State));
        Assert.False(ui.Dashboard.Object.Active);
        Assert.Same(ui.Auth, ui.GetCurrentView());
        ui.ChangeShowAnimation(View.Dashboard, ShowAnimation.FromLeft);
        ui.ToDashboard();
        app.Step();
        Assert.False(ui.IsViewingDashboard());
        app.Run(0.4);
        Assert.True(ui.IsViewingDashboard());
    }

    [Fact]
    public void AViewWithoutASideStaysUntilAnotherHasComeOverIt()
    {
        using var app = new Headless();
        var ui = Dashboard();
        ui.ToSettings();
        app.Run(0.4);
        ui.ChangeShowAnimation(View.Auth, ShowAnimation.FromRight);
        ui.ChangeHideAnimation(View.Account, HideAnimation.None);
        ui.ToAuth();
        app.Run(0.2);
        Assert.Equal((true, default), (ui.Account!.Object.Active, ui.Account.Object.Area!.Position));
        app.Run(0.2);
        Assert.False(ui.Account.Object.Active);
    }

    [Fact]
    public void AViewOnItsWayOutTakesNoPressesAndNoKeys()
    {
        using var app = new Headless();
        var ui = Dashboard();
        var presses = 0;
        var button = ui.Dashboard.Object.Add(new SceneObject("Button") { Area = Area.Center(800, 1500), Components = [new Image(), new Button { TakesEnter = true, Clicked = new(() => presses++) }] });
        app.Step();
        Press();
        Assert.Equal(2, presses);

        ui.ToAuth();
        Assert.Null(Focus.Current); // Nobody goes on typing there.
        app.Step();
        Press();
        Assert.Equal((2, VisibilityState.Hiding), (presses, ui.Dashboard.State));

        ui.ToDashboard(); // It turns round.
        app.Step();
        Press();
        Assert.Equal(4, presses);

        void Press()
        {
            app.ClickOn(button);
            app.Tap(Key.Enter);
        }
    }

    [Fact]
    public void TheBackgroundMovesLikeTheDashboard()
    {
        using var app = new Headless();
        var ui = Dashboard();
        ui.ChangeShowAnimation(View.Dashboard, ShowAnimation.FromTop);
        ui.ChangeHideAnimation(View.Account, HideAnimation.ToBottom);
        Assert.Equal((new Vector2(0, 1), null), (ui.Background.ShowBehavior.Side, ui.Background.HideBehavior.Side));
    }

    [Fact]
    public void AFlowOpensAViewAndGoesOnWhenThePlayerHasLeftIt()
    {
        using var app = new Headless();
        var ui = Dashboard();
        List<string> sent = [];
        GameEventMessage.Sent += sent.Add;

        var seen = ui.WaitForViewStateAsync(View.Auth, shouldOpen: true, default);
        var left = ui.WaitForViewStateAsync(View.Auth, shouldOpen: true, default, VisibilityState.Hiding, VisibilityState.NotVisible);
        var never = ui.WaitForViewStateAsync(View.Account, shouldOpen: false, default);
        using var stop = new CancellationTokenSource();
        var stopped = ui.WaitForViewStateAsync(View.CashOut, shouldOpen: false, stop.Token);
        app.Run(0.4);

        Assert.Equal(["auth"], sent);
        Assert.Same(ui.Auth, app.End(seen));
        Assert.False(left.IsCompleted);
        ui.Auth!.Hide();
        stop.Cancel();
        app.Step(3);
        Assert.Equal((true, true, false), (left.IsCompletedSuccessfully, stopped.IsCanceled, never.IsCompleted));
        ui.Object.Destroy();
        app.Step(3);
        Assert.True(never.IsCanceled);
    }

    [Fact]
    public void WhatCannotBeOpenedFails()
    {
        using var app = new Headless();
        var ui = Dashboard();
        Assert.IsType<NotImplementedException>(ui.WaitForViewStateAsync(View.Verification, shouldOpen: true, default).Exception!.InnerException);
        Assert.IsType<ArgumentOutOfRangeException>(ui.WaitForViewStateAsync((View)9, shouldOpen: true, default).Exception!.InnerException);
        Assert.Contains(app.Said(LogLevel.Error), line => line.Contains("UIController: The following view is not valid: 9"));
    }

    static UIController Dashboard()
    {
        UIView dashboard = new() { ShownBy = "dashboard" }, background = new() { ShownBy = "dashboard" };
        UIView account = Hidden("account"), auth = Hidden("auth"), verification = Hidden(null), cashOut = Hidden("cashout");
        var ui = new UIController { Dashboard = dashboard, Background = background, Account = account, Auth = auth, Verification = verification, CashOut = cashOut };
        Scenes.Active.Add(new("Views")
        {
            Components = [new Canvas(), new ViewGroup()],
            Children = [.. new[] { background, dashboard, account, auth, verification, cashOut }.Select(view => new SceneObject("View") { Area = Area.Fill(), Components = [view] })],
        });
        Scenes.Active.Add(new("Controller") { Components = [ui] });
        return ui;

        static UIView Hidden(string? shownBy) => new() { ShownBy = shownBy, StartsHidden = true };
    }
}
