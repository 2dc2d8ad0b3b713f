namespace Pelmora.Accounts;

/// <summary>Where a guest becomes an account, or a known player comes back.</summary>
static class SignInScreen
{
    /// <param name="wall">What is behind the dashboard.</param>
    public static SceneObject Build(Wall wall)
    {
        AuthHandler handler = null!;
        var panel = SignInPanel.Build(signedIn: new(() => handler.ToDashboard()));
        handler = panel.Get<AuthHandler>()!;
        return new("Sign-in")
        {
            Area = Area.Fill(),
            Components = [new UIView { ShownBy = "auth", StartsHidden = true, Shown = new(() => SignInPanel.Open(handler)) }, new Wall.Next(wall)],
            Children = [panel],
        };
    }
}
