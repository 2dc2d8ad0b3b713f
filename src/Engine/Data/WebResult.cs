using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Pelmora.Engine;

/// <summary>How a web request ended. The status is 0 when no answer came; the body is empty when a sink took it.</summary>
public sealed record WebResult(int Status, byte[] Body, string? Error = null)
{
    /// <summary>Whether the whole answer came and is no error answer.</summary>
    [MemberNotNullWhen(false, nameof(Error))]
    public bool Succeeded => Error is null;

    /// <summary>The body as text. An error answer keeps its body here, too.</summary>
    public string Text => Encoding.UTF8.GetString(Body);
}
