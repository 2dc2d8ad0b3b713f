using System.Security.Cryptography;

namespace RizizeZUZ;

/// <summary>Writes the body of a web answer to a file and computes its digest on the way.</summary>
public sealed class DownloadHandlerFileHash : WebSink
{
    readonly SHA256 sha256 = SHA256.Create();
    readonly CryptoStream stream;
    Sha256Hash? hash;

    /// <summary>Creates or empties the file; its folder must be there.</summary>
    public DownloadHandlerFileHash(string filePath, int bufferSize) : base(bufferSize) =>
        stream = new(File.Create(filePath), sha256, CryptoStreamMode.Write);

    /// <summary>Whether the whole body has come.</summary>
    public bool IsDone => hash is not null;

    /// <summary>The digest of what is in the file, once the whole body has come.</summary>
    public Sha256Hash Hash => hash ?? throw new InvalidOperationException("download is not finished");

    /// <summary>Creates or empties the file, with its folder, off the main thread.</summary>
    public static Task<DownloadHandlerFileHash> CreateAsync(string filePath, int bufferSize) => Task.Run(() =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(filePath))!);
        return new DownloadHandlerFileHash(filePath, bufferSize);
    });

    protected override bool Receive(ReadOnlySpan<byte> piece)
    {
        stream.Write(piece);
        return true;
    }

    protected override void Complete()
    {
        stream.Close();
        hash = Sha256Hash.Create(sha256);
    }

    public override void Dispose()
    {
        stream.Dispose();
        sha256.Dispose();
    }
}
