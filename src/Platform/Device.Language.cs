/*
 * Turns the system's UI culture into a language name by its two-letter code where variants need
 * merging or splitting, otherwise by looking up its English name in a fixed list.
 */
using System.Globalization;

namespace Pelmora.Platform;

/// <content>The language of the system.</content>
public static partial class Device
{
    const string UnknownLanguage = "Unknown";

    /// <summary>
    /// Compared exactly with .NET's English names of neutral cultures, so a respelled entry would
    /// no longer match.
    /// </summary>
    static readonly string[] languages =
    [
        "Afrikaans", "Arabic", "Basque", "Belarusian", "Bulgarian", "Catalan", "Czech", "Danish", "Dutch", "English", "Estonian", "Faroese",
        "Finnish", "French", "German", "Greek", "Hebrew", "Hungarian", "Icelandic", "Indonesian", "Italian", "Japanese", "Korean", "Latvian",
        "Lithuanian", "Polish", "Portuguese", "Romanian", "Russian", "Slovak", "Slovenian", "Spanish", "Swedish", "Thai", "Turkish",
        "Ukrainian", "Vietnamese", "Hindi",
    ];

    /// <summary>The language that the player has set the device to, by the name that the back end knows, or "Unknown".</summary>
    public static string Language => NameOf(CultureInfo.CurrentUICulture);

    /// <summary>
    /// For "zh-TW" only the parent, "zh-Hant", shows the script; "de-AT" becomes "de", hence
    /// "German".
    /// </summary>
    static string NameOf(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "zh" => culture.Name.Contains("Hant") || culture.Parent.Name.Contains("Hant") ? "ChineseTraditional" : "ChineseSimplified",
        "nb" or "nn" or "no" => "Norwegian",
        "sr" or "hr" or "bs" => "SerboCroatian",
        _ => Array.Find(languages, name => name == Neutral(culture).EnglishName) ?? UnknownLanguage,
    };

    /// <summary>
    /// A neutral culture stays as it is: the parent of "de" is the invariant culture, which matches
    /// no name.
    /// </summary>
    static CultureInfo Neutral(CultureInfo culture) => culture.IsNeutralCulture ? culture : culture.Parent;
}
