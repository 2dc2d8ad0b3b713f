namespace TovraSDK;

/// <summary>The code that confirms a cash-out. The back end can ask for several, one after the other.</summary>
public sealed class CashOutVerification : VerificationController
{
    static readonly Dictionary<string, (string Heading, string Title, string Message)> codes = new()
    {
        ["tovraEmailChangeConfirmation"] =
            ("Verify Old Email", "Verify Old Tovra Email!", "It looks like you recently changed your email. Please check {0} for a 6 digit code."),
        ["tovraEmailChangeVerification"] =
            ("Verify Tovra Email", "Verify Tovra Email!", "To make sure this is you, please check {0} for a 6 digit code."),
        ["tovraEmailVerification"] =
            ("Verify Tovra Email", "Verify Tovra Email!", "You'll need to verify your Tovra email! Please check {0} for a 6 digit code."),
        ["cashoutEmailVerification"] =
            ("Verify Cash Out Email", "Verify Cash Out Email!", "To complete your cash out, please check {0} for a 6 digit code."),
        ["cashoutEmailConfirmation"] =
            ("Confirm Cash Out", "Confirm Cash Out Email!", "To confirm the email you want to cash out to, please check {0} for a 6 digit code."),
    };

    readonly Action<ActionRequestResult>? _onCashoutCreated;
    ActionRequestResult _lastResult;
    bool _isOver;

    static CashOutVerification() => App.OnReset(() => OnVerified = OnCancelled = delegate { });

    /// <param name="handler">The screen on which the player types the code.</param>
    /// <param name="lastResult">The answer that asks for the first code.</param>
    /// <param name="onCashoutCreated">Hears of the cash-out, with the answer that says so.</param>
    public CashOutVerification(IVerificationHandler handler, ActionRequestResult lastResult, Action<ActionRequestResult>? onCashoutCreated) : base(handler)
    {
        ArgumentNullException.ThrowIfNull(lastResult);
        (_lastResult, _onCashoutCreated) = (lastResult, onCashoutCreated);
    }

    /// <summary>The code was right and the cash-out has been made.</summary>
    public static event Action OnVerified = delegate { };

    /// <summary>The player has left without the code.</summary>
    public static event Action OnCancelled = delegate { };

    /// <summary>Whether an action of the back end asks for a code.</summary>
    public static bool AsksForCode(string? action) => action is not null && codes.ContainsKey(action);

    public override void AboutToShowVerificationView() => DisplayVerificationAlert();

    public override async void Verify(string verificationCode)
    {
        try
        {
            var reply = await CloudFunctions.CallHttpsFunctionAsync("handleVerificationCode_V2", Request(verificationCode), CloudFunctions.Paying);
            if (!_isOver) HandleVerificationCodeResult((IReadOnlyDictionary<string, object?>?)reply.Data);
        }
        catch (Exception e)
        {
            Log.Log(e, $"{nameof(CashOutVerification)}:{nameof(Verify)}");
            if (e.IsExit()) return;
            Log.LogError($"Failed send the verification code.{e.Message}");
            if (!_isOver) Handler.SetInvalidCode();
        }
    }

    public override void UserWantsToCancel()
    {
        _isOver = true;
        try
        {
            UIController.Instance?.ChangeHideAnimation(UIController.View.Verification, UIController.HideAnimation.ToBottom);
            UIController.Instance?.DisableObjectWhenHidden(UIController.View.CashOut, true);
            GameEventMessage.Send("dashboard");
            OnCancelled();
        }
        finally
        {
            Handler.SetFinished();
        }
    }

    public override void UserHasVerified()
    {
        Log.Log("Done verifying!");
        _isOver = true;
        UIController.Instance?.PrepareTurn(UIController.View.Verification, UIController.HideAnimation.ToBottom, UIController.View.CashOut, UIController.ShowAnimation.None);
        GameEventMessage.Send("cashout");
        OnVerified();
        _onCashoutCreated?.Invoke(_lastResult);
        Handler.SetFinished();
    }

    /// <summary>Does what the back end's answer asks for.</summary>
    public void HandleVerificationCodeResult(IReadOnlyDictionary<string, object?>? resultData)
    {
        try
        {
            var result = ActionRequestResult.From(resultData!);
            Log.Log($"action: {result.Action}");
            Log.Log($"verifyEmail: {result.Email}");
            HandleCashoutType(result);
        }
        catch (Exception e)
        {
            Log.Log(e, $"{nameof(CashOutVerification)}:{nameof(HandleVerificationCodeResult)}");
            if (!_isOver) Handler.SetInvalidCode();
        }
    }

    /// <inheritdoc cref="HandleVerificationCodeResult"/>
    public void HandleCashoutType(ActionRequestResult result)
    {
        _lastResult = result;
        switch (result.Action)
        {
            case { } action when AsksForCode(action):
                DisplayVerificationAlert();
                break;
            case "retriesExhausted":
                RetriesExhaustedAlert();
                Handler.SetRetriesExhausted();
                break;
            case "cashoutCreated":
                Handler.SetVerificationComplete();
                break;
            case "internalError":
                Log.LogError("internal server error");
                Alert.SomethingWentWrong().SetOnDismiss(UserWantsToCancel).Show();
                break;
            default:
                Log.Log($"{result.Action} means that the code was wrong");
                Handler.SetInvalidCode();
                break;
        }
    }

    /// <summary>Says which address the next code went to, and what for.</summary>
    public void DisplayVerificationAlert()
    {
        Handler.ResetUI();
        if (!codes.TryGetValue(_lastResult.Action ?? "", out var code))
        {
            Log.LogError($"DisplayVerificationAlert(): Unhandled action: {_lastResult.Action}");
            return;
        }
        Handler.TopText = code.Heading;
        Handler.BodyText = string.Format(VerificationHandler.kVERIFICATION_CODE_SUBJECT, _lastResult.Email);
        Alert.Tell(code.Title, string.Format(code.Message, _lastResult.Email), "Okay!");
    }

    static Dictionary<string, object?> Request(string verificationCode)
    {
        var (platform, currency) = (CashOut.Instance!.CurrentPlatform, CashOut.Instance.CurrentCurrency);
        Dictionary<string, object?> data = new() { ["code"] = verificationCode, ["transferVia"] = platform.name.ToUpper() };
        if (!string.IsNullOrEmpty(currency.symbol)) data["currency"] = currency.symbol;
        return data;
    }
}
