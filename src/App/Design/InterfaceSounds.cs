namespace Pelmora.Design;

/// <summary>What the interface sounds like. Every scene with an interface has one.</summary>
static class InterfaceSounds
{
    const string Click = "ui-button-1";

    /// <summary>Lets a button be heard whose press makes no other sound, in any scene.</summary>
    public static void PlayClick() => SoundEffects.Group.Play(Of(Click));

    public static SceneObject Build() => new("Interface sounds")
    {
        Components =
        [
            new SoundEffects
            {
                playButton = Of("play-button"), uiButton1 = Of(Click), uiButton7 = Of("ui-button-7"), uiAlert = Of("ui-alert"), uiSwitch = Of("ui-switch"),
                cashOutButton = Of("cash-out-button"), onCashOut = Of("on-cash-out"), onCashOutComplete = Of("on-cash-out-complete"),
                partyPowerPanelAppear = Of("party-power-panel-appear"), partyPowerExplosion = Of("party-power-explosion"),
                gameRewardPanelAppear = Of("game-reward-panel-appear"), tick = Of("tick"), applyMultiplier = Of("apply-multiplier"),
                confettiExplosion = Of("confetti-explosion"),
                // No screen plays these yet; whichever does sounds like the others.
                moreGamesButton = Of(Click), surveyButton = Of(Click), uiButton3 = Of(Click), uiButton4 = Of(Click), uiButton6 = Of(Click),
                uiError = Of("ui-alert"), pageSwitch = Of("ui-switch"), rewardTickMultiple = Of("tick"),
            },
        ],
    };

    static SoundClip Of(string name) => Assets.Sound($"sound/{name}.wav");
}
