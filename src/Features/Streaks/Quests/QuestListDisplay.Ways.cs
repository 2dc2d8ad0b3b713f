using static TovraSDK.IndividualQuestConfig;

namespace TovraSDK;

// The ways to what the quests ask for.
public sealed partial class QuestListDisplay
{
    const string kNO_MORE_PARTY_POWER = "You're out of Party Power. Come back when it’s refilled, explore other Tovra games in the meantime!";

    static Command CreateCommandForQuest(IndividualQuestConfig quest, ICommand closeStreakWindow) => quest.Type switch
    {
        QuestType.PlayAnyGame => new(() => EnterGame(QuestType.PlayAnyGame, closeStreakWindow)),
        QuestType.LaunchGame => new(() => Launch(quest.TypeSpecificParameters, closeStreakWindow)),
        QuestType.LaunchUrl => new(() => Open(quest.TypeSpecificParameters.Url)),
        _ => throw new ArgumentOutOfRangeException(nameof(quest), quest.Type, "No way leads to this quest."),
    };

    static void Launch(QuestParameters target, ICommand closeStreakWindow)
    {
        if (target.BundleId == Device.BundleId)
        {
            log.Log($"Quest: launch game {target.BundleId} (which is us)");
            EnterGame(QuestType.PlayingTargetedGame, closeStreakWindow);
            return;
        }
        log.Log($"Quest: launch game {target.BundleId}");
        Count(QuestType.LaunchGame);
        AppRedirect.OpenAppOrStoreLink(target.BundleId!, target.LandingUrl, isCrossPromote: false);
    }

    static void Open(string? url)
    {
        log.Log($"Quest: open url {url?.WithMaskedCode}");
        Count(QuestType.LaunchUrl);
        Pelmora.Engine.Links.Open(url ?? "");
    }

    static void EnterGame(QuestType type, ICommand closeStreakWindow)
    {
        if (DashboardManager.Instance is not { } dashboard)
        {
            Log.Warning("User wants to enter game, but not in dashboard. Hide window instead");
            closeStreakWindow.Execute();
        }
        else if (UserDataManager.Instance.UserRewardConfig is { PartyPower: < 1 })
            new Alert("Error", kNO_MORE_PARTY_POWER, cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();
        else
        {
            Count(type);
            dashboard.OnPlayButtonPressed();
        }
    }

    static void Count(QuestType type) => ULog.LogEvent("launched_quest", "quest_type", type.ToString());
}
