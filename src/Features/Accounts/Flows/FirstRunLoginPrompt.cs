using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>Offers those who play for the first time on this device to sign in to the account that they may have.</summary>
public sealed class FirstRunLoginPrompt : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<FirstRunLoginPrompt>();

    static bool alreadyDisplayed;

    static FirstRunLoginPrompt() => App.OnReset(() => (alreadyDisplayed, Pressed) = (false, delegate { }));

    /// <summary>Raised when the player wants to sign in.</summary>
    public static event Action Pressed = delegate { };

    /// <summary>What carries the offer and nothing else: it goes when the offer is over.</summary>
    public required Canvas nonPersistentCanvas { get; init; }

    /// <summary>Shows the offer as soon as its object is switched on, and calls <see cref="OnAnimationFinished"/> at the end.</summary>
    public required Animator switchAccountContainerAnimator { get; init; }

    /// <summary>For the button of the offer.</summary>
    public void OnButtonPressed() => Pressed();

    /// <summary>For the end of the offer.</summary>
    public void OnAnimationFinished() => nonPersistentCanvas.Object.Destroy();

    protected override void Started() => Run(Offer());

    IEnumerator<Wait> Offer()
    {
        if (alreadyDisplayed) yield break;
        alreadyDisplayed = true;
        while (!CloudManager.IsReady(forceCreation: true)) yield return Wait.NextFrame;
        while (!SceneChecker.IsGameSceneActive || SceneChecker.IsLoading) yield return Wait.NextFrame;
        var isWanted = Prefs.IsFirstRun && Auth.User.IsLimitedAccount;
        if (isWanted) log.LogVerbose("showing user login button");
        switchAccountContainerAnimator.Object.Active = isWanted;
        if (!isWanted) OnAnimationFinished();
    }
}
