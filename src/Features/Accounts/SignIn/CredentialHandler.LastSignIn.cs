namespace TovraSDK;

// How somebody signed in last on this device, so that they can go on with one press.
public sealed partial class CredentialHandler
{
    const string kLAST_EMAIL_SIGNED_IN = "lastEmailSignedIn", kLAST_PROVIDER_SIGNED_IN = "lastProviderSignedIn";

    /// <summary>The e-mail address of the last account; empty before the first.</summary>
    public static string LastEmailSignedIn
    {
        get => Preferences.GetText(kLAST_EMAIL_SIGNED_IN);
        set => Keep(kLAST_EMAIL_SIGNED_IN, value, "email");
    }

    /// <summary>How players know the provider of the last sign-in; empty when there is none.</summary>
    public static string LastProviderNameSignedIn
    {
        get => Preferences.GetText(kLAST_PROVIDER_SIGNED_IN);
        set => Keep(kLAST_PROVIDER_SIGNED_IN, value, "provider");
    }

    /// <summary>Finds out how an account can be opened after one way has gone.</summary>
    public async void NewLastProvider(string? email)
    {
        Log.Log("ProviderExists()");
        if (string.IsNullOrEmpty(email))
        {
            LastProviderNameSignedIn = EmailName;
            return;
        }
        var fetching = Auth.FetchProvidersForEmailAsync(email);
        await fetching.End();
        if (!HandleTaskCompletion(fetching)) return;
        LastProviderNameSignedIn = (await fetching).FirstOrDefault() switch
        {
            "google.com" => "Google",
            "facebook.com" => "Facebook",
            "password" => EmailName,
            _ => "",
        };
    }

    static void Keep(string key, string value, string what)
    {
        Preferences.SetText(key, value);
        Preferences.Save();
        Log.LogLong($"Last {what} set to {Preferences.GetText(key)}.");
    }
}
