namespace TovraSDK;

// What every call tells about app, device and player, and its signature.
public static partial class CloudFunctions
{
    const string LastUidKey = "lastUID", DebugKey = "debug-uniqueid";

    internal static Dictionary<string, object?> AddAppInfo(Dictionary<string, object?>? data, string userId, bool insertTrackingData)
    {
        data ??= [];
        if (!App.Running) throw new TaskCanceledException("play mode stopped");
        var now = App.Clock.GetUtcNow();
        data["bundleid"] = Device.BundleId;
        data["platform"] = Device.Platform;
        data["version"] = App.Version;
        data["sdkversion"] = GameConfig.SDKversion;
        data["timezoneoffset"] = App.Clock.LocalTimeZone.GetUtcOffset(now).TotalHours.ToString("G15");
        data["language"] = Device.Language;
        data["currenttimeutc"] = (now - DateTimeOffset.UnixEpoch).TotalMilliseconds.ToString("G15");
        if (insertTrackingData) AddTrackingData(data, userId);
        else data["allowtracking"] = "false";
        RemoteConfig.InsertAbTestKvps(data);
        data[Signature.Key] = Signature.Of(data, userId, HostedApp.SignatureSecret);
        return data;
    }

    static void AddTrackingData(Dictionary<string, object?> data, string userId)
    {
        var ids = UserTrackingManager.Instance;
        if (userId != "") data["lastuid"] = ReadRecordUid(userId);
        data["appdeviceguid"] = UserTrackingManager.AppDeviceGuid;
        data.TryAdd("tovradeviceguid", UserTrackingManager.TovraDeviceGuid);
        if (EnvironmentHelper.IsLimitedAccountEnabled && UserTrackingManager.Luid != "") data.TryAdd("luid", UserTrackingManager.Luid);
        data["advertid"] = ids.AdvertisingId;
        data["advertidtracking"] = ids.AdvertiserIdTracking.ToString();
        data["allowtracking"] = PrivacyManager.IsTrackingAllowed.ToString();
        data["appsetid"] = ids.AppSetId;
        if (Tracking.CloudPseudoId != "") data["user_pseudo_id"] = Tracking.CloudPseudoId;
        if (Tracking.AttributionId != "") data["attributionid"] = Tracking.AttributionId;
        data["instanceId"] = Tracking.CloudInstanceId;
    }

    /// <summary>The user of the last call, which the back end compares with that of this one.</summary>
    static string ReadRecordUid(string currentUid)
    {
        var last = Preferences.GetText(LastUidKey);
        Preferences.SetText(LastUidKey, currentUid);
        return last;
    }
}
