namespace TovraSDK;

/// <summary>A lock that opens, and jiggles when it doesn't.</summary>
public sealed class LockDisplay : Component
{
    /// <summary>Whether the lock is closed at first.</summary>
    public bool locked { get; set; }

    public Signal onJiggle { get; init; } = new();
    public Signal onUnlockStarted { get; init; } = new();
    public Signal onUnlock { get; init; } = new();

    /// <summary>Opens the lock while "Unlocked" is on, and lets it jiggle at "Jiggle".</summary>
    public required Animator ownAnimator { get; init; }

    /// <summary>Whether the lock is closed.</summary>
    public bool IsLocked
    {
        get => locked;
        set
        {
            locked = value;
            UpdateLockDisplay();
        }
    }

    /// <summary>Shows that the lock doesn't open.</summary>
    public void Jiggle()
    {
        if (!locked)
        {
            Log.Warning("Tried to jiggle an unlocked lock!", this);
            return;
        }
        ownAnimator.Fire("Jiggle");
        onJiggle.Raise();
    }

    /// <summary>Shows the lock as it is.</summary>
    public void UpdateLockDisplay()
    {
        if (ownAnimator.Object.ActiveInScene) ownAnimator.Set("Unlocked", !locked);
    }

    /// <summary>Called by the clip when the lock begins to open.</summary>
    public void OnUnlockStarted() => onUnlockStarted.Raise();

    /// <summary>Called by the clip when the lock is open.</summary>
    public void OnUnlockLoopMovingUp() => onUnlock.Raise();

    public void LockTest() => IsLocked = true;
    public void UnlockTest() => IsLocked = false;
    public void JiggleTest() => Jiggle();

    protected override void Enabled() => UpdateLockDisplay();
}
