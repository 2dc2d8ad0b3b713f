namespace Pelmora.Server;

/// <summary>Turns all streak points of the caller into points; the next time is some days later.</summary>
static class StreakRedemption
{
    public static Fields Answer(Call call)
    {
        var player = call.Player;
        var status = call.Now < player.StreakRedeemableAt ? "TOO_SOON" : player.StreakPoints < 1 ? "BELOW_MINIMUM_POINTS" : "REDEEMED";
        var redeemed = status is "REDEEMED" ? player.StreakPoints : 0;
        if (redeemed > 0)
        {
            call.Book("Streak points", redeemed);
            (player.StreakPoints, player.StreakRedeemableAt) = (0, call.Now.AddDays(Content.StreakRedeemDays));
        }
        return new() { ["status"] = status, ["redeemedStreakPoints"] = redeemed, ["updatedTovraPoints"] = player.Points };
    }
}
