namespace TovraSDK;

/// <summary>How far the end of an account has come.</summary>
public enum DeleteAccountResult
{
    Success, NeedsVerification, Failure,

    /// <summary>The player thought better of it.</summary>
    Cancelled,
    WrongCodeRetry, RetriesExhausted,
}

/// <summary>What the back end wants next after a request that may need a mailed code.</summary>
public sealed class ActionRequestResult(string? action, string? email, string? lnurl)
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ActionRequestResult>();

    /// <summary>The next step.</summary>
    public string? Action => action;

    /// <summary>Where the code was sent.</summary>
    public string? Email => email;

    /// <summary>With it a Lightning wallet takes the money; never to be logged.</summary>
    public string? Lnurl => lnurl;

    /// <summary>Reads the reply of a function.</summary>
    public static ActionRequestResult From(CallResult result) => From((result.Data as IReadOnlyDictionary<string, object?>)!);

    /// <summary>Reads a reply; what is missing or no text is null.</summary>
    public static ActionRequestResult From(IReadOnlyDictionary<string, object?> data)
    {
        data.CheckHasKeys(missing => log.LogError($"missing keys: {missing}"), "action", "verifyEmail");
        ArgumentNullException.ThrowIfNull(data);
        return new(data.TextIfAny("action"), data.TextIfAny("verifyEmail"), data.TextIfAny("lnurl"));
    }

    /// <summary>The next step as one towards the end of an account.</summary>
    public DeleteAccountResult ToAccountDeleteResult() => Action switch
    {
        "tovraEmailVerification" => DeleteAccountResult.NeedsVerification,
        "codeWrongRetry" => DeleteAccountResult.WrongCodeRetry,
        "accountDeleted" => DeleteAccountResult.Success,
        "retriesExhausted" => DeleteAccountResult.RetriesExhausted,
        _ => DeleteAccountResult.Failure,
    };

    /// <summary>Where the code was sent and the next step, for the log.</summary>
    public override string ToString() => $"ActionRequestResult: verifyEmail: {Email}; action: {Action}";
}
