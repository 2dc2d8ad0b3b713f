using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>What is asked of the back end about accounts.</summary>
static class Accounts
{
    /// <summary>Asks for something that ends with somebody signed in.</summary>
    public static Task<AccountReply> SignIn(string operation, AccountRequest request, string? idToken = null) =>
        Ask(operation, request, ReadAccount, idToken);

    /// <summary>Asks for something that has no answer but that it is done.</summary>
    public static Task Tell(string operation, AccountRequest request) => Ask(operation, request, _ => true);

    /// <summary>Asks for something that has an answer of its own, and reads that.</summary>
    public static Task<T> Ask<T>(string operation, AccountRequest request, Func<byte[], T?> read, string? idToken = null) =>
        Wire.Ask("accounts/" + operation, () => JsonSerializer.SerializeToUtf8Bytes(request, WireJson.Default.AccountRequest), idToken, read,
            IsAwaited(operation) ? Wire.Usual : Wire.Patient);

    // What signs somebody in or only asks can simply be asked again. What changes an account takes its time: given up early, it may have
    // happened all the same.
    static bool IsAwaited(string operation) => operation is "refresh" or "custom" or "create" or "password" or "credential" or "providers" or "reset";

    static AccountReply? ReadAccount(byte[] body)
    {
        var account = JsonSerializer.Deserialize(body, WireJson.Default.AccountReply);
        return account is { IdToken: not null, RefreshToken: not null, User: { Uid: not null, Providers: not null } } ? account : null;
    }
}
