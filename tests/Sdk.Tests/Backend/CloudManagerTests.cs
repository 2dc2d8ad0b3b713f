namespace Sdk.Tests;

public class CloudManagerTests
{
    [Fact]
    public void TheBackEndIsReadyAfterAllStepsEvenWithoutAds()
    {
        using var run = new CloudRun().Ready();
        Assert.Equal(CloudManager.InitState.Ready, CloudManager.CurrentState);
        Assert.True(RemoteConfig.IsReady);
    }
}
