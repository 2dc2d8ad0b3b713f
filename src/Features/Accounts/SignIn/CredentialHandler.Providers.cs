using TovraSDK.Constants;

namespace TovraSDK;

// The ways into an account that exists: more, fewer, and the proof that it is still its owner who plays.
public sealed partial class CredentialHandler
{
    /// <summary>Lets a provider open the account, too.</summary>
    public async void LinkAccount(HostedCredential? credential, string providerName)
    {
        Log.Log($"LinkAccount({providerName})");
        Log.Log($"credential provider: {credential?.ProviderId}");
        ProviderName = providerName;
        var linking = Auth.User.LinkWithCredentialAsync(credential!);
        await linking.End();
        if (!HandleTaskCompletion(linking))
        {
            Log.LogError("failed to link with credentials");
            return;
        }
        var user = await linking;
        var uid = await user.GetUidAsync();
        ULog.LogEvent("account_link", "provider", ProviderName);
        Log.LogLong($"Credentials successfully linked to user: {Describe(user, uid)}");
        OnLinkComplete(providerName);
        LastProviderNameSignedIn = providerName;
    }

    /// <summary>Lets a provider open the account no more.</summary>
    public async void UnlinkAccount(HostedCredential? credential, string providerID)
    {
        Log.Log($"UnlinkAccount() ({providerID})");
        var unlinking = Auth.User.UnlinkProviderAsync(providerID);
        await unlinking.End();
        if (!HandleTaskCompletion(unlinking)) return;
        var user = await unlinking;
        var uid = await user.GetUidAsync();
        ProviderName = Providers.IdToName(providerID);
        ULog.LogEvent("account_unlink", "provider", ProviderName);
        Log.LogLong($"Credentials successfully unlinked from user: {Describe(user, uid)}");
        NewLastProvider(user.Email);
        OnUnlinkComplete(ProviderName);
    }

    /// <summary>The player proves again who they are.</summary>
    public async void ReauthenticateUser(HostedCredential? credential, string provider)
    {
        Log.Log($"ReauthenticateUser for {provider}");
        Log.Log($"credential provider: {credential?.ProviderId}");
        ProviderName = provider;
        if (Auth.User.IsLimitedAccount)
        {
            Log.LogError("ReauthenticateUser() => User is a limited account");
            return;
        }
        var proving = Auth.User.ReauthenticateAsync(credential!);
        await proving.End();
        if (proving.IsCanceled) Log.Log("ReauthenticateAsync was canceled.");
        else if (proving.Exception is { } failure) HandleCloudError(failure);
        else
        {
            Log.Log("User reauthenticated successfully.");
            OnReauthComplete();
        }
    }
}
