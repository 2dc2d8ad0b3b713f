namespace TovraSDK;

/// <summary>What the dashboard once had for the B3 wallet. It hides all of that; no scene has it.</summary>
public sealed class B3Handler : Component
{
    const string kTUTORIAL_DONE = "b3TutorialDone", kWARNING_SHOWN = "b3DeprecationWarningShown";
    const float deprecationWarningDuration = 2;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<B3Handler>();
    static readonly Color deprecationWarningColorStart = new(1, 235 / 255f, 4 / 255f), deprecationWarningColorEnd = new(1, 0, 0);

    Timeline? blinking;

    /// <summary>Whether the player knows that the wallet goes.</summary>
    public static bool HasShownDeprecationWarning
    {
        get => Preferences.GetInt(kWARNING_SHOWN) == 1;
        set
        {
            Preferences.SetInt(kWARNING_SHOWN, value ? 1 : 0);
            Preferences.Save();
        }
    }

    public required SceneObject dashboardButton { get; init; }
    public required SceneObject walletOverview { get; init; }
    public required SceneObject tutorial { get; init; }
    public required Image deprecationWarning { get; init; }
    public required Image deprecationWarningIcon { get; init; }

    /// <summary>Warns the player anew.</summary>
    public static void ResetDeprecationWarning()
    {
        HasShownDeprecationWarning = false;
        log.Log("B3 deprecation warning reset.");
        foreach (var handler in Scenes.FindAll<B3Handler>(inactiveToo: true)) handler.SetupDeprecationWarning();
    }

    /// <summary>Shows the warning with a blinking icon, until the player has seen it.</summary>
    public void SetupDeprecationWarning()
    {
        deprecationWarning.Object.Active = !HasShownDeprecationWarning;
        if (HasShownDeprecationWarning) return;
        deprecationWarningIcon.Color = deprecationWarningColorStart;
        blinking?.Kill();
        blinking = deprecationWarningIcon.TintTo(deprecationWarningColorEnd, deprecationWarningDuration, Ease.InOutSine).AndBack().Repeat().InRealTime().OwnedBy(this).Play();
    }

    /// <summary>Opens the wallet.</summary>
    public void OnWalletOverviewButtonPressed()
    {
        log.Log("opening the wallet");
        SoundEffects.PlayClick();
        log.LogEvent("b3_wallet_open");
        Preferences.SetInt(kTUTORIAL_DONE, 1); // Saved with what follows.
        HasShownDeprecationWarning = true;
        (tutorial.Active, walletOverview.Active, deprecationWarning.Object.Active) = (false, true, false);
        Timeline.KillAll(this);
    }

    protected override void Enabled() =>
        dashboardButton.Active = walletOverview.Active = tutorial.Active = deprecationWarning.Object.Active = false;
}
