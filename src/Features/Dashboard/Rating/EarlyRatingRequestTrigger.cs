using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Asks a new player after an early win whether they are having fun, once; only who says yes is asked to rate the app. All other
/// moments are left to the usual conditions. When there is nothing left to ask, its object is destroyed, so it needs one of its own.
/// </summary>
public sealed class EarlyRatingRequestTrigger : Component, RateHandler.IRateConditionController
{
    const string kMADE_EARLY_REQUEST_KEY = "__kEarlyRatingViewed";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<EarlyRatingRequestTrigger>();

    static bool wasAsked;
    bool isRegistered;

    static EarlyRatingRequestTrigger() => App.OnReset(() => wasAsked = false);

    /// <summary>Platforms on which players are asked.</summary>
    [Flags]
    public enum ApplicablePlatform { None = 0, Ios = 1, Android = 2 }

    /// <summary>Whether the player was asked, in this run or an earlier one.</summary>
    public static bool HasAlreadyHappened
    {
        get => wasAsked || Preferences.GetInt(kMADE_EARLY_REQUEST_KEY, 0) != 0;
        set
        {
            Preferences.SetInt(kMADE_EARLY_REQUEST_KEY, value ? 1 : 0);
            Preferences.Save();
            wasAsked |= value;
        }
    }

    /// <inheritdoc cref="ApplicablePlatform"/>
    public ApplicablePlatform applicablePlatforms { get; init; }

    /// <summary>The wins that it takes, or the level in a game that has levels; at least 1.</summary>
    public int minProgress { get; init; } = 1;

    /// <summary>Whether players are only asked in the first run of the app.</summary>
    public bool mustBeNewUser { get; init; } = true;

    /// <summary>The size of the camera for which <see cref="particles"/> were made.</summary>
    public float originalOrthoSize { get; init; } = 7;

    /// <summary>Leads the question through "Thumbs Down" and "Close"; its object isn't active until the player is asked.</summary>
    public required Animator ratingRequestDialogAnimator { get; init; }

    /// <summary>Particles around the question, as large as the camera needs them.</summary>
    public SceneObject? particles { get; init; }

    /// <summary>The camera that sees <see cref="particles"/>.</summary>
    public Camera? viewCamera { get; init; }

    /// <summary>Whether there is still something to ask on this platform.</summary>
    public bool IsApplicable => applicablePlatforms.HasFlag(ApplicablePlatform.Android) && !HasAlreadyHappened;

    /// <summary>Asks whether the player is having fun if this is the moment for it, and then answers no: one question is enough.</summary>
    public bool CanUserRateGame(RateHandler.RateContext context)
    {
        if (wasAsked) return false;
        if (context != RateHandler.RateContext.GameWin || (mustBeNewUser && !Prefs.IsFirstRun) || HasAlreadyHappened)
            return new RateHandler.DefaultRateConditionController().CanUserRateGame(context);
        if (!new EarlyRatingConditions(minProgress).CanUserRateGame(context)) return false;

        wasAsked = true;
        log.Log("asking user if they're having fun");
        ratingRequestDialogAnimator.Object.Active = true;
        ApplyParticleSize();
        HasAlreadyHappened = true;
        return false;
    }

    /// <summary>The player is having fun.</summary>
    public void OnThumbsUpButtonPressed()
    {
        log.Log("user confirmed to be having fun, yay");
        ratingRequestDialogAnimator.Fire("Close");
        RateHandler.Instance.ShowRateDialog();
    }

    /// <summary>The player isn't having fun.</summary>
    public void OnThumbsDownButtonPressed()
    {
        log.LogError("user is not having fun :(");
        ratingRequestDialogAnimator.Fire("Thumbs Down");
    }

    /// <summary>The player doesn't want to answer.</summary>
    public void OnCloseButtonPressed() => ratingRequestDialogAnimator.Fire("Close");

    /// <summary>Makes the particles as large as the camera needs them.</summary>
    public void ApplyParticleSize()
    {
        if (particles is not null && viewCamera is not null) particles.LocalScale = new(viewCamera.Size / originalOrthoSize);
    }

    protected override void Created()
    {
        if (applicablePlatforms == ApplicablePlatform.None) Log.Warning("no platforms selected, so early rating request will never be shown", this);
        else if (IsApplicable)
        {
            RootSingleton.RegisterService<EarlyRatingRequestTrigger>(this);
            isRegistered = true;
        }
        else Object.Destroy();
    }

    protected override void Destroyed()
    {
        if (isRegistered) RootSingleton.UnregisterService<EarlyRatingRequestTrigger>(this);
    }

    /// <summary>The usual conditions, but for guests, too, and after fewer wins.</summary>
    public sealed class EarlyRatingConditions : RateHandler.DefaultRateConditionController
    {
        readonly int minProgress;

        public EarlyRatingConditions(int minProgress)
        {
            ArgumentOutOfRangeException.ThrowIfLessThan(minProgress, 1);
            this.minProgress = minProgress;
        }

        public override bool IsRatingAvailable => true;

        public override bool LimitedAccountsAllowed => true;

        public override bool HasMadeEnoughProgress => (GameConfig.HasLevels ? DisplayLevelManager.currentLevel : Preferences.GetInt("NumWins", 0)) >= minProgress;
    }
}
