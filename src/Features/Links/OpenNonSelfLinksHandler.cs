namespace TovraSDK;

/// <summary>Opens links that aren't meant for this app outside it. It takes every link, so it is the last of its list.</summary>
public sealed class OpenNonSelfLinksHandler : SequentialEventHandler<DeepLinkInfo>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<OpenNonSelfLinksHandler>();

    public override Task<bool> Handle(DeepLinkInfo data, EventArgs? args)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (data.TargetsSelf) log.LogWarning($"will not open self-targeting link: '{data.LogText}'");
        else
        {
            log.LogLong($"opening link {data.LogText}");
            Links.Open(data.LinkUri.AbsoluteUri);
        }
        return Task.FromResult(true);
    }
}
