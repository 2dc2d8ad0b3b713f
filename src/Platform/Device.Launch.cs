using System.Diagnostics.CodeAnalysis;

namespace Pelmora.Platform;

/// <content>What the app was started with.</content>
public static partial class Device
{
    /// <summary>What came along with the start, such as the data of a notification: the start arguments of the form "key=value".</summary>
    [AllowNull]
    public static IReadOnlyDictionary<string, string> LaunchExtras
    {
        get => field ??= Read(Environment.GetCommandLineArgs().Skip(1));
        set;
    }

    // A link can hold a "=", too. The first value of a key counts.
    static Dictionary<string, string> Read(IEnumerable<string> arguments) => arguments
        .Where(argument => argument.IndexOf('=') > 0 && !argument.StartsWith('-') && !Uri.TryCreate(argument, UriKind.Absolute, out _))
        .Select(argument => argument.Split('=', 2))
        .DistinctBy(pair => pair[0])
        .ToDictionary(pair => pair[0], pair => pair[1]);
}
