namespace Pelmora.Server;

/// <summary>What a player thinks of us, as told after each cash-out.</summary>
sealed class Feedback() : AccountRecord<Feedback>("feedback")
{
    public List<Opinion> Opinions { get; set; } = [];

    public static Fields Answer(Call call)
    {
        var stars = call.Number("stars");
        if (stars is not (1 or 2 or 3 or 4 or 5)) throw new CallFailed(FunctionError.InvalidArgument, "There are one to five stars.");
        call.Get<Feedback>().Opinions.Add(new() { At = call.Now, Stars = (int)stars, Text = call.Text("text") });
        return [];
    }

    /// <summary>Guests can't cash out, so they are never asked.</summary>
    public override void TakeFrom(Feedback guest) { }
}

/// <summary>What a player thought one day.</summary>
sealed class Opinion : Kept
{
    public DateTimeOffset At { get; set; }

    /// <summary>From 1 to 5.</summary>
    public int Stars { get; set; }

    public string Text { get; set; } = "";
}
