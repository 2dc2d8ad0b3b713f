namespace Pelmora.Server;

/// <summary>What the back end writes to a player.</summary>
/// <param name="To">The player's address.</param>
/// <param name="Title">The subject.</param>
/// <param name="Text">What the player reads below it.</param>
public sealed record Mail(string To, string Title, string Text)
{
    /// <summary>The code that it brings, if any.</summary>
    public string? Code { get; init; }

    /// <summary>The page to which it leads, if any.</summary>
    public Uri? Link { get; init; }

    /// <summary>Whether the player has asked for it just now and needs it to go on.</summary>
    public bool IsAwaited { get; init; }
}
