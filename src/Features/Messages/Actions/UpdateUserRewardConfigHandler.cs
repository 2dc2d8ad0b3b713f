using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"updateUserRewardConfig": a page knows that the player's rewards or messages have changed.</summary>
public sealed class UpdateUserRewardConfigHandler : NotificationCenterBaseHandler
{
    static readonly ICustomLogger log = ULogPrefixer.Get<UpdateUserRewardConfigHandler>();

    public override string ActionName => "updateUserRewardConfig";

    public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args) => Update();

    public override Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args) => Update();

    static async Task<bool> Update()
    {
        log.LogVerbose("updating user reward config");
        await UserDataManager.Instance.GetUserRewardConfig(); // Logs its failures itself.
        return true;
    }
}
