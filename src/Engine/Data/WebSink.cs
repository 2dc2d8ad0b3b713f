namespace Pelmora.Engine;

/// <summary>Takes the body of a web answer piece by piece, on a worker thread. Whoever made it disposes it.</summary>
public abstract class WebSink(int bufferSize = 64 * 1024) : IDisposable
{
    internal int BufferSize => bufferSize;

    /// <summary>Takes the next piece, valid only during the call. Answering false stops the transfer, which then has failed.</summary>
    protected internal abstract bool Receive(ReadOnlySpan<byte> piece);

    /// <summary>Called once when the whole body has come, an empty one too; never after a failure.</summary>
    protected internal virtual void Complete() { }

    /// <summary>Releases what the sink holds.</summary>
    public virtual void Dispose() { }
}

sealed class MemorySink : WebSink
{
    readonly MemoryStream body = new();

    public byte[] Body => body.ToArray();

    protected internal override bool Receive(ReadOnlySpan<byte> piece)
    {
        body.Write(piece);
        return true;
    }
}

/// <summary>Replaces a file once the first piece is there, so that an error answer leaves the old file alone.</summary>
public sealed class FileSink(string path) : WebSink
{
    FileStream? file;

    protected internal override bool Receive(ReadOnlySpan<byte> piece)
    {
        (file ??= Create()).Write(piece);
        return true;
    }

    // Closing writes the last bytes: where the disk is full, it must fail here and not in Dispose.
    protected internal override void Complete() => (file ??= Create()).Close();

    public override void Dispose() => file?.Dispose();

    FileStream Create()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        return File.Create(path);
    }
}
