using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace TovraSDK.Constants;

/// <summary>What belongs to one app of the family each.</summary>
public static class GameUnique
{
    /// <summary>The apps' bundle ids.</summary>
    public static class APP_BUNDLE_ID
    {
        public const string PELMORA = "com.tovra.pelmora";
        public const string TAVILO = "com.tovra.tavilo";

        /// <summary>Apps that aren't out yet.</summary>
        public static readonly string[] UNRELEASED_APP_IDS = [];

        /// <summary>Every app that is one of the maker's. Only these are trusted on this device.</summary>
        public static readonly IReadOnlyList<string> ALL_BUNDLE_IDS = [.. TextsOf(typeof(APP_BUNDLE_ID)).Union(UNRELEASED_APP_IDS)];

        /// <summary>Whether an id is this app's, in any letter case.</summary>
        public static bool IsSelf(string? bundleId) => (bundleId ?? "").ToLowerInvariant() == Device.BundleId.ToLowerInvariant();
    }

    /// <summary>The apps' names, as players see them.</summary>
    public static class GAME_NAME
    {
        public const string PELMORA = "Pelmora";
        public const string TAVILO = "Tavilo";

        /// <summary>The names of all apps.</summary>
        public static IReadOnlyList<string> ValidNames => [.. TextsOf(typeof(GAME_NAME))];
    }

    /// <summary>Links that lead into an app.</summary>
    public static class DEEP_LINK_DOMAINS
    {
        /// <summary>The hosts of links that lead into an app, by its bundle id.</summary>
        public static IReadOnlyDictionary<string, string[]> PerApp => AppFamily.Instance.Apps.ToDictionary(app => app.BundleId, app => app.LinkDomains);
    }

    /// <summary>By what the attribution service knows the milestones of players.</summary>
    public static class EVENT_TOKENS
    {
        /// <summary>The tokens of a milestone, by the names of the games that have it.</summary>
        public static IReadOnlyDictionary<string, string> PerGame(string milestone) => AppFamily.Instance.Apps
            .Where(app => app.EventTokens.ContainsKey(milestone))
            .ToDictionary(app => app.GameName, app => app.EventTokens[milestone]);
    }

    static IEnumerable<string> TextsOf([DynamicallyAccessedMembers(DynamicallyAccessedMemberTypes.PublicFields)] Type names) =>
        names.GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.IsLiteral).Select(field => (string)field.GetValue(null)!);
}
