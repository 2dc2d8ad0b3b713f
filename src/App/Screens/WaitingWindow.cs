namespace Pelmora.Screens;

/// <summary>Takes all presses while the player has to wait; when that takes long, a knife turns over the screen.</summary>
static class WaitingWindow
{
    const float Long = 0.4f;

    public static readonly Template Template = new(() =>
    {
        var window = Build(isOpen: true);
        window.Add(new GameWaits());
        return window;
    });

    /// <summary>The knife that turns while something is under way.</summary>
    public static SceneObject Knife(Area area)
    {
        var knife = Icons.Icon("knife", area);
        knife.Add(Animator.InRealTime(new State("Turning", knife.TurnBy(-360, 0.9f, Ease.InOutCubic).Repeat())));
        return knife;
    }

    /// <summary>What there is to see of a window; without it, it only takes presses.</summary>
    public static SceneObject SignOf(SceneObject window) => window.Children[0];

    public static SceneObject Build(bool isOpen = false)
    {
        var knife = Knife(Area.Center(190, 190));
        var sign = new SceneObject("Sign")
        {
            Area = Area.Fill(),
            Components = [new Image { Box = new(Looks.Below.WithAlpha(0.7f)) }],
            Children = [knife],
        };
        var window = new SceneObject("Waiting")
        {
            Active = isOpen, Layer = Layers.Overlay,
            Components =
            [
                new PopOut { Panel = knife },
                new Canvas { Order = Layers.WaitingOrder },
                new Image { Box = new(Looks.Below.WithAlpha(0)) },
                Animator.InRealTime(new State("Appearing", sign.FadeTo(1, 0.2f, from: 0).Delay(Long))),
            ],
            Children = [sign],
        };
        window.Add(new ComponentEvents { onDisabled = new(() => window.Active = false) }); // It doesn't outlast a visit to its screen: nobody would end it.
        return window;
    }

    /// <summary>Lets a game stand still that would be played below, but none that is still on its way in: some wait for just that.</summary>
    sealed class GameWaits : Component
    {
        protected override void Step()
        {
            if (PlatformGameManager.Instance is { GameStatus: PlatformGameState.Playing } && !SceneChecker.IsLoading) PlatformGameManager.Hold(this);
        }

        protected override void Disabled() => PlatformGameManager.Release(this);
    }
}
