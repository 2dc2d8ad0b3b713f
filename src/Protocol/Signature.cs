using System.Collections;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Pelmora.Protocol;

/// <summary>The text <c>sig</c> of a call, which tells the back end that this app made it for this user.</summary>
public static class Signature
{
    /// <summary>The key of the signature in the call's data.</summary>
    public const string Key = "sig";

    static readonly Comparer<string> inOrder = Comparer<string>.Create((a, b) =>
        StringComparer.OrdinalIgnoreCase.Compare(a, b) is var order and not 0 ? order : string.CompareOrdinal(a, b));

    /// <summary>Signs what will be sent. A signature that is in there already doesn't count.</summary>
    public static string Of(IReadOnlyDictionary<string, object?> data, string uid, string secret)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in data.OrderBy(entry => entry.Key, inOrder))
        {
            if (key is not (Key or "debug-uniqueid")) Append(text, value);
        }
        return Convert.ToBase64String(SHA1.HashData(Encoding.UTF8.GetBytes(text.Append(uid).Append(secret).ToString())));
    }

    static void Append(StringBuilder text, object? value)
    {
        if (value is IDictionary inner)
        {
            foreach (var key in inner.Keys.Cast<string>().Order(inOrder)) Append(text, inner[key]);
        }
        else
        {
            text.Append(value is double number ? number.ToString("G15", CultureInfo.InvariantCulture) : Convert.ToString(value, CultureInfo.InvariantCulture));
        }
    }
}
