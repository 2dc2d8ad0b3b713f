namespace TovraSDK;

/// <summary>Lets a handful of coins fly from one place to another. They are made once and come back.</summary>
public sealed class CoinFlyAnimation : Component
{
    readonly Queue<SceneObject> pool = [];

    /// <summary>A coin.</summary>
    public required Template objectTemplate { get; init; }

    /// <summary>Where the coins fly to.</summary>
    public required SceneObject target { get => field.Alive()!; init; }

    /// <summary>Where the coins begin.</summary>
    public required SceneObject startPosition { get => field.Alive()!; init; }

    /// <summary>How many coins there are.</summary>
    public int maxObjects { get; init; }

    /// <summary>The shortest flight, in seconds.</summary>
    public float minAnimDuration { get; init; }

    /// <summary>The longest flight, in seconds.</summary>
    public float maxAnimDuration { get; init; }

    /// <summary>How many coins fly at once, as far as there are so many at rest.</summary>
    public int animationAmount { get; init; } = 7;
    public Func<float, float> easeType { get; init; } = Ease.OutQuad;

    /// <summary>How far to either side of the start a coin may begin, in the units of this object.</summary>
    public float spread { get; init; }

    /// <summary>How many coins have arrived.</summary>
    public int Objects { get; set; }

    /// <summary>Lets the coins fly.</summary>
    public void Animate()
    {
        Log.Info("Animate");
        for (var i = 0; i < animationAmount && pool.TryDequeue(out var coin); i++)
        {
            coin.Position = startPosition.Position + new Vector2(Chance.Float(-spread, spread) * Object.Scale.X, 0);
            coin.Active = true;
            coin.MoveTo(target.Position, Chance.Float(minAnimDuration, maxAnimDuration), easeType, world: true).Then(() => Land(coin)).Play();
        }
    }

    protected override void Created()
    {
        var place = target.Position;
        Log.Info($"CoinFlyAnimation: ({place.X:F2}, {place.Y:F2}, {target.Depth:F2})");
        for (var i = 0; i < maxObjects; i++)
        {
            var coin = objectTemplate.Spawn(Object);
            coin.Active = false;
            pool.Enqueue(coin);
        }
    }

    void Land(SceneObject coin)
    {
        coin.Active = false;
        pool.Enqueue(coin);
        Objects++;
    }
}
