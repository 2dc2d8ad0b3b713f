namespace Pelmora.Server;

/// <summary>By what levels bring more for some minutes, once the player starts it.</summary>
sealed record Multiplier(string Id, decimal Factor, int Minutes);

/// <summary>The caller starts a multiplier: once.</summary>
static class MultiplierActivation
{
    public static Fields Answer(Call call)
    {
        if (Array.Find(Content.Multipliers, multiplier => multiplier.Id == call.Text("multiplierId")) is not { } multiplier) return Refusal("Unknown");
        if (Inbox.Take(call, "multiplier", multiplier.Id) is not true and var before) return Refusal(before is null ? "Expired" : "AlreadyActivated");
        call.Player.Multiply(multiplier.Factor, call.Now.AddMinutes(multiplier.Minutes));
        return new() { ["action"] = "Activated", ["multiplierValue"] = (double)call.Player.Multiplier };
    }

    static Fields Refusal(string why) => new() { ["action"] = why };
}
