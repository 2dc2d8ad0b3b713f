using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

// Which wallets are on offer: those of the catalogue that the back end allows, each with what it says of them.
public sealed partial class LightningCashOut
{
    /// <summary>What is offered with a wallet.</summary>
    /// <param name="Wallet">The wallet.</param>
    /// <param name="PromoOfferText">Says it in a few words; may be empty.</param>
    /// <param name="PromoOfferTextBgColor">The ground of that text.</param>
    /// <param name="BannerUrls">Pictures in the wallet's row.</param>
    /// <param name="DetailUrls">Pictures that tell more before the cash-out.</param>
    /// <param name="CashoutUrls">Pictures that tell more after the cash-out.</param>
    public sealed record PromotedWallet(
        LightningWallet Wallet, string PromoOfferText, IOptional<Color> PromoOfferTextBgColor,
        IReadOnlyList<string> BannerUrls, IReadOnlyList<string> DetailUrls, IReadOnlyList<string> CashoutUrls);

    /// <summary>Whether a wallet is promoted, and with what. The page has to be open.</summary>
    public bool IsPromotedWallet(LightningWallet? wallet, [NotNullWhen(true)] out PromotedWallet? promotedWalletDetails, out bool recommended)
    {
        if (supportedWallets.Count == 0)
            log.LogError("IsPromotedWallet called with no supported wallets. This method can only be called if Setup was used to initialize the LightningCashOut. Use the other IsPromotedWallet method");
        var isOffered = supportedWallets.Count > 0 && wallet is not null;
        recommended = isOffered && recommendedWallets.Any(it => it.WalletID == wallet!.WalletID);
        promotedWalletDetails = isOffered ? promotedWallets.FirstOrDefault(it => it.Wallet.WalletID == wallet!.WalletID) : null;
        return promotedWalletDetails is not null;
    }

    /// <summary>Whether a wallet is promoted, and with what, by what the back end allows.</summary>
    public bool IsPromotedWalletNoAssumeSetup(
        string walletId, IReadOnlyDictionary<string, object?> supportedWallets, [NotNullWhen(true)] out PromotedWallet? promotedWalletDetails, out bool recommended)
    {
        recommended = GetRecommendedWallets(supportedWallets).Any(it => it.WalletID == walletId);
        promotedWalletDetails = GetPromotedWallets(supportedWallets).FirstOrDefault(it => it.Wallet.WalletID == walletId);
        return promotedWalletDetails is not null;
    }

    IEnumerable<LightningWallet> GetSupportedWallets(IReadOnlyDictionary<string, object?> allowed) => lightningConfig.SupportedWallets
        .Where(wallet => allowed.ContainsKey(wallet.WalletID) && !wallet.IsPseudoWallet && walletConfig.SupportedWallets.Any(known => known.WalletID == wallet.WalletID))
        .OrderBy(wallet => Order(wallet, allowed));

    List<LightningWallet> GetRecommendedWallets(IReadOnlyDictionary<string, object?> allowed) =>
        [.. GetSupportedWallets(allowed).Where(wallet => Is("recommended", Entry(wallet, allowed)))];

    List<PromotedWallet> GetPromotedWallets(IReadOnlyDictionary<string, object?> allowed) =>
        [.. GetSupportedWallets(allowed).Where(wallet => Is("promoted", Entry(wallet, allowed), otherwise: false)).Select(wallet => Read(wallet, Entry(wallet, allowed)))];

    static PromotedWallet Read(LightningWallet wallet, IReadOnlyDictionary<string, object?> entry)
    {
        return new(wallet, entry.TextOrEmpty("promoOfferText"),
            Color.TryParse(entry.TextIfAny("promoOfferTextBgColor"), out var color) ? Optional.Of(color) : Optional.Empty<Color>(),
            Addresses("promoBannerUrls"), Addresses("promoDetailUrls"), Addresses("promoCashoutUrls"));

        IReadOnlyList<string> Addresses(string key)
        {
            if (entry.GetValueOrDefault(key) is not IReadOnlyList<object?> all) return [];
            if (all.All(it => it is string)) return [.. all.Cast<string>()];
            log.LogError($"failed to retrieve {key} for {wallet.WalletID}: not all are texts");
            return [];
        }
    }

    static int Order(LightningWallet wallet, IReadOnlyDictionary<string, object?> allowed)
    {
        var entry = Entry(wallet, allowed);
        try
        {
            return entry.Int("order");
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException)
        {
            log.Log(e, "GetOrderedWallets");
            return 0;
        }
    }

    static IReadOnlyDictionary<string, object?> Entry(LightningWallet wallet, IReadOnlyDictionary<string, object?> allowed) =>
        allowed[wallet.WalletID] as IReadOnlyDictionary<string, object?> ?? throw new InvalidDataException($"What is said of {wallet.WalletID} isn't readable.");

    static bool Is(string key, IReadOnlyDictionary<string, object?> entry, bool? otherwise = null) =>
        entry.GetValueOrDefault(key, otherwise) as bool? ?? throw new InvalidDataException($"\"{key}\" is neither true nor false.");
}
