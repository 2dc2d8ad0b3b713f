namespace TovraSDK;

/// <summary>
/// The crystals that a level has earned in the B3 event: they drift about, and lightning pulls one after another into the crystal
/// that collects them. Without the event and a wallet for it nothing of that comes by itself.
/// </summary>
public sealed class CrystalAnimation : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CrystalAnimation>();

    readonly List<Crystal> _crystals = [];
    double _finalAmount, _earnedAmount;

    /// <summary>The crystal that collects the others.</summary>
    public required Crystal collectorCrystal { get; init; }

    public required Canvas collectorCrystalCanvas { get; init; }

    /// <summary>Flashes around the crystal that collects while it pulls others.</summary>
    public ParticleSystem? collectorCrystalLightning { get; init; }

    /// <summary>Let the flashes fade in the end.</summary>
    public IReadOnlyList<ColorTweenForRenderer> fadeOutLightning { get; init; } = [];

    /// <summary>Where the crystals appear.</summary>
    public required SceneObject crystalSpawnZone { get; init; }

    /// <summary>Where the crystals drift to.</summary>
    public required SceneObject loiterZone { get; init; }

    /// <summary>Lets all of it slide in when it is switched on, and out again with "Hide".</summary>
    public required Animator slidingContainerAnimator { get; init; }

    /// <summary>A crystal.</summary>
    public required Template<Crystal> crystalTemplate { get; init; }

    /// <summary>Shows what the player has.</summary>
    public required Label amountLabel { get; init; }

    public int numCrystalsToSpawn { get; init; } = 5;

    /// <summary>The shortest and the longest time that a crystal drifts, in seconds.</summary>
    public (float Shortest, float Longest) minMaxLoiterAreaFlyDuration { get; init; } = (5, 10);

    /// <summary>How long a crystal rests before it is pulled, in seconds.</summary>
    public float loiterDuration { get; init; } = 0.5f;

    /// <summary>How long a crystal is pulled, in seconds.</summary>
    public float magnetizeDuration { get; init; } = 1;

    public float delayBeforeFadingOutLightning { get; init; } = 0.25f;

    /// <summary>How long the amount can be read in the end, in seconds.</summary>
    public float animationLingerDuration { get; init; } = 2;

    public Func<float, float> loiterEase { get; init; } = Ease.OutFlash;

    public Func<float, float> magnetizeEase { get; init; } = Ease.InQuart;

    public SoundClip? collectedCrystalClip { get; init; }

    public SoundClip? magnetizeClip { get; init; }

    /// <summary>The amount that is shown.</summary>
    public double CollectedAmount
    {
        get;
        private set => amountLabel.Text = (field = value).ToString("F8");
    }

    /// <summary>Takes down what a level has earned.</summary>
    public void LevelComplete(LevelCompletedResult? result)
    {
        if (result is null) return;
        log.Log($"B3 Balance (before): {result.B3Balance:F8}, B3 Awarded: {result.B3Awarded:F8}");
        (_earnedAmount, CollectedAmount, _finalAmount) = (result.B3Awarded, result.B3Balance, result.B3Balance + result.B3Awarded);
    }

    /// <summary>Shows what was earned, if anything was.</summary>
    public void PartyPowerShown()
    {
        if (_earnedAmount > 0) Run(Show());
    }

    protected override void Created() => slidingContainerAnimator.Object.Active = false;

    protected override void Enabled()
    {
        if (B3Wallet.HasWallet()) Run(Listen());
    }

    protected override void Disabled()
    {
        StopListening();
        DestroyCrystalsAndReset();
    }

    IEnumerator<Wait> Listen()
    {
        yield return new WaitForTask(RemoteConfig.WaitForReadyAsync(Life));
        if (!IsRunning || !RemoteConfig.B3EventEnabled) yield break;
        StopListening(); // It may have been switched off and on while it waited.
        UserDataManager.OnLevelComplete += LevelComplete;
        PartyPower.OnPartyPowerAnimationDone += PartyPowerShown;
    }

    void StopListening()
    {
        UserDataManager.OnLevelComplete -= LevelComplete;
        PartyPower.OnPartyPowerAnimationDone -= PartyPowerShown;
    }

    IEnumerator<Wait> Show()
    {
        slidingContainerAnimator.Object.Active = true;
        SetMagnetized(false, instant: true);
        yield return new WaitWhileAnimating(slidingContainerAnimator);
        if (IsRunning) CreateCrystals();
    }

    // The way of the crystals.

    /// <summary>Lets new crystals appear and drift about; those of before are gone.</summary>
    public void CreateCrystals()
    {
        DestroyCrystalsAndReset();
        for (var i = 0; i < numCrystalsToSpawn; i++)
        {
            var crystal = crystalTemplate.Spawn(crystalSpawnZone, set: crystal => crystal.Object.LocalPosition = SelectRandomLocalPoint(crystalSpawnZone));
            crystal.Setup(collectorCrystalCanvas);
            _crystals.Add(crystal);
            var duration = Chance.Float(minMaxLoiterAreaFlyDuration.Shortest, minMaxLoiterAreaFlyDuration.Longest);
            Fly(crystal, loiterZone.ToWorld(SelectRandomLocalPoint(loiterZone)), duration, loiterEase).Wait(loiterDuration).Then(() => OnCrystalFinishedLoitering(crystal)).Play();
        }
    }

    /// <summary>Lets a crystal be pulled into the one that collects.</summary>
    public void OnCrystalFinishedLoitering(Crystal crystal)
    {
        SetMagnetized(true, instant: false);
        crystal.SetMagnetized(true);
        crystal.Punch();
        PlayClip(magnetizeClip);
        Fly(crystal, collectorCrystalCanvas.Object.Position, magnetizeDuration, magnetizeEase).Then(() => Collect(crystal)).Play();
    }

    /// <summary>Shows the lightning around the crystal that collects, or lets it fade or vanish.</summary>
    public void SetMagnetized(bool magnetized, bool instant)
    {
        if (collectorCrystalLightning is null) return;
        var fades = !magnetized && !instant;
        if (!fades) collectorCrystalLightning.Object.Active = magnetized;
        foreach (var effect in fadeOutLightning) effect.Active = fades;
    }

    /// <summary>Takes away all crystals that are on their way.</summary>
    public void DestroyCrystalsAndReset()
    {
        SetMagnetized(false, instant: true);
        foreach (var crystal in _crystals) crystal.Object.Destroy();
        _crystals.Clear();
        Timeline.KillAll(this);
    }

    /// <summary>Any point of an element, in its own coordinates.</summary>
    public static Vector2 SelectRandomLocalPoint(SceneObject rect) => Chance.Point(rect.Area!.Bounds);

    void Collect(Crystal crystal)
    {
        _crystals.Remove(crystal);
        crystal.Object.Destroy();
        collectorCrystal.Punch();
        CollectedAmount += _earnedAmount / numCrystalsToSpawn * Chance.Float(0.75f, 1.25f);
        Log.Info($"set collected amount to {CollectedAmount}");
        PlayClip(collectedCrystalClip);
        if (_crystals.Count > 0) return;
        (_earnedAmount, CollectedAmount) = (0, _finalAmount); // Exactly, whatever the shares have added up to.
        Run(Leave());
    }

    IEnumerator<Wait> Leave()
    {
        yield return Wait.Seconds(delayBeforeFadingOutLightning);
        SetMagnetized(false, instant: false);
        yield return Wait.Seconds(animationLingerDuration);
        slidingContainerAnimator.Fire("Hide");
    }

    Timeline Fly(Crystal crystal, Vector2 to, float seconds, Func<float, float> ease) =>
        crystal.Object.MoveTo(to, seconds, ease, world: true).OwnedBy(this).InRealTime();

    static void PlayClip(SoundClip? clip)
    {
        if (clip is not null && SoundEffects.IsCreated) SoundEffects.PlayClip(clip);
    }
}
