using System.Globalization;

namespace Pelmora.Platform;

/// <summary>The language that the device speaks, by the names that the back end knows.</summary>
public static class SystemLanguage
{
    static readonly string[] Names =
    [
        "Afrikaans", "Arabic", "Basque", "Belarusian", "Bulgarian", "Catalan", "Chinese", "Czech", "Danish", "Dutch", "English",
        "Estonian", "Faroese", "Finnish", "French", "German", "Greek", "Hebrew", "Hungarian", "Icelandic", "Indonesian", "Italian",
        "Japanese", "Korean", "Latvian", "Lithuanian", "Norwegian", "Polish", "Portuguese", "Romanian", "Russian", "SerboCroatian",
        "Slovak", "Slovenian", "Spanish", "Swedish", "Thai", "Turkish", "Ukrainian", "Vietnamese", "ChineseSimplified",
        "ChineseTraditional", "Hindi",
    ];

    /// <summary>The name of the device's language, or "Unknown".</summary>
    public static string Name { get; } = Of(CultureInfo.InstalledUICulture);

    /// <summary>The name of a culture's language, or "Unknown".</summary>
    public static string Of(CultureInfo culture)
    {
        var name = culture.TwoLetterISOLanguageName switch
        {
            "nb" or "nn" => "Norwegian",
            "bs" or "hr" or "sr" => "SerboCroatian",
            "zh" when "zh-Hans" == culture.Name || "zh-Hans" == culture.Parent.Name => "ChineseSimplified",
            "zh" when "zh-Hant" == culture.Name || "zh-Hant" == culture.Parent.Name => "ChineseTraditional",
            var language => new CultureInfo(language).EnglishName,
        };
        return Names.Contains(name) ? name : "Unknown";
    }
}
