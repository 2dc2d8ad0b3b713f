namespace TovraSDK;

/// <summary>The ids of the app's ads; "NA" switches a kind off.</summary>
public sealed class AdUnitConfig
{
    public string? Rewarded { get; set; }

    public string? Interstitial { get; set; }

    public string? Banner { get; set; }

    /// <summary>Reads them from a reply of the back end.</summary>
    public static AdUnitConfig From(IReadOnlyDictionary<string, object?> data)
    {
        ArgumentNullException.ThrowIfNull(data);
        return new() { Rewarded = data.Text("rewarded"), Interstitial = data.Text("interstitial"), Banner = data.Text("banner") };
    }

    /// <summary>The ids, for the log.</summary>
    public override string ToString() => $"AdUnitIds: Rewarded '{Rewarded}', Interstitial '{Interstitial}', Banner '{Banner}'";
}
