namespace TovraSDK;

/// <summary>How many rewards are left in this period.</summary>
public sealed record PartyPowerView
{
    /// <summary>Shows the party power; hidden while nobody plays.</summary>
    public required SceneObject StaminaBar { get; init; }

    /// <summary>The party power, and how much there is in a period.</summary>
    public required Label StaminaTotal { get; init; }

    /// <summary>Fills with the party power that is left.</summary>
    public required Image StaminaFill { get; init; }

    /// <summary>Counts down until all of it is back, unless there is nothing to come back.</summary>
    public required CountdownTimer Refill { get; init; }

    /// <summary>Tells the player what party power is.</summary>
    public static void Explain()
    {
        if (UserDataManager.Instance.UserRewardConfig is not { } rewards) return;
        var back = App.LocalTime(DateTimeOffset.FromUnixTimeMilliseconds(rewards.NextRewardPeriodResetAt));
        Alert.Tell("Party power", $"Each full bar in the game uses up one and brings you points. When none is left, Play waits until all of it is back, at {back:t}.");
    }

    /// <summary>Shows how many rewards are left.</summary>
    public void Show(UserRewardConfig rewards)
    {
        StaminaTotal.Text = $"{rewards.PartyPower}/{rewards.MaxPartyPower}";
        StaminaFill.Fill = (float)rewards.PartyPower / Math.Max(1, rewards.MaxPartyPower);
        var refill = DateTimeOffset.FromUnixTimeMilliseconds(rewards.NextRewardPeriodResetAt);
        if (rewards.PartyPower < rewards.MaxPartyPower && refill > App.Clock.GetUtcNow()) Refill.SetEndTime(refill.UtcDateTime, notifyStart: false);
        else Refill.SetEnded(notify: false);
        Log.Info($"DashboardHandler: Initialized party power to {StaminaTotal.Text}");
    }

    /// <summary>Lets the player know when there is new party power.</summary>
    public static void TellOfRefill(UserRewardConfig rewards)
    {
        var refill = DateTimeOffset.FromUnixTimeMilliseconds(rewards.NextRewardPeriodResetAt);
        if (refill <= App.Clock.GetUtcNow()) return;
        Log.Info("DashboardHandler: Party power notification");
        NotificationHandler.SendNotification(NotificationHandler.NotificationId.PartyPowerRefilled, App.LocalTime(refill));
    }
}
