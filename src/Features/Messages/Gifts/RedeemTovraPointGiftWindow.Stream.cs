namespace TovraSDK;

// The coins, and the counter to which they fly.
public sealed partial class RedeemTovraPointGiftWindow
{
    const string BlurSize = "_Size", BlurColor = "_Color";
    const float SprayPart = 0.95f, SprayTurn = 90;

    TovraPointsDashboardDisplay? counter;
    Timeline? spray;
    bool startedCounting, playedStream;

    /// <summary>The counter's template.</summary>
    public required Template<TovraPointsDashboardDisplay> dashboardDisplayTemplate { get; init; }

    /// <summary>What the counter is put into.</summary>
    public required SceneObject dashboardDisplayContainer { get; init; }

    /// <summary>Where the coins fly to; it is moved onto the counter's coin.</summary>
    public required SceneObject targetMarker { get; init; }

    /// <summary>Takes the place of the counter's coin, and swells when others arrive.</summary>
    public required SceneObject targetCoin { get; init; }

    /// <summary>Lets <see cref="targetCoin"/> swell.</summary>
    public required ScaleOnEventEffect hitScaleEffect { get; init; }

    /// <summary>The particles around <see cref="targetCoin"/>.</summary>
    public IReadOnlyList<ParticleSystem> targetCoinParticles { get; init; } = [];

    /// <summary>Where the coins come from; it moves between two places meanwhile.</summary>
    public required SceneObject coinStream { get; init; }

    public required SceneObject coinStreamStart { get; init; }
    public required SceneObject coinStreamEnd { get; init; }

    /// <summary>The flight of the coins.</summary>
    public required IReadOnlyList<ParticleAttractionAnimation> coinStreamParticles { get; init; }

    /// <summary>Veils what lies behind the window.</summary>
    public required Image blurGraphic { get; init; }

    /// <summary>The veil: "_Size" is its strength, "_Color" its tint.</summary>
    public required Material blurMaterial { get; init; }

    /// <summary>Heard when all coins are there.</summary>
    public SoundClip? finishSound { get; init; }

    /// <summary>How long each part of the end takes, in seconds.</summary>
    public float fadeInDuration { get; init; } = 0.25f;

    /// <summary>How long the counter takes to come and to go, in seconds.</summary>
    public float tovraPointsAppearSpeed { get; init; } = 0.45f;

    /// <summary>Lets the counter come with the old balance, and makes the coins ready to fly there.</summary>
    public void SetUpCoinStreamAnimationEvent()
    {
        counter = dashboardDisplayTemplate.Spawn(dashboardDisplayContainer);
        foreach (var thing in counter.Object.Tree()) thing.Layer = canvas.Object.Layer;
        counter.CoinVisible = false;
        counter.Fade(0, 1, tovraPointsAppearSpeed, () => hitScaleEffect.Active = true);
        counter.Points = previous ?? 0;
        PlaceTarget(counter.TovraCoin);
        hitScaleEffect.Active = false;
        targetCoin.Active = true;
        if (streamDuration <= 0) streamDuration = defaultCoinStreamDuration;
        foreach (var coins in coinStreamParticles)
        {
            var system = coins.ownParticleSystem;
            (system.Length, system.Loops, coins.delay) = (streamDuration * system.TimeScale, false, streamDuration / coins.MaxParticles);
        }
        coinStream.Position = coinStreamStart.Position;
        var seconds = streamDuration * SprayPart;
        spray = coinStream.MoveToX(coinStreamEnd.Position.X, seconds, Ease.InQuad, world: true).At(0, coinStream.TurnBy(SprayTurn, seconds, Ease.InQuad)).InRealTime();
    }

    /// <summary>Lets the coins fly.</summary>
    public void PlayStreamAnimation()
    {
        spray?.Play();
        foreach (var coins in coinStreamParticles)
        {
            coins.ownParticleSystem.Play();
            coins.Setup(targetMarker);
        }
    }

    /// <summary>A coin has arrived; with the first one the counter begins to count.</summary>
    public void OnParticleKilledCallback()
    {
        if (startedCounting) return;
        startedCounting = true;
        if (previous is not { } start || next is not { } end || counter is null) return;
        Timeline.Change(() => 0, part => counter.Points = (int)MathF.Round(start + (end - start) * part), 1, streamDuration, Ease.InQuad, from: 0)
            .Then(() => counter.Points = end).OwnedBy(this).InRealTime().Play();
    }

    /// <summary>All coins have arrived: what lies behind becomes clear again, and the window goes.</summary>
    public void CoinStreamFinishedCallback()
    {
        if (IsDestroyed) return;
        playedStream = true;
        var veil = blurGraphic.Material = blurMaterial.Copy();
        hitScaleEffect.Active = false;
        counter?.Fade(1, 0, tovraPointsAppearSpeed, () => HidingRealDashboardDisplay = false);
        Timeline.Change(() => veil.GetColor(BlurColor), color => veil.SetColor(BlurColor, color), Color.White, fadeInDuration)
            .At(0, Timeline.Change(() => veil.GetNumber(BlurSize), size => veil.SetNumber(BlurSize, size), 0, fadeInDuration))
            .At(0, targetCoin.ScaleTo(0, fadeInDuration))
            .Delay(fadeInDuration).Then(CloseAndDestroy).OwnedBy(this).InRealTime().Play();
        foreach (var particles in targetCoinParticles) particles.Stop();
        if (finishSound is not null) SoundEffects.PlayClip(finishSound);
    }

    /// <summary>Puts the target exactly where the counter's own coin is.</summary>
    void PlaceTarget(SceneObject coin)
    {
        var area = targetCoin.Area!;
        area.AnchorMin = area.AnchorMax = area.Pivot = new(0.5f);
        area.Size = coin.Area!.Size;
        targetCoin.SetParent(counter!.Object, keepWorld: true);
        targetCoin.Position = coin.Position;
        targetMarker.Position = coin.Position;
    }
}
