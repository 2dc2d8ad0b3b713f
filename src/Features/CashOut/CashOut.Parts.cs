namespace TovraSDK;

// What the scene gives to the cash-out.
public sealed partial class CashOut
{
    public required CashOutProgressUI progressUI { get; init; }
    public required LightningCashOut lightningCashOut { get; init; }

    /// <summary>Covers the view while the player has to wait.</summary>
    public required SceneObject Loading { get; init; }

    /// <summary>The balance.</summary>
    public required Label PointsAmount { get; init; }

    /// <summary>What the balance becomes, between the two lines that explain it.</summary>
    public required Label BitcoinAmount { get; init; }

    public required Label TopLabel { get; init; }
    public required Label BottomLabel { get; init; }

    /// <summary>Seen as long as the time until the next cash-out is counted down.</summary>
    public required SceneObject ResetTimer { get; init; }

    public required Label ResetTime { get; init; }

    /// <summary>Tell of the last cash-out, which the player knows of.</summary>
    public required Label LastCashOutAmount { get; init; }

    /// <inheritdoc cref="LastCashOutAmount"/>
    public required Label LastCashOutBody { get; init; }

    /// <inheritdoc cref="LastCashOutAmount"/>
    public required Label LastCashOutSubtext { get; init; }

    /// <summary>Tell that a cash-out has arrived.</summary>
    public required Label CompleteTitle { get; init; }

    /// <inheritdoc cref="CompleteTitle"/>
    public required Label CompleteBody { get; init; }

    /// <summary>Tell that a cash-out is on its way.</summary>
    public required Label CompleteAvailableTitle { get; init; }

    /// <inheritdoc cref="CompleteAvailableTitle"/>
    public required Label CompleteAvailableBody { get; init; }

    /// <summary>Where the payout goes.</summary>
    public required TextInput EmailInputField { get; init; }

    /// <summary>Says what is wrong with the address.</summary>
    public required Label ErrorText { get; init; }

    /// <summary>Holds the platforms.</summary>
    public required SceneObject PlatformContainer { get; init; }

    /// <summary>One of them, with a button.</summary>
    public required Template<Platform> PlatformTemplate { get; init; }

    /// <summary>Names the platform above its currencies.</summary>
    public required Label CurrencySelectionTitle { get; init; }

    /// <summary>Shows the currencies at "OpenCurrency", makes way at "NextPage" and comes back at "Return".</summary>
    public required Animator CurrencySelectionAnimator { get; init; }

    /// <summary>Holds the currencies.</summary>
    public required SceneObject CurrencyContainer { get; init; }

    /// <summary>One of them, with a button.</summary>
    public required Template<Currency> CurrencyTemplate { get; init; }

    /// <summary>Leads back to the currencies.</summary>
    public required Button BackToCurrencyScreen { get; init; }

    public required Sprite backButtonSprite { get; init; }
}
