using System.Globalization;
using System.Text;

namespace Pelmora.Server;

/// <summary>Writes each mail as a file that every mail program can open, and tells whoever runs the back end of it.</summary>
sealed class Outbox(BackendOptions options)
{
    static readonly TimeSpan life = TimeSpan.FromDays(1);

    readonly string folder = Path.Combine(options.Folder, "outbox");

    /// <summary>Sends a mail on behalf of an account, with which it goes.</summary>
    public void Send(Mail mail, Account account)
    {
        Directory.CreateDirectory(folder);
        foreach (var old in new DirectoryInfo(folder).EnumerateFiles("*.eml").Where(file => DateTime.UtcNow - file.LastWriteTimeUtc > life)) old.Delete();

        var now = options.Clock.GetUtcNow();
        var name = string.Create(CultureInfo.InvariantCulture, $"{now:yyyy-MM-dd HH-mm-ss-fff} {account.Uid} {Guid.NewGuid():N}.eml");
        PrivateFile.Write(Path.Combine(folder, name), Encoding.UTF8.GetBytes(Format(mail, now)));
        options.Mailed?.Invoke(mail);
    }

    /// <summary>Removes the mails of an account that is gone.</summary>
    public void Forget(Account account)
    {
        if (!Directory.Exists(folder)) return;
        foreach (var mail in Directory.GetFiles(folder, $"* {account.Uid} *")) File.Delete(mail);
    }

    static string Format(Mail mail, DateTimeOffset now) => string.Join("\r\n",
        "From: Tovra <tovra@localhost>",
        "To: " + mail.To,
        "Subject: " + mail.Title,
        now.ToString("'Date: 'ddd, dd MMM yyyy HH:mm:ss +0000", CultureInfo.InvariantCulture),
        "MIME-Version: 1.0",
        "Content-Type: text/plain; charset=utf-8",
        "Content-Transfer-Encoding: 8bit",
        "",
        mail.Text,
        mail.Link?.AbsoluteUri ?? "");
}
