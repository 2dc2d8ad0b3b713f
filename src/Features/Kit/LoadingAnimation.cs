namespace TovraSDK;

/// <summary>What clips call at their end, so that others hear of it.</summary>
public sealed class LoadingAnimation : Component
{
    static LoadingAnimation() => App.OnReset(() => OnVerifiedAnimationDone = OnProcessingAnimationDone = OnProcessingAnimationBitcoinShown =
        OnCashOutCompleteAnimationShown = OnStaminaPopupAnimationDone = OnStaminaAnimationDone = OnSplashAnimationDone = Nothing);

    /// <summary>Hears that a clip has come to its end.</summary>
    public delegate void LoadingAnimationEvent();

    public static event LoadingAnimationEvent OnVerifiedAnimationDone = Nothing;
    public static event LoadingAnimationEvent OnProcessingAnimationDone = Nothing;
    public static event LoadingAnimationEvent OnProcessingAnimationBitcoinShown = Nothing;
    public static event LoadingAnimationEvent OnCashOutCompleteAnimationShown = Nothing;
    public static event LoadingAnimationEvent OnStaminaPopupAnimationDone = Nothing;
    public static event LoadingAnimationEvent OnStaminaAnimationDone = Nothing;
    public static event LoadingAnimationEvent OnSplashAnimationDone = Nothing;

    public void VerifiedAnimationDone() => OnVerifiedAnimationDone();

    public void ProcessingAnimationDone() => OnProcessingAnimationDone();

    public void ProcesingBitcoinAnimationDone() => OnProcessingAnimationBitcoinShown();

    public void CashOutCompleteAnimationShown() => OnCashOutCompleteAnimationShown();

    public void StaminaPopupAnimationDone() => OnStaminaPopupAnimationDone();

    public void StaminaAnimationDone() => OnStaminaAnimationDone();

    public void SplashAnimationDone() => OnSplashAnimationDone();

    static void Nothing() { }
}
