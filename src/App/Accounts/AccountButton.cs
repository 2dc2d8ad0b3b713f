namespace Pelmora.Accounts;

/// <summary>The way from the dashboard to the account, with the player's avatar.</summary>
static class AccountButton
{
    public static SceneObject Build(out UserAvatarHandler avatar)
    {
        var picture = AvatarTile.Build(Area.Fill(14), out avatar);
        picture.Add(new CanvasGroup { TakesPointer = false });
        return new("Account")
        {
            Area = Area.Center(136, 136),
            Components = [new Image { Box = Looks.QuietButton.Box }, new Button { Clicked = new(() => DashboardManager.Instance!.OnAccountSettingsButtonPressed()) }],
            Children = [picture],
        };
    }
}
