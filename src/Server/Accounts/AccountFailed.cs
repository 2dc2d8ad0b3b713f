namespace Pelmora.Server;

/// <summary>An account operation that ends with an error for the app.</summary>
sealed class AccountFailed(AuthError code, string message) : Exception(message)
{
    public AuthError Code => code;
}
