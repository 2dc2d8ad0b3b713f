using System.Runtime.InteropServices;

namespace Pelmora.Engine;

/// <summary>
/// The calls that made the last picture, value by value. The next one is compared with them, so that nobody has to tell when
/// something looks different.
/// </summary>
internal sealed class Record
{
    // So many pictures in a row that differ are a movement.
    const int Movement = 3;

    byte[] calls = new byte[1 << 14];
    int length, at, changes;

    /// <summary>Whether the picture is only compared; otherwise it is painted and takes the place of the last one.</summary>
    public bool OnlyCompares { get; private set; }

    /// <summary>Whether the calls so far are others than those of the last picture.</summary>
    public bool Differs { get; private set; }

    /// <summary>Whether something moves, so that comparing before painting would most likely be in vain.</summary>
    public bool Moves => changes >= Movement;

    public void Begin(bool onlyCompares) => (at, OnlyCompares, Differs) = (0, onlyCompares, false);

    public void Add<T>(T call) where T : unmanaged
    {
        if (Differs && OnlyCompares) return;
        var bytes = MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in call));
        var start = at;
        at += bytes.Length;
        Differs = Differs || at > length || !bytes.SequenceEqual(calls.AsSpan(start, bytes.Length));
        if (!Differs || OnlyCompares) return;
        if (at > calls.Length) Array.Resize(ref calls, at * 2);
        bytes.CopyTo(calls.AsSpan(start));
    }

    public void Clear() => length = changes = 0;

    public void End()
    {
        Differs |= at != length;
        if (OnlyCompares) return;
        length = at;
        changes = Differs ? changes + 1 : 0;
    }
}
