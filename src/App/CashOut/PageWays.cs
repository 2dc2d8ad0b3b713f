namespace Pelmora.CashOut;

/// <summary>A page of the cash-out, and when it is seen.</summary>
/// <param name="Page">The page.</param>
/// <param name="Switch">Shows the page; one without a switch shows when no other does.</param>
/// <param name="IsChoice">Whether the player still decides there, and so wants to see the balance.</param>
/// <param name="Extra">What else happens when the page comes.</param>
sealed record PageWay(SceneObject Page, string? Switch, bool IsChoice = true, Timeline? Extra = null);

/// <summary>
/// Leads from page to page. Several switches can be on, and hardly one is switched off again: the first page in the list whose switch is
/// on is seen.
/// </summary>
static class PageWays
{
    /// <summary>The state in which there is no page yet.</summary>
    public const string Opening = "Opening";

    /// <param name="balance">Seen on pages with a choice, and in the middle until there is a page.</param>
    /// <param name="pages">The pages, the most important one first.</param>
    public static Animator Build(ValueBox balance, params PageWay[] pages)
    {
        var opening = new State(Opening);
        State[] states = [.. pages.Select(way => new State(way.Page.Name, Turn(way)))];
        foreach (var from in states.Prepend(opening))
        {
            foreach (var (place, way) in pages.Index())
            {
                if (from.Name == way.Page.Name) continue;
                from.To(way.Page.Name);
                if (from == opening) from.And("ScreenActive");
                if (way.Switch is { } own) from.And(own);
                foreach (var above in pages[..place]) from.And(above.Switch!, on: false);
            }
        }
        // The currencies lie over all pages and come back by themselves, so here that only has to be taken note of.
        var currencies = new State("Pages").To("Pages", "BackToCurrencySelection");
        return new() { RealTime = true, Layers = [[opening, .. states], [currencies]] };

        Timeline Turn(PageWay way)
        {
            var turn = Accounts.AccountPage.Turn(way.Page, pages.Select(other => other.Page)).At(0, balance.Object.FadeTo(way.IsChoice ? 1 : 0, 0.15f)).At(0, balance.MakeRoom());
            return way.Extra is null ? turn : turn.At(0, way.Extra);
        }
    }
}
