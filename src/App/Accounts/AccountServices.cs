/*
 * Builds one object that holds the sign-in providers, the flows that use them and a waiting window
 * of their own.
 */
namespace Pelmora.Accounts;

/// <summary>What signs players in and leads them there, whichever view is up.</summary>
static class AccountServices
{
    public static SceneObject Build(UIController views)
    {
        // Made up front because CredentialHandler must refer to the same instances that are added
        // as components.
        var (google, facebook, waiting) = (new GoogleAuth(), new FacebookAuth(), WaitingWindow.Build());
        return new("Account services")
        {
            Components =
            [
                google, facebook, new WexlorAppleAuth { _loadingScreen = waiting },
                new CredentialHandler { GoogleAuth = google, FacebookAuth = facebook },
                new SignInFlow { uiController = views }, new CashOutFlow { uiController = views },
            ],
            Children = [waiting],
        };
    }
}
