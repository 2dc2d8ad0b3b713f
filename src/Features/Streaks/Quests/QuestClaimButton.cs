namespace TovraSDK;

/// <summary>The button of a quest, which tells when playing for it begins with an ad.</summary>
public sealed class QuestClaimButton : Component
{
    public required ClaimButton claimButton { get; init; }

    /// <summary>What is seen when there is an ad.</summary>
    public IReadOnlyList<SceneObject?> adIconElements { get; init; } = [];

    public bool Interactable { set => claimButton.Interactable = value; }
    public bool Loading { set => claimButton.Loading = value; }
    public bool ShowAdIcon { set => adIconElements.SetActive(value); }

    /// <summary>Shows a state.</summary>
    public void SetState(ClaimButton.State state, string? text, IndividualQuestConfig.QuestType questType)
    {
        claimButton.SetState(state, text);
        ShowAdIcon = state == ClaimButton.State.NotClaimable && questType == IndividualQuestConfig.QuestType.PlayAnyGame
            && AdMediator.IsAdDue && SceneChecker.IsInDashboard;
    }
}
