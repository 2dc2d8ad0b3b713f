namespace Pelmora.Scripts.SdkConfig;

/// <summary>What this game decides about its ads: the banner goes when the player leaves a game or plays on.</summary>
[LinkedSingleton(typeof(AdMediator))]
public sealed class PelmoraAdMediatorConfiguration : AdMediator.DefaultConfiguration<PelmoraAdMediatorConfiguration>
{
    public override void OnAdMediatorCreated(AdMediator mediator) => PlatformGameManager.OnGameLeave += mediator.DismissBanner;
}
