using System.Globalization;
using System.Net;

namespace Pelmora.Server;

/// <summary>A piece of a page. What stands in braces, <c>Html.Of($"… {name}")</c>, is escaped unless it is such a piece itself, or several.</summary>
readonly record struct Html(string Text)
{
    public static Html Of(FormattableString text) => new(string.Format(null, text.Format, [.. text.GetArguments().Select(Escape)]));

    public override string ToString() => Text;

    static object Escape(object? value) => value switch
    {
        Html html => html.Text,
        IEnumerable<Html> pieces => string.Concat(pieces),
        _ => WebUtility.HtmlEncode(Convert.ToString(value, CultureInfo.InvariantCulture)) ?? "",
    };
}
