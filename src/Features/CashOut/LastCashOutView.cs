using System.Globalization;

namespace TovraSDK;

/// <summary>Tells the player how the last cash-out stands and when the next one is possible, and the back end that the player knows.</summary>
public sealed record LastCashOutView
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LastCashOutView>();

    readonly Countdown untilNext = new();

    /// <summary>Seen once the time until the next cash-out is counted down.</summary>
    public required SceneObject ResetTimer { get; init; }

    public required Label ResetTime { get; init; }

    /// <summary>Tell of a cash-out that the player knows of.</summary>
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

    /// <summary>Counts down to the next cash-out, in milliseconds since 1970.</summary>
    public void UpdateNextCashoutTimer(long next)
    {
        if (untilNext.Show(next, ResetTime)) ResetTimer.Active = true;
        else ResetTime.Text = "now";
    }

    /// <summary>Says what is on its way; none when the back end can't be asked.</summary>
    /// <param name="last">The cash-out.</param>
    /// <param name="where">Where it will be, if not in an account at its platform.</param>
    public void ShowOnItsWay(LastCashOut? last, string? where = null) => (CompleteAvailableTitle.Text, CompleteAvailableBody.Text) = last is null
        ? ("Your cash-out is on its way", "This can take a few minutes.")
        : ($"Your {last.CryptoName} is on its way",
            $"<color=#00B5D0>{last.CryptoAmount}</color> <color=#00B5D0>{last.CryptoSymbol}</color> will be in your {where ?? $"{last.Platform} account"}\nin minutes.");

    /// <summary>Says what has arrived, for a player who knows of it and for one who doesn't.</summary>
    public void ShowArrived(LastCashOut last)
    {
        var date = last.Date.ToString("MMMM dd, yyyy", CultureInfo.InvariantCulture);
        CompleteTitle.Text = LastCashOutAmount.Text = string.IsNullOrEmpty(last.CryptoAmount) ? $"{last.AmountBTC} BTC" : $"{last.CryptoAmount} {last.CryptoSymbol}";
        (LastCashOutBody.Text, CompleteBody.Text) = last.IsLightning
            ? ($"was sent to your lightning wallet on {date}.", $"was sent to your lightning wallet on {date}")
            : ($"was sent to your {last.Platform} address on {date}.", $"was sent to your {last.Platform} account (<color=yellow>{last.CashOutEmail}</color>) on {date}.");
        LastCashOutSubtext.Text = string.IsNullOrEmpty(last.CashOutEmail) ? "" : "You have an email with the details.";
    }

    /// <summary>Has the device tell the player when the next cash-out is possible.</summary>
    public static void SendNotification(UserCashoutConfig config)
    {
        var next = DateTimeOffset.FromUnixTimeMilliseconds(config.NextCashoutAvailableAt);
        if (next > App.Clock.GetUtcNow()) NotificationHandler.SendNotification(NotificationHandler.NotificationId.CashOutAvailable, App.LocalTime(next));
    }

    /// <inheritdoc cref="NotifyCashOutID"/>
    public static async void NotifyCashOutComplete()
    {
        try
        {
            await NotifyCashOutID();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(NotifyCashOutComplete));
        }
    }

    /// <summary>Tells the back end that the player knows, so that it isn't told again.</summary>
    public static async Task NotifyCashOutID()
    {
        if (UserDataManager.Instance.LastUserCashoutConfig?.LastCashOut?.CashOutID is not { Length: > 0 } id)
        {
            log.LogError("unable to notify cash out complete, last cash out id is null");
            return;
        }
        await CloudFunctions.CallHttpsFunctionAsync("userNotifiedOfCashout", new() { ["cashoutId"] = id });
        DashboardManager.Instance?.RefreshUI(updateUrc: true);
    }
}
