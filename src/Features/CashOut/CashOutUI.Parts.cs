namespace TovraSDK;

// What the scene gives to the screen.
public sealed partial class CashOutUI
{
    /// <summary>Leads from page to page.</summary>
    public required Animator UIAnimator { get; init; }

    /// <summary>Moves as long as a cash-out is on its way; off until the page has come.</summary>
    public required Animator ProcessingAnimator { get; init; }

    /// <inheritdoc cref="CashOut.Loading"/>
    public required SceneObject Loading { get; init; }

    /// <summary>Leads back from a page.</summary>
    public required Button BackButton { get; init; }

    /// <summary>Leads back from the currencies.</summary>
    public required Button BackButtonCurrencyPanel { get; init; }

    public required Sprite closeButtonSprite { get; init; }
    public required Sprite backButtonSprite { get; init; }

    /// <summary>Ask whether the player has an account at the platform.</summary>
    public required Label PreCashoutTitle { get; init; }

    /// <inheritdoc cref="PreCashoutTitle"/>
    public required Label PreCashoutBody { get; init; }

    /// <summary>The caption of the answer "no".</summary>
    public required Label CreateAccountButton { get; init; }

    /// <summary>The caption of the answer "yes".</summary>
    public required Label OwnAccountButton { get; init; }

    /// <summary>Ask for the address.</summary>
    public required Label CashoutTitle { get; init; }

    /// <inheritdoc cref="CashoutTitle"/>
    public required Label CashoutSubject { get; init; }

    /// <inheritdoc cref="CashoutTitle"/>
    public required Label CashoutBody { get; init; }

    /// <summary>Takes the address.</summary>
    public required TextInput InputField { get; init; }

    /// <summary>Says what is wrong with the address.</summary>
    public required Label EmailErrorText { get; init; }

    /// <summary>Seen in place of the button as long as there is no address.</summary>
    public required SceneObject GreyCashOutButton { get; init; }

    public required SceneObject CashOutButton { get; init; }

    /// <summary>Says why there is no cash-out.</summary>
    public required Label UnavailableCashoutReason { get; init; }

    public required Label NotEnoughPointsText { get; init; }

    /// <summary>Fills with the points on their way to a cash-out.</summary>
    public required Image Slider { get; init; }

    /// <summary>Says what comes after a cash-out.</summary>
    public required Label completeBody { get; init; }

    /// <summary>Leads to what the wallet of the last cash-out offers.</summary>
    public required Button lightningPromotedWalletOfferButton { get; init; }

    public required Template<LightningPromotedWalletOfferPopupDisplay> promotedWalletPopupTemplate { get; init; }
    public required LightningCashOut lightningCashOut { get; init; }

    /// <summary>Asks what the player thinks.</summary>
    public required OpinionSurveyHandler OpinionSurveyContainer { get; init; }

    /// <summary>Asks where the player lives; off until then.</summary>
    public required SceneObject CountrySelectWindow { get; init; }
}
