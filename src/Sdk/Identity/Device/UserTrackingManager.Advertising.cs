namespace TovraSDK;

// The ids for advertisers, asked for once the player may be followed. The device may fail to tell them, or never answer.
public sealed partial class UserTrackingManager
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(7.5);

    void UpdateAdvertisingIds()
    {
        Fetch(nameof(AdvertisingId), Device.AdvertisingIdAsync, id => (AdvertisingId, AdvertiserIdTracking) = (id, id != Untracked));
        Fetch(nameof(AppSetId), Device.AppSetIdAsync, id => AppSetId = id);
    }

    /// <summary>Takes an id from the device: all zeros when it fails or is late. An answer that comes later still counts.</summary>
    internal async void Fetch(string name, Func<Task<string>> query, Action<string> take)
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        var answer = Take();
        try
        {
            await answer.WaitAsync(patience, App.Clock, token);
        }
        catch (TimeoutException)
        {
            log.LogError($"timed out waiting for {name} after {patience.TotalSeconds}s");
            take(Untracked);
        }
        catch (OperationCanceledException)
        {
            log.LogWarning($"{name} cancelled");
        }

        async Task Take()
        {
            var id = "";
            try
            {
                id = await query();
                if (string.IsNullOrEmpty(id)) log.LogWarning($"returned {name} is empty");
            }
            catch (Exception e)
            {
                log.Log(e, name);
            }
            take(string.IsNullOrEmpty(id) ? Untracked : id);
            log.Log($"{name} = {(string.IsNullOrEmpty(id) ? Untracked : id)}");
        }
    }
}
