namespace Pelmora.CashOut;

// What the logic gets of the screen.
sealed partial class CashOutScreen
{
    // The first page whose switch is on is seen.
    Animator Turning() => PageWays.Build(value,
        new(ends.TooSoon, "Too Soon", IsChoice: false),
        new(ends.Complete, "Complete", IsChoice: false, ends.Celebrate()),
        new(ends.Processing, "Processing", IsChoice: false, ends.SetOut()),
        new(invoices.Pending, "Pending Lightning", IsChoice: false),
        new(ends.Sending, EndPages.IsSending, IsChoice: false),
        new(ends.NotEnough, "Not Enough Points"),
        new(invoices.Choice, "Lightning"),
        new(address.Address, "Step 2"),
        new(address.Question, "Step 1"),
        new(ends.Unavailable, "Unavailable"),
        new(choices.Page, null, Extra: choices.Offer()));

    CashOutProgressUI Progress() => new()
    {
        onAccountSetup = Step(StepsBar.SignIn), onChoosePlatform = Step(StepsBar.Platform), onChooseCurrency = Step(StepsBar.Currency),
        onVerify = Step(StepsBar.Confirmation), onCashOutStep = Step(StepsBar.Done),
        authRequired = new(() => steps.Begin(signsIn: true), () => shown.Fire("Sign-in")), noAuthRequired = new(() => steps.Begin(signsIn: false)),
    };

    Signal Step(int step) => new(() => steps.Show(step));

    TovraSDK.CashOut Flow() => new()
    {
        progressUI = progress, lightningCashOut = lightning, Loading = loading,
        PointsAmount = value.Points, TopLabel = value.Above, BitcoinAmount = value.Value, BottomLabel = value.Below,
        ResetTimer = ends.Countdown, ResetTime = ends.Time,
        LastCashOutAmount = ends.LastAmount, LastCashOutBody = ends.LastText, LastCashOutSubtext = ends.LastNote,
        CompleteTitle = ends.CompleteAmount, CompleteBody = ends.CompleteText,
        CompleteAvailableTitle = ends.ProcessingTitle, CompleteAvailableBody = ends.ProcessingText,
        EmailInputField = address.Email, ErrorText = address.Error,
        PlatformContainer = choices.Platforms, PlatformTemplate = ChoicePages.PlatformRow,
        CurrencySelectionTitle = choices.Platform, CurrencySelectionAnimator = currencies,
        CurrencyContainer = choices.Currencies, CurrencyTemplate = ChoicePages.CurrencyRow,
        BackToCurrencyScreen = back.Get<Button>()!, backButtonSprite = Icons.Sprite("back"),
    };

    CashOutUI Screen() => new()
    {
        UIAnimator = turning, ProcessingAnimator = ends.ProcessingAnimator, Loading = loading, lightningCashOut = lightning,
        BackButton = back.Get<Button>()!, BackButtonCurrencyPanel = choices.Back.Get<Button>()!,
        closeButtonSprite = Icons.Sprite("close"), backButtonSprite = Icons.Sprite("back"),
        PreCashoutTitle = address.QuestionTitle, PreCashoutBody = address.QuestionText,
        OwnAccountButton = Caption(address.OwnAccount), CreateAccountButton = Caption(address.NewAccount),
        CashoutTitle = address.Title, CashoutSubject = address.Subject, CashoutBody = address.Text,
        InputField = address.Email, EmailErrorText = address.Error, CashOutButton = address.Submit, GreyCashOutButton = address.NoSubmit,
        UnavailableCashoutReason = ends.Reason, NotEnoughPointsText = ends.NotEnoughText, Slider = ends.Progress, completeBody = ends.ProcessingNote,
        lightningPromotedWalletOfferButton = ends.Offer.Get<Button>()!, promotedWalletPopupTemplate = OfferWindow.Template,
        OpinionSurveyContainer = survey, CountrySelectWindow = country,
    };

    static Label Caption(SceneObject button) => button.GetInChildren<Label>(inactiveToo: true)!;
}
