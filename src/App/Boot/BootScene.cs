namespace Pelmora.Boot;

/// <summary>The first scene: the ground on which the splash will play, while the services are made.</summary>
static class BootScene
{
    public static readonly SceneRecipe Recipe = new("boot", Build);

    static IEnumerable<SceneObject> Build() =>
    [
        Backdrop.Camera(),
        Backdrop.Ground(),
        new("Boot") { Components = [new BootLoader { afterFirstFrameEvent = new(LocalBackEnd.Start) }] },
        new("Game Sdk") { Components = [new GameSdk()] },
    ];
}
