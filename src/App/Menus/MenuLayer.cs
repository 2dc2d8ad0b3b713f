using Pelmora.Game;

namespace Pelmora.Menus;

/// <summary>What opens over a scene: shop, settings, messages. Every scene that has ways to them adds these objects once.</summary>
static class MenuLayer
{
    /// <summary>The files of the pictures that a scene with this layer needs.</summary>
    public static IEnumerable<string> Files => [.. Icons.Files, .. ShopScreen.Pictures];

    /// <param name="more">What else the scene wants above everything but messages, such as a <see cref="GiftScreen"/>.</param>
    public static IEnumerable<SceneObject> Build(params SceneObject[] more)
    {
        yield return new("Sounds") { Components = [new SoundManager { btnSfx = Sounds.Button, timeSfx = Sounds.Timer }] };
        yield return ShopScreen.Build();
        yield return new("Menus")
        {
            Components = [new Canvas { Order = Layers.Overlay }],
            Children = [SettingsScreen.Build(), .. more, Notices.Toast(), Notices.Fader()],
        };
    }
}
