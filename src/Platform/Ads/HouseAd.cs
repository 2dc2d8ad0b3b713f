namespace Pelmora.Platform;

/// <summary>An ad for something in this app, which the app draws itself. It makes them known with <see cref="Register"/>.</summary>
/// <param name="Id">Which ad it is, for reports.</param>
/// <param name="Build">Makes the ad in a format: an object with an <see cref="AdScreen"/> or, at the lower edge of the picture, an <see cref="AdBanner"/>.</param>
/// <param name="Pictures">The files of the pictures that are seen on it.</param>
public sealed record HouseAd(string Id, Func<AdFormat, SceneObject> Build, params IReadOnlyList<string> Pictures)
{
    static IReadOnlyList<HouseAd> all = [];
    static int latest = -1;

    static HouseAd() => App.OnReset(() => (all, latest) = ([], -1));

    /// <summary>Makes all ads of the app known.</summary>
    public static void Register(params IReadOnlyList<HouseAd> ads) => all = ads;

    /// <summary>The ad whose turn it is, so that none comes twice in a row; not every run begins with the same. None when the app has none.</summary>
    internal static HouseAd? Next()
    {
        if (all.Count == 0) return null;
        latest = (latest < 0 ? App.Clock.GetUtcNow().Minute : latest + 1) % all.Count;
        return all[latest];
    }

    /// <summary>Decodes the pictures on other threads, while the ad opens.</summary>
    internal void Prepare()
    {
        foreach (var picture in Pictures) Task.Run(() => Assets.Prepare(picture));
    }
}
