using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>The sign-in that outlives the app, in a file that only its user can read.</summary>
/// <param name="Server">The back end that it belongs to; no other one gets to see it.</param>
/// <param name="RefreshToken">Opens the account; never to be logged.</param>
/// <param name="User">Who it was when last heard of.</param>
sealed record KeptSignIn(string Server, string RefreshToken, AccountUser User)
{
    static Task writing = Task.CompletedTask;

    static string Location => Path.Combine(Storage.Folder, "sign-in.json");

    /// <summary>The kept sign-in to this back end, if there is one.</summary>
    public static KeptSignIn? Read()
    {
        KeptSignIn? kept = null;
        if (File.Exists(Location)) Try("read", () => kept = JsonSerializer.Deserialize(File.ReadAllBytes(Location), KeptFormat.Default.KeptSignIn));
        return kept is { RefreshToken: not null, User: { Uid: not null, Providers: not null } } && kept.Server == HostedApp.ServerName ? kept : null;
    }

    /// <summary>Keeps a sign-in in place of the last one; the task ends when it is on the disk.</summary>
    public static Task Keep(AccountReply account)
    {
        var content = JsonSerializer.SerializeToUtf8Bytes(new(HostedApp.ServerName, account.RefreshToken, account.User), KeptFormat.Default.KeptSignIn);
        return Change(path => Storage.Write(path, content, secret: true));
    }

    /// <summary>Forgets the sign-in before it returns: whoever signs out and quits must not come back signed in.</summary>
    public static void Forget() => Change(File.Delete).Wait();

    static Task Change(Action<string> change)
    {
        var path = Location;
        return writing = writing.ContinueWith(_ => Try("kept or forgotten", () => change(path)), TaskScheduler.Default);
    }

    static void Try(string what, Action work)
    {
        try { work(); }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The sign-in could not be {what}: {(e is JsonException ? "It is damaged." : e.Message)}"); // No piece of it goes to the log.
        }
    }
}
