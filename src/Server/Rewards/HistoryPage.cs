using System.Globalization;

namespace Pelmora.Server;

/// <summary>The page that tells where the caller's points have come from and gone to.</summary>
static class HistoryPage
{
    static readonly NumberFormatInfo numbers = new() { NumberGroupSeparator = "\u00a0", NegativeSign = "\u2212" };

    public static Page Of(Call call)
    {
        var days = call.Get<History>().Lines.GroupBy(line => line.Day).Select((day, place) => Html.Of($"""
            <section class="card lines" style="--place:{place + 1}">
            <h2>{Day.Name(day.Key, call.Player.Day)}</h2>
            {day.Select(Line)}
            </section>
            """)).ToArray();
        return GamePage.Of("Points history", Html.Of($"""
            <div class="balance">{GamePage.Icon("coin")} {Number(call.Player.Points)}</div>
            {(days is [] ? [Html.Of($"""<p class="quiet" style="text-align:center">Each point you win will have its line here.</p>""")] : days)}
            {(days is [] ? default : GamePage.End("That's all so far"))}
            """));
    }

    static Html Line(HistoryLine line) => Html.Of($"""
        <span>{line.Reason}{(line.Times > 1 ? Html.Of($""" <span class="quiet">× {line.Times}</span>""") : default)}</span>
        <b class="{(line.Points < 0 ? "less" : "more")}">{(line.Points > 0 ? "+" : "")}{Number(line.Points)}</b>
        """);

    /// <summary>A number of points, as the game writes it.</summary>
    public static string Number(int points) => points.ToString("#,0", numbers);
}
