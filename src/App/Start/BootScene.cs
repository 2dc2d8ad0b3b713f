using Pelmora.Ads;

namespace Pelmora.Start;

/// <summary>The first scene: the still title, while the services are made.</summary>
static class BootScene
{
    public static readonly SceneRecipe Recipe = new("boot", Build, () => [Backdrop.Logo]);

    static IEnumerable<SceneObject> Build() =>
    [
        Backdrop.Camera(),
        Backdrop.Ground(Backdrop.Title()),
        new("Boot") { Components = [new BootLoader { afterFirstFrameEvent = new(LocalBackEnd.Start, DamageNews.TellOfPreferences) }] },
        new("Test Loops") { Components = [new TestLoops()] },
        DownFunnel.Build(),
        new("Game Sdk") { Components = [new GameSdk()] },
    ];
}
