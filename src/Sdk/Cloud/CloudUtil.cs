using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

/// <summary>Small helps for what talks to the back end.</summary>
public static class CloudUtil
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get(nameof(CloudUtil));

    /// <summary>Finds the back end's own failure: the exception itself, the one inside it, or the first such one among several inside it.</summary>
    public static bool TryGetCloudException(Exception? e, [NotNullWhen(true)] out CloudException? fe) => e.TryGetException(out fe);

    /// <summary>Finds the back end's own failure inside an exception; the exception itself doesn't count.</summary>
    public static CloudException? GetCloudException(Exception e)
    {
        Log.Info($"CloudUtil: GetCloudException(){e.GetType().FullName}");
        return e.InnerException as CloudException ?? (e.InnerException as AggregateException)?.InnerExceptions.OfType<CloudException>().FirstOrDefault();
    }

    /// <summary>What an error of the web sign-in page means; a plain failure when that is unknown.</summary>
    public static bool WebErrorCodeToCloudErrorCode(string webErrorCode, out AuthError code)
    {
        code = webErrorCode switch
        {
            "auth/account-exists-with-different-credential" => AuthError.OtherCredential,
            "auth/credential-already-in-use" => AuthError.CredentialInUse,
            "auth/email-already-in-use" => AuthError.EmailInUse,
            "auth/custom-token-mismatch" => AuthError.CustomTokenMismatch,
            "auth/invalid-custom-token" => AuthError.InvalidCustomToken,
            "auth/network-request-failed" => AuthError.Network,
            "auth/provider-already-linked" => AuthError.ProviderLinked,
            _ => AuthError.Failure,
        };
        return code != AuthError.Failure;
    }

    /// <summary>
    /// Waits until the back end can be reached, and tells whether it had to wait. It never fails: after one vain try the caller goes on.
    /// </summary>
    /// <param name="source">The caller, for the log.</param>
    /// <param name="token">Ends the wait.</param>
    public static async Task<bool> WaitForNetworkAccessAsync(string source, CancellationToken token)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (Device.HasNetwork && CheckNetworkHandler.Instance.IsConnected) return false;
        var start = Time.SinceStart;
        log.Log($"{source}:WaitForNetworkAccess: waiting for network access");
        try
        {
            while (!Device.HasNetwork) await Task.Delay(TimeSpan.FromMilliseconds(50), App.Clock, token);
            token.ThrowIfCancellationRequested();
            await new HttpRequestMessage(HttpMethod.Get, HostedApp.HealthAddress).SendWebRequestAsync();
            log.Log($"{source}:WaitForNetworkAccess: network access restored");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(WaitForNetworkAccessAsync));
        }
        log.Log($"{source}:WaitForNetworkAccess: waited for {Time.SinceStart - start:F1}s");
        return true;
    }
}
