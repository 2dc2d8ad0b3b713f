using Pelmora.Server;
using TovraSDK.Constants;

namespace Pelmora.Start;

/// <summary>
/// Starts the back end inside this process, unless the environment names another one: its address in PELMORA_SERVER, and what calls
/// are signed with in PELMORA_SERVER_SECRET. The back end in this process ends with the app, and keeps its things with the maker's
/// other apps, so that they all know the same accounts. With PELMORA_ADS set to NA it lets no app show ads.
/// </summary>
static class LocalBackEnd
{
    static Task<Backend>? backend;
    static string? told;

    static LocalBackEnd() => App.OnReset(Stop);

    public static void Start()
    {
        var other = Environment.GetEnvironmentVariable("PELMORA_SERVER");
        if (string.IsNullOrEmpty(other))
        {
            Connect(backend = Backend.StartAsync(new(Path.Combine(Family.Folder, "server"))
            {
                Clock = App.Clock,
                HasAds = Environment.GetEnvironmentVariable("PELMORA_ADS") is not "NA",
                Failed = Hear,
                Mailed = mail => MainThread.Post(() => Deliver(mail)),
                Providers = Providers.SettingsOf,
            }));
        }
        else if (Uri.TryCreate(other, UriKind.Absolute, out var address) && address.Scheme is "http" or "https")
        {
            HostedApp.Connect(address, Environment.GetEnvironmentVariable("PELMORA_SERVER_SECRET") ?? "", isOwn: false);
        }
        else
        {
            Log.Error($"PELMORA_SERVER is no address such as http://127.0.0.1:5080: {other}");
            HostedApp.GiveUp();
        }
    }

    // Running calls come to their end; what they did is stored.
    static void Stop()
    {
        if (backend is null) return;
        Task.WaitAny(backend); // The back end may still be starting when the player quits at once.
        if (backend.IsCompletedSuccessfully) backend.Result.DisposeAsync().AsTask().Wait();
        (backend, told) = (null, null);
    }

    static async void Connect(Task<Backend> start)
    {
        try
        {
            var own = await start;
            HostedApp.Connect(own.Address, own.SignatureSecret);
            if (own.Repair is { } repair) DamageNews.Tell("points", repair.CopyOf);
        }
        catch (OutdatedException error)
        {
            Log.Error(error.Message);
            HostedApp.GiveUp(HostedStatus.Outdated);
        }
        catch (DiskException error)
        {
            Log.Error(error.Message);
            HostedApp.GiveUp(error.IsFull ? HostedStatus.DiskFull : HostedStatus.AccessDenied);
        }
        catch (Exception error)
        {
            Log.Exception(error);
            HostedApp.GiveUp();
        }
    }

    static void Hear(Exception error)
    {
        Log.Exception(error);
        if (DiskException.Behind(error) is { } disk) MainThread.Post(() => TellOnce(disk));
    }

    static void TellOnce(DiskException disk)
    {
        var (title, remedy) = disk.IsFull
            ? ("The disk is full", "Please free some space on this device.")
            : ("Nothing can be saved", $"Please make sure that you may read and change everything in {Family.NearestFolder}.");
        if (told == title) return;
        told = title;
        Alert.Tell(title, $"What you do now can't be saved. {remedy}");
    }

    /// <summary>Shows a mail as a phone would, since the player has no mailbox here.</summary>
    static void Deliver(Mail mail)
    {
        Action? open = mail.Link is { } link ? () => Links.Open(link.AbsoluteUri) : null;
        if (mail.Code is { } code) Banner.Bring(mail.Title, mail.Text, "Copy", () => Clipboard.Text = code);
        else if (mail.IsAwaited && open is not null) Banner.Bring(mail.Title, mail.Text, "Open", open);
        else Banner.Tell(mail.Title, mail.Text, open);
    }
}
