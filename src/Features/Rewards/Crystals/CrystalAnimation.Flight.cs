/*
 * Flies crystals from a spawn zone through a loiter zone into the collecting crystal and raises
 * the shown amount as they arrive. CreateCrystals starts one timeline per crystal, which leads
 * through OnCrystalFinishedLoitering to Collect; the last arrival starts Leave. The list of
 * crystals under way is shared by these steps and tells which arrival is the last. A new round
 * must first clear the old one with DestroyCrystalsAndReset.
 */
namespace TovraSDK;

public sealed partial class CrystalAnimation
{
    readonly List<Crystal> _crystals = [];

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
            // The point is local but Fly moves in world coordinates, hence ToWorld. With 5 to 10
            // seconds of drift, 0.5 of rest and 1 of pull, a crystal arrives after 6.5 to 11.5
            // seconds.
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
        // For a fade the lightning object keeps its state, as switching it off here would leave
        // nothing to fade.
        if (!fades) collectorCrystalLightning.Object.Active = magnetized;
        foreach (var effect in fadeOutLightning) effect.Active = fades;
    }

    /// <summary>Takes away all crystals that are on their way.</summary>
    public void DestroyCrystalsAndReset()
    {
        SetMagnetized(false, instant: true);
        foreach (var crystal in _crystals) crystal.Object.Destroy();
        _crystals.Clear();
        // Fly makes this component the owner of its timelines, so this ends those under way; left
        // running, they would call back for destroyed crystals.
        Timeline.KillAll(this);
    }

    /// <summary>Any point of an element, in its own coordinates.</summary>
    public static Vector2 SelectRandomLocalPoint(SceneObject rect)
    {
        var bounds = rect.Area!.Bounds;
        return new(Chance.Float(bounds.Min.X, bounds.Max.X), Chance.Float(bounds.Min.Y, bounds.Max.Y));
    }

    void Collect(Crystal crystal)
    {
        _crystals.Remove(crystal);
        crystal.Object.Destroy();
        collectorCrystal.Punch();
        // With 1 earned and 5 crystals, a share is 0.2, varied to between 0.15 and 0.25, so the
        // sum can end above or below the final amount.
        CollectedAmount += _earnedAmount / numCrystalsToSpawn * Chance.Float(0.75f, 1.25f);
        Log.Info($"set collected amount to {CollectedAmount}", this);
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
