namespace Pelmora.Screens;

/// <summary>Which picture an alert gets: that of the first row with a word of its heading.</summary>
static class AlertPictures
{
    static readonly (string Icon, string[] Words)[] rows =
    [
        ("offline", ["network", "connection", "timed out", "vpn"]),
        ("alert", ["error", "oops", "fail", "wrong", "invalid", "lost"]),
        ("mail", ["mail"]),
        ("lock", ["password", "closed"]),
        ("clock", ["too many", "hold on", "pending"]),
        ("success", ["success", "complete", "connected", "unlinked", "confirmed", "copied", "restored", "received"]),
        ("gift", ["gift"]),
        ("party-power", ["party power"]),
        ("profile", ["account"]),
        ("help", ["help", "info", "invoice", "sure", "?"]),
    ];

    public static Sprite Of(Alert alert)
    {
        foreach (var (icon, words) in rows)
        {
            if (Array.Exists(words, word => alert.Title.Contains(word, StringComparison.OrdinalIgnoreCase))) return Icons.Sprite(icon);
        }
        return Icons.Sprite(alert.NegativeButton is null ? "alert" : "help");
    }
}
