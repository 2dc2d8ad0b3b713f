using System.Security.Cryptography;
using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>Registers this installation for messages that the back end may send it. Begins only when asked to.</summary>
public static class PushMessages
{
    /// <summary>What the keys begin with that the delivery itself adds to a message.</summary>
    public const string OwnKeys = "push.";

    /// <summary>The key of a message's id; a start argument, too, when the message has started the app.</summary>
    public const string IdKey = OwnKeys + "message_id";

    const string TokenKey = "push_token";

    static Task<string>? registration;

    static PushMessages() => App.OnReset(() => (RegisterAtStart, TokenReceived, Received, registration) = (false, null, null, null));

    /// <summary>Raised on the main thread when there is a new token.</summary>
    public static event Action<string>? TokenReceived;

    /// <summary>Raised on the main thread with each message.</summary>
    public static event Action<PushMessage>? Received;

    /// <summary>Whether the app registers without being asked for its token; begins at once.</summary>
    public static bool RegisterAtStart
    {
        get;
        set
        {
            field = value;
            if (value) TokenAsync().ContinueWith(static failed => failed.Exception, TaskContinuationOptions.OnlyOnFaulted); // Whoever needs the token asks again.
        }
    }

    /// <summary>
    /// The token by which the back end reaches this installation. Fails with a <see cref="CloudException"/> when the back end can't
    /// be told of it.
    /// </summary>
    public static Task<string> TokenAsync() => registration = registration is null or { IsCompleted: true, IsCompletedSuccessfully: false } ? Register() : registration;

    /// <summary>Takes a message in, on the main thread. The back end that comes with the app sends none.</summary>
    public static void Take(PushMessage message) => Received?.Invoke(message);

    static async Task<string> Register()
    {
        var known = Preferences.GetText(TokenKey);
        var token = known == "" ? RandomNumberGenerator.GetHexString(32, lowercase: true) : known;
        await Wire.Ask("push", () => JsonSerializer.SerializeToUtf8Bytes(new() { ["token"] = token }, WireJson.Default.DictionaryStringObject), null, _ => true, Wire.Patient);
        if (known == "")
        {
            Preferences.SetText(TokenKey, token);
            TokenReceived?.Invoke(token);
        }
        return token;
    }
}
