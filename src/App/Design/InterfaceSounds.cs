namespace Pelmora.Design;

/// <summary>What the interface sounds like. Every scene with an interface has one.</summary>
static class InterfaceSounds
{
    public static SceneObject Build() => new("Interface sounds")
    {
        Components =
        [
            new SoundEffects
            {
                playButton = Of("play-button"), uiButton1 = Of("ui-button-1"), uiButton7 = Of("ui-button-7"), uiAlert = Of("ui-alert"), uiSwitch = Of("ui-switch"),
                cashOutButton = Of("cash-out-button"), onCashOut = Of("on-cash-out"), onCashOutComplete = Of("on-cash-out-complete"),
                partyPowerPanelAppear = Of("party-power-panel-appear"), partyPowerExplosion = Of("party-power-explosion"),
                gameRewardPanelAppear = Of("game-reward-panel-appear"), tick = Of("tick"), applyMultiplier = Of("apply-multiplier"),
                confettiExplosion = Of("confetti-explosion"),
            },
        ],
    };

    static SoundClip Of(string name) => Assets.Sound($"sound/{name}.wav");
}
