namespace TovraSDK;

/// <summary>Takes the links that are meant for this app and whose host names the handler's action, in any letter case.</summary>
public abstract class ActionHandler : SequentialEventHandler<DeepLinkInfo>
{
    /// <summary>The action that the handler answers.</summary>
    public abstract string ActionName { get; }

    public override Task<bool> Handle(DeepLinkInfo deepLink, EventArgs? args)
    {
        if (!deepLink.TargetsSelf) return Task.FromResult(false);
        var (action, own) = (deepLink.Host.ToLowerInvariant(), ActionName.ToLowerInvariant());
        Log.Info($"ActionHandler: action {action} -> checking against {own}");
        return action == own ? HandleAction(deepLink, args) : Task.FromResult(false);
    }

    /// <summary>Does what the link asks for, and answers whether that took the link.</summary>
    public abstract Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args);
}
