namespace TovraSDK;

/// <summary>What both dialogs of a battle need.</summary>
public static class BattleUtil
{
    const int LongestName = 15;
    const string Nameless = "You";

    /// <summary>What the player is called: the beginning of the mail address, which is all that is known.</summary>
    public static async Task<string> GetPlayerDisplayNameAsync()
    {
        if (!CloudManager.IsCreated) return Nameless;
        var email = (await Auth.GetUser()).Email ?? "";
        var end = email.IndexOf('@');
        return end <= 0 ? Nameless : email[..Math.Min(end, LongestName)];
    }

    /// <summary>Writes the name as soon as it is known.</summary>
    internal static async void ShowPlayerName(Label label)
    {
        var name = await GetPlayerDisplayNameAsync();
        if (!label.IsDestroyed) label.Text = name;
    }
}
