namespace TovraSDK;

// The clips, by what they are for; a scene may lack any of them.
public sealed partial class SoundEffects
{
    public SoundClip? playButton { get; init; }
    public SoundClip? cashOutButton { get; init; }
    public SoundClip? onCashOut { get; init; }
    public SoundClip? onCashOutComplete { get; init; }
    public SoundClip? uiButton1 { get; init; }
    public SoundClip? uiButton7 { get; init; }
    public SoundClip? uiAlert { get; init; }
    public SoundClip? uiSwitch { get; init; }
    public SoundClip? gameRewardPanelAppear { get; init; }
    public SoundClip? confettiExplosion { get; init; }
    public SoundClip? tick { get; init; }
    public SoundClip? applyMultiplier { get; init; }
    public SoundClip? partyPowerPanelAppear { get; init; }
    public SoundClip? partyPowerExplosion { get; init; }
}
