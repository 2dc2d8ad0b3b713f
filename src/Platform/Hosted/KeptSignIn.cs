using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>
/// The sign-in that outlives the app, in a file that only its user can read. The file is the sign-in: a sister app ends it by deleting it.
/// Each back end has a file of its own, and no other one gets to see it.
/// </summary>
/// <param name="RefreshToken">Opens the account; never to be logged.</param>
/// <param name="User">Who it was when last heard of.</param>
sealed record KeptSignIn(string RefreshToken, AccountUser User)
{
    static Task writing = Task.CompletedTask;
    static volatile bool isThere;

    static KeptSignIn() => App.OnReset(() =>
    {
        writing.Wait(); // Who quits just now must not come back with a sign-in that has been replaced.
        isThere = false;
    });

    /// <summary>Whether the sign-in was there and isn't any more, though nobody has signed out here.</summary>
    public static bool WasTaken => isThere && !File.Exists(LocationOf(Device.BundleId));

    /// <summary>The sign-in to this back end that an app of the family keeps, if there is one.</summary>
    public static KeptSignIn? Read(string bundleId)
    {
        KeptSignIn? kept = null;
        Try("read", () =>
        {
            if (Storage.Read(LocationOf(bundleId)) is { } content) kept = JsonSerializer.Deserialize(content, KeptFormat.Default.KeptSignIn);
        });
        if (kept is not { RefreshToken: not null, User: { Uid: not null, Providers: not null } }) return null;
        isThere |= bundleId == Device.BundleId;
        return kept;
    }

    /// <summary>Keeps a sign-in in place of the last one; the task ends when it is on the disk.</summary>
    /// <param name="account">Who has signed in.</param>
    /// <param name="isNew">
    /// Whether somebody has just signed in. News of an old sign-in don't bring it back when a sister app has ended it, or somebody else has signed in
    /// in another window.
    /// </param>
    public static Task Keep(AccountReply account, bool isNew)
    {
        var content = JsonSerializer.SerializeToUtf8Bytes(new(account.RefreshToken, account.User), KeptFormat.Default.KeptSignIn);
        return Change(path =>
        {
            if (!isNew && isThere && (!File.Exists(path) || (Read(Device.BundleId) is { } kept && kept.User.Uid != account.User.Uid))) return;
            if (Storage.Write(path, content, secret: true)) isThere = true;
        });
    }

    /// <summary>Forgets the sign-in before it returns: whoever signs out and quits must not come back signed in.</summary>
    public static void Forget() => Change(path =>
    {
        File.Delete(path);
        isThere = false;
    }).Wait();

    /// <summary>Ends the sign-in of another app of the family; fails when that can't be done.</summary>
    public static void Take(string bundleId) => File.Delete(LocationOf(bundleId));

    static string LocationOf(string bundleId) =>
        Path.Combine(Family.Folder, bundleId, HostedApp.ServerName is "" ? "sign-in.json" : $"sign-in-{Uri.EscapeDataString(HostedApp.ServerName)}.json");

    static Task Change(Action<string> change)
    {
        var path = LocationOf(Device.BundleId);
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
