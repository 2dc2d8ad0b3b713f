namespace Pelmora.Server;

/// <summary>A game of ours that isn't out yet. Its pictures come from "tools/Clips".</summary>
/// <param name="Name">Its name; that of its files and its page is the same in lower case.</param>
/// <param name="About">What one does in it.</param>
sealed record PromotedGame(string Name, string About)
{
    public static readonly PromotedGame
        Tavilo = new("Tavilo", "One pancake after another slides in. Drop each at the right moment and build a tower that never ends."),
        Munpoli = new("Munpoli", "Hop from island to island with a little monster that can't stand still, and catch every star on the way."),
        Plovika = new("Plovika", "Fruits drift by in soap bubbles. Burst one after another and let none get away.");

    public static readonly PromotedGame[] All = [Tavilo, Munpoli, Plovika];

    public string BundleId => "com.tovra." + Word;

    /// <summary>Where its page is.</summary>
    public string Path => "/games/" + Word;

    public Media Picture => Media.At($"promotion/{Word}.png");

    public Media Clip => Media.At($"promotion/{Word}.json");

    public Page Page => Page.Of(Name, Html.Of($"""
        <h2>Coming soon</h2>
        <p>{About}</p>
        <p>{Name} isn't out yet: we are still making it.</p>
        """));

    string Word => Name.ToLowerInvariant();

    /// <summary>The game whose page has a path, or none.</summary>
    public static PromotedGame? At(string path) => Array.Find(All, game => game.Path == path);
}
