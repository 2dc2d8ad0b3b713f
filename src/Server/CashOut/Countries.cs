using System.Globalization;

namespace Pelmora.Server;

/// <summary>Where players may say that they live.</summary>
static class Countries
{
    // The system's list has regions such as Europe, too, under numbers. Read at the first need: no start waits for it.
    static readonly Lazy<Dictionary<string, string>> all = new(() => CultureInfo.GetCultures(CultureTypes.SpecificCultures)
        .Select(culture => new RegionInfo(culture.Name))
        .Where(region => region.TwoLetterISORegionName.All(char.IsAsciiLetter))
        .DistinctBy(region => region.TwoLetterISORegionName)
        .ToDictionary(region => region.TwoLetterISORegionName, region => region.EnglishName));

    public static Fields Answer(Call call)
    {
        Fields reply = new() { ["countryDictionary"] = all.Value };
        if (CashOuts.Of(call).Country is { } last && all.Value.ContainsKey(last)) reply["lastCountryCode"] = last;
        return reply;
    }

    public static Fields Choose(Call call)
    {
        var code = call.Text("countryCode");
        if (!all.Value.ContainsKey(code)) throw new CallFailed(FunctionError.InvalidArgument, "There is no such country.");
        CashOuts.Of(call).Country = code;
        return [];
    }
}
