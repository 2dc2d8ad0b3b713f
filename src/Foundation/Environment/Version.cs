using System.Globalization;
using System.Text.Json.Serialization;

namespace RizizeZUZ;

/// <summary>The version of a library, as its text resource tells it.</summary>
/// <param name="SDKversion">Three numbers with dots between them.</param>
/// <param name="buildNumber">Grows with each build.</param>
public sealed record Version(string SDKversion, int buildNumber)
{
    /// <summary>
    /// 1 when the first version is higher, -1 when the second is, 0 when they are the same. Both need three numbers; a part is
    /// only read while those before it are the same.
    /// </summary>
    public static int Compare(string ver1, string ver2)
    {
        Log.Info($"Version.Compare() {ver1} {ver2}");
        var (first, second) = (ver1.Split('.'), ver2.Split('.'));
        for (var i = 0; i < 3; i++)
        {
            if (comparePart(first[i], second[i]) is var difference and not 0) return difference;
        }
        return 0;
    }

    /// <summary>1 when the first number is higher, -1 when the second is, 0 when they are the same.</summary>
    public static int comparePart(string part1, string part2)
    {
        var difference = Math.Sign(Number(part1).CompareTo(Number(part2)));
        Log.Info("Version.comparePart() " + difference switch { > 0 => "First bigger", < 0 => "Second bigger", _ => "Equal" });
        return difference;
    }

    static int Number(string part) => int.Parse(part, CultureInfo.InvariantCulture);
}

[JsonSerializable(typeof(Version))]
public sealed partial class VersionFormat : JsonSerializerContext;
