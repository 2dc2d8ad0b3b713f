namespace Pelmora.Platform;

// The ids by which advertisers would follow the player from app to app.
public static partial class Device
{
    const string NoId = "00000000-0000-0000-0000-000000000000";

    /// <summary>The id of this device for all apps: a desktop has none, which is all zeros.</summary>
    public static Task<string> AdvertisingIdAsync() => Task.FromResult(NoId);

    /// <summary>The id of this device for the apps of one maker: a desktop has none, which is all zeros.</summary>
    public static Task<string> AppSetIdAsync() => Task.FromResult(NoId);
}
