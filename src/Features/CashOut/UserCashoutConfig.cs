namespace TovraSDK;

/// <summary>Whether and how the player can cash out. Dictionaries are as they were sent.</summary>
public sealed class UserCashoutConfig
{
    static readonly IReadOnlyDictionary<string, object?> none = new Dictionary<string, object?>();

    /// <summary>What holds until the back end has answered.</summary>
    public static UserCashoutConfig Empty { get; } = new()
    {
        ErrorCode = "NO_AUTH",
        NextCashoutAvailableAt = (long)TimeSpan.FromDays(365).TotalMilliseconds,
        MinRequiredPoints = 999_999_999,
        Currencies = none,
        Platforms = none,
        LastCashoutEmails = none,
        LightningWalletRecs = none,
        LightningWalletWhiteList = none,
        PendingReviewMessage = "",
    };

    public bool IsCashoutAvailable { get; private init; }

    /// <summary>When the next cash-out becomes possible, in milliseconds since 1970.</summary>
    public long NextCashoutAvailableAt { get; private init; }

    /// <summary>Why there is none now: BELOW_MINIMUM_POINTS, TOO_SOON, NO_PLATFORM, NO_AUTH; else NONE.</summary>
    public string? ErrorCode { get; private init; }

    /// <summary>Where the last payout went.</summary>
    public string? LastWithdrawEmail { get; private init; }

    public int MinRequiredPoints { get; private init; }

    public double ExchangeRate { get; private init; }

    public double BitcoinExchangeRate { get; private init; }

    public LastCashOut? LastCashOut { get; private init; }

    /// <summary>The currencies, by key.</summary>
    public IReadOnlyDictionary<string, object?>? Currencies { get; private init; }

    /// <summary>The ways of payment, by name in lower case.</summary>
    public IReadOnlyDictionary<string, object?>? Platforms { get; private init; }

    /// <summary>Where the last payout went, by way of payment.</summary>
    public IReadOnlyDictionary<string, object?>? LastCashoutEmails { get; private init; }

    public IReadOnlyDictionary<string, object?>? LightningWalletRecs { get; private init; }

    /// <summary>The Lightning wallets that are offered.</summary>
    public IReadOnlyDictionary<string, object?>? LightningWalletWhiteList { get; private init; }

    /// <summary>What the player reads while a cash-out is under review.</summary>
    public string? PendingReviewMessage { get; private init; }

    /// <summary>Whether the player has cashed out before.</summary>
    public bool HasCashedOutBefore => !string.IsNullOrEmpty(LastWithdrawEmail);

    /// <summary>Reads the reply: all of it, or it fails.</summary>
    public static UserCashoutConfig From(CallResult result)
    {
        var data = result.Reply(nameof(UserCashoutConfig));
        data.LogIfMissingKeys("UserCashoutConfig::From", "isCashoutAvailable", "nextCashoutAvailableAt", "unavailableCashoutCode",
            "minRequiredPoints", "exchangeRate", "bitcoinExchangeRate", "currencies", "platforms", "lastCashoutEmails");
        var last = data.Dictionary("lastCashout");
        return new()
        {
            IsCashoutAvailable = data.RequiredFlag("isCashoutAvailable"),
            NextCashoutAvailableAt = data.Long("nextCashoutAvailableAt"),
            ErrorCode = data.Text("unavailableCashoutCode"),
            LastWithdrawEmail = (last ?? throw new ArgumentException("UserCashoutConfig::From: result is missing the last cash-out")).Text("cashoutEmail"),
            LastCashOut = LastCashOut.From(last),
            MinRequiredPoints = data.Int("minRequiredPoints"),
            ExchangeRate = data.RequiredDouble("exchangeRate"),
            BitcoinExchangeRate = data.RequiredDouble("bitcoinExchangeRate"),
            Currencies = data.Dictionary("currencies"),
            Platforms = data.Dictionary("platforms"),
            LastCashoutEmails = data.Dictionary("lastCashoutEmails"),
            LightningWalletRecs = data.Dictionary("lightningWalletRecs"),
            LightningWalletWhiteList = data.Dictionary("lightningWalletWhitelist"),
            PendingReviewMessage = data.Text("pendingReviewMessage"),
        };
    }

    /// <summary>The values, for the log.</summary>
    public override string ToString() =>
        $"IsCashoutAvailable: {IsCashoutAvailable}, NextCashoutAvailableAt: {NextCashoutAvailableAt}, ErrorCode: {ErrorCode}, " +
        $"LastWithdrawEmail: {LastWithdrawEmail}, LastCashOut: {LastCashOut}, MinRequiredPoints: {MinRequiredPoints}, " +
        $"ExchangeRate: {ExchangeRate}, BitcoinExchangeRate: {BitcoinExchangeRate}, " +
        $"Currencies: '{Values(Currencies)}' , Platforms : '{Values(Platforms)}'";

    static string Values(IReadOnlyDictionary<string, object?>? entries) =>
        string.Join(';', (entries ?? none).Values.Select(value => value ?? "<null>"));
}
