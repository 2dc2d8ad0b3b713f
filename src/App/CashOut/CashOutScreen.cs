using Pelmora.Accounts;

namespace Pelmora.CashOut;

/// <summary>Where points become something: a page for each choice, and one for each way in which it can stand.</summary>
sealed class CashOutScreen
{
    readonly ChoicePages choices = new();
    readonly ValueBox value = new();
    readonly StepsBar steps = new();
    readonly SceneObject friends = Friends.Build(Area.Bottom(150, 860, 400)), loading = WaitingWindow.Build(), back = Sheet.Back(), country = CountryWindow.Build();
    readonly OpinionSurveyHandler survey = SurveyWindow.Build();
    readonly AddressPages address;
    readonly EndPages ends;
    readonly LightningPages invoices;
    readonly SceneObject pages, balance, signIn;
    readonly Animator turning, currencies, shown;
    readonly CashOutProgressUI progress;
    readonly LightningCashOut lightning;
    readonly TovraSDK.CashOut flow;
    readonly CashOutUI screen;
    readonly CashOutAuth gate;

    CashOutScreen()
    {
        (address, ends, invoices) = (new(() => screen!, () => flow!), new(() => screen!, () => flow!), new(() => lightning!));
        turning = Turning();
        var wait = WaitingWindow.SignOf(loading);
        ends.Sending.Add(new ComponentEvents { onEnabled = new(() => wait.Active = false), onDisabled = new(() => wait.Active = true) });
        pages = new("Pages")
        {
            Alpha = 0,
            Area = Area.Column(Canvas.Reference.X),
            Components = [turning],
            Children =
            [
                ends.TooSoon, ends.Complete, ends.Processing, invoices.Pending, ends.Sending, ends.NotEnough, invoices.Choice,
                address.Address, address.Question, ends.Unavailable, choices.Page, back,
            ],
        };
        balance = new("Balance") { Alpha = 0, Area = Area.Column(Canvas.Reference.X), Children = [value.Object] };
        signIn = SignInPanel.Build(signedIn: new(() => gate!.AuthenticatedNewUser()), close: () => flow!.OnBackButtonPressed());
        signIn.Alpha = 0;
        currencies = choices.Over(pages, value.Becomes, returned: () => steps.Show(StepsBar.Currency));
        shown = Animator.InRealTime(
            new State("Coming").To("Sign-in", "Sign-in").To("Pages", "Pages"),
            new State("Sign-in", signIn.FadeTo(1, 0.2f).At(0, friends.FadeTo(0, 0.15f))).To("Pages", "Pages"),
            new State("Pages", signIn.FadeTo(0, 0.12f).At(0.1f, pages.FadeTo(1, 0.25f)).At(0.1f, friends.FadeTo(1, 0.25f)).At(0.1f, balance.FadeTo(1, 0.25f))));
        progress = Progress();
        lightning = invoices.Flow(turning);
        flow = Flow();
        survey.CashOutHandler = lightning.cashOutUI = screen = Screen();
        lightning.cashOutScript = flow;
        gate = new()
        {
            authHandler = signIn.Get<AuthHandler>()!, cashOut = flow, cashOutUI = screen, progressUi = progress, tovraPointsDisplay = value.Display,
            goToCashOut = new(() => shown.Fire("Pages")), finishedAuthGoToCashOut = new(value.Begin, () => shown.Fire("Pages"), () => steps.Show(StepsBar.Platform)),
        };
    }

    /// <summary>The view, hidden.</summary>
    /// <param name="wall">What is behind the dashboard.</param>
    public static SceneObject Build(Wall wall)
    {
        var it = new CashOutScreen();
        return new("Cash-out")
        {
            Area = Area.Fill(),
            Components =
            [
                new UIView { ShownBy = "cashout", StartsHidden = true, Shown = new(it.Open), Arrived = new(it.gate.InterfaceShown) },
                new Wall.Next(wall), it.shown, it.currencies, it.progress, it.lightning, it.flow, it.screen, it.gate,
            ],
            Children = [it.friends, it.pages, it.choices.Panel, it.balance, it.signIn, it.steps.Build(Area.Top(-110, 700, 150)), it.country, it.survey.Object, it.loading],
        };
    }

    // The view begins to come, and what is known already comes with it.
    void Open()
    {
        UIController.Instance!.PrepareTurn(UIController.View.CashOut, UIController.HideAnimation.ToBottom, UIController.View.Dashboard, UIController.ShowAnimation.FromTop);
        var isGuest = !Auth.User.IsStandardAccount;
        steps.Begin(signsIn: isGuest);
        if (turning.StateName() == PageWays.Opening)
        {
            balance.Alpha = friends.Alpha = isGuest ? 0 : 1;
            signIn.Alpha = 1 - balance.Alpha;
            if (!isGuest) value.Begin();
        }
        else
        {
            balance.Alpha = 0;
            turning.Set(EndPages.IsSending, true); // The view is back from the code, which was right.
        }
        if (isGuest) gate.authHandler.ToStep(0);
        gate.CashOutWindowOpened();
    }

    // What the logic gets of the screen.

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
        Value = new() { PointsAmount = value.Points, TopLabel = value.Above, BitcoinAmount = value.Value, BottomLabel = value.Below },
        Address = address.Form, Last = ends.Last,
        Choice = new()
        {
            PlatformContainer = choices.Platforms, PlatformTemplate = ChoicePages.PlatformRow,
            CurrencySelectionTitle = choices.Platform, CurrencySelectionAnimator = currencies,
            CurrencyContainer = choices.Currencies, CurrencyTemplate = ChoicePages.CurrencyRow,
            BackToCurrencyScreen = back.Get<Button>()!, backButtonSprite = Icons.Sprite("back"),
        },
    };

    CashOutUI Screen() => new()
    {
        UIAnimator = turning, ProcessingAnimator = ends.ProcessingAnimator, Loading = loading, lightningCashOut = lightning,
        BackButton = back.Get<Button>()!, BackButtonCurrencyPanel = choices.Back.Get<Button>()!,
        closeButtonSprite = Icons.Sprite("close"), backButtonSprite = Icons.Sprite("back"),
        Address = address.Form,
        UnavailableCashoutReason = ends.Reason, NotEnoughPointsText = ends.NotEnoughText, Slider = ends.Progress, completeBody = ends.ProcessingNote,
        lightningPromotedWalletOfferButton = ends.Offer.Get<Button>()!, promotedWalletPopupTemplate = OfferWindow.Template,
        OpinionSurveyContainer = survey, CountrySelectWindow = country,
    };
}
