namespace TovraSDK;

/// <summary>
/// Reveals points that the player gets: coins fly to a counter, which goes from the old balance to the new one. It is there while the back
/// end is asked, and removes itself at the end.
/// </summary>
public sealed class RedeemTovraPointGiftWindow : Component
{
    const string ActivatedTrigger = "Activated";
    const float ReturnSeconds = 0.2f;
    const string BlurSize = "_Size", BlurColor = "_Color";
    const float SprayPart = 0.95f, SprayTurn = 90;

    int? previous, next;
    float streamDuration;
    TovraPointsDashboardDisplay? counter;
    Timeline? spray;
    bool startedCounting, playedStream;

    /// <summary>Raised when the window goes, with whether coins have flown.</summary>
    public Signal<bool> onWindowClosed { get; init; } = new();

    /// <summary>Reveals the points once "Activated" is fired; its clip makes the calls that begin the stream of coins.</summary>
    public required Animator animator { get; init; }

    /// <summary>Show how many points there are.</summary>
    public required IReadOnlyList<Label> amountLabels { get; init; }

    /// <summary>The canvas of the window.</summary>
    public required Canvas canvas { get; init; }

    /// <summary>Whether the window lies before the camera of the reward layer.</summary>
    public bool matchSdkCameraPosition { get; init; }

    /// <summary>How long coins fly when nobody says, in seconds.</summary>
    public float defaultCoinStreamDuration { get; init; } = 2;

    /// <summary>Sets how many points there are, as a text.</summary>
    public string RedeemedPointText
    {
        set
        {
            foreach (var label in amountLabels) label.Text = value;
        }
    }

    /// <summary>Takes the dashboard's own counter out of sight while this one stands for it; its place stays.</summary>
    public static bool HidingRealDashboardDisplay
    {
        set => DashboardReferences.Instance?.TovraPointsDisplay.Alive()?.Object.FadeTo(value ? 0 : 1, value ? 0 : ReturnSeconds).InRealTime().Play();
    }

    /// <summary>Begins to reveal what the player got; a balance that isn't known can't be counted.</summary>
    /// <param name="previousPoints">The balance before.</param>
    /// <param name="newPoints">The balance from now on.</param>
    /// <param name="duration">For how many seconds coins fly.</param>
    public void SetComplete(int? previousPoints, int? newPoints, float? duration)
    {
        (previous, next, streamDuration) = (previousPoints, newPoints, duration ?? defaultCoinStreamDuration);
        RedeemedPointText = next - previous is { } gain ? $"+{Formatting.FormatTovraPoints(gain)}" : "Log in to see!";
        animator.Fire(ActivatedTrigger);
        HidingRealDashboardDisplay = true;
    }

    /// <summary>Ends the window at once.</summary>
    public void CloseAndDestroy()
    {
        if (IsDestroyed) return;
        onWindowClosed.Raise(playedStream);
        Object.Destroy();
    }

    /// <summary>Lets a sound be heard, as part of a clip.</summary>
    public void PlayClipAnimationEvent(SoundClip clip) => SoundEffects.PlayClip(clip);

    protected override void Started()
    {
        if (matchSdkCameraPosition && GameSdk.IsCreated && GameSdk.Instance.Camera.Alive() is { } camera) Object.Position = camera.Object.Position;
    }

    // However the window ends, the dashboard has its counter back.
    protected override void Destroyed() => HidingRealDashboardDisplay = false;

    // The coins, and the counter to which they fly.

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
        counter.Object.SetLayerRecursively(canvas.Object.Layer);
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
        veil.ColorTo(BlurColor, Color.White, fadeInDuration)
            .At(0, veil.NumberTo(BlurSize, 0, fadeInDuration))
            .At(0, targetCoin.ScaleTo(0, fadeInDuration))
            .At(0, () => Object.Add(new CanvasGroup { TakesPointer = false })) // What is seen again can be pressed.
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
