using static TovraSDK.IndividualQuestConfig;

namespace TovraSDK;

/// <summary>The quests of the day: those with the least progress first, those that are claimed last.</summary>
public sealed class QuestListDisplay : Component
{
    const string kNO_MORE_PARTY_POWER = "You're out of Party Power. Come back when it’s refilled, explore other Tovra games in the meantime!";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<QuestListDisplay>();

    readonly List<QuestDisplay> _questDisplays = [];
    IReadOnlyDictionary<string, int> _questSortingOrder = new Dictionary<string, int>();
    QuestConfig? _currentQuestConfig;
    bool _allowedToEnterGame;

    public required Template<QuestDisplay> questTemplate { get; init; }

    /// <summary>Holds the quests.</summary>
    public required SceneObject questContainerContent { get => field.Alive()!; init; }

    /// <summary>Takes the place of the quests while they are being loaded.</summary>
    public SceneObject? questContainerLoading { get; init; }

    /// <summary>Whether the back end is asked for a reward.</summary>
    public bool IsClaiming => _questDisplays.Exists(static quest => quest.IsClaiming);

    /// <summary>Whether quests may lead into the game.</summary>
    public bool AllowedToEnterGame
    {
        set
        {
            _allowedToEnterGame = value;
            foreach (var quest in _questDisplays) quest.AllowedToEnterGame = value;
        }
    }

    public bool LoadingIndicatorsShown
    {
        set
        {
            questContainerLoading?.Active = value;
            questContainerContent?.Active = !value;
        }
    }

    /// <summary>Shows other quests; the same ones stay as they are until their time is over.</summary>
    /// <param name="questConfig">The quests.</param>
    /// <param name="closeStreakWindow">Closes the window, for a quest that leads into the game that lies below.</param>
    /// <param name="isCreatingWindow">Whether the window is just being opened.</param>
    /// <param name="onQuestClaimAttempt">Hears of each press on a quest's button.</param>
    /// <param name="onQuestClaimed">Hears of each claim that has succeeded.</param>
    /// <param name="previousProgressGetter">Knows the progress that the player saw last.</param>
    public async Task SetupAsync(QuestConfig questConfig, ICommand closeStreakWindow, bool isCreatingWindow, QuestDisplay.QuestClaimAttemptEventHandler? onQuestClaimAttempt,
        QuestDisplay.QuestClaimedEventHandler? onQuestClaimed, Func<IndividualQuestConfig, int> previousProgressGetter)
    {
        try
        {
            using var life = this.DestroyedOrExitedCancellationToken(out var token);
            if (_currentQuestConfig is { } shown && shown.NextResetTimeUtc >= App.Clock.GetUtcNow().UtcDateTime && questConfig == shown)
            {
                Log.Info("No changes to quests; skip UI update");
                return;
            }
            LoadingIndicatorsShown = true;
            questContainerContent.DestroyAllChildren();
            _questDisplays.Clear();
            _questSortingOrder = SortingOrder(questConfig);
            var (rows, loads) = (new List<QuestDisplay>(), new List<Task>());
            foreach (var quest in questConfig.OrderBy(PositionOf))
            {
                if (questContainerContent is null) throw new InvalidOperationException("questContainerContent is null");
                var row = questTemplate.Spawn(questContainerContent);
                row.Object.Name = "Quest Display: " + quest.QuestId;
                rows.Add(row);
                loads.Add(row.SetupAsync(quest, onQuestClaimAttempt, onQuestClaimed, CreateCommandForQuest(quest, closeStreakWindow), previousProgressGetter(quest)));
            }
            // A quest that can't be shown doesn't keep the others away.
            await Task.WhenAll(loads).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            if (token.IsCancellationRequested) return;
            foreach (var row in rows) row.AllowedToEnterGame = _allowedToEnterGame;
            _questDisplays.AddRange(rows);
            _currentQuestConfig = questConfig;
        }
        finally
        {
            if (!IsDestroyed) LoadingIndicatorsShown = false;
        }
    }

    /// <summary>Lets rewards be claimed that have come within reach; all else stays as it is.</summary>
    public void Complete(QuestConfig news)
    {
        foreach (var quest in news) _questDisplays.ForEach(shown => shown.Complete(quest));
    }

    /// <summary>Claims all rewards that wait.</summary>
    public void ClaimAll()
    {
        Log.Info("Claiming all quests");
        foreach (var quest in _questDisplays) quest.AttemptClaim();
    }

    static Dictionary<string, int> SortingOrder(QuestConfig quests) => quests
        .OrderBy(quest => quest.Claimed ? 1 : -1).ThenBy(quest => quest.Claimed ? int.MaxValue : quest.Progress).ThenBy(quest => quest.RequiredProgress)
        .Select((quest, place) => (quest.QuestId, place)).ToDictionary(entry => entry.QuestId ?? "", entry => entry.place);

    int PositionOf(IndividualQuestConfig quest)
    {
        if (_questSortingOrder.TryGetValue(quest.QuestId ?? "", out var place)) return place;
        Log.Error($"Quest {quest.QuestId} not found in sorting order", this);
        return 0;
    }

    // The ways to what the quests ask for.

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
            Alert.Tell("Error", kNO_MORE_PARTY_POWER);
        else
        {
            Count(type);
            dashboard.OnPlayButtonPressed();
        }
    }

    static void Count(QuestType type) => log.LogEvent("launched_quest", new AnalyticsParameter("quest_type", type.ToString()));
}
