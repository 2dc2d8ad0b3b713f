namespace TovraSDK;

/// <summary>Keeps all links from an app that plays itself, and those of the test lab from any; the first of its list.</summary>
public sealed class IgnoreLinksInTestLoopHandler : SequentialEventHandler<DeepLinkInfo>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<IgnoreLinksInTestLoopHandler>();

    public override Task<bool> Handle(DeepLinkInfo data, EventArgs? args)
    {
        var isIgnored = TestLoops.IsTestScenario || data.IsTestLoop;
        if (isIgnored) log.LogLong($"link '{data.LogText}' ignored because a test scenario is active");
        return Task.FromResult(isIgnored);
    }
}
