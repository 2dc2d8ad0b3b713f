/*
 * Finds the function that a call names, checks the call's signature, runs the function and sends
 * the mails that it left behind. Answer does the middle part inside database.Run: it builds the
 * Call, compares the signature with those for the uids from Signers, and lets Finish run the
 * function, keep its records and write the reply. Functions that pay go through Payments.Once,
 * with the signature to tell a repeated call. Mail is handled only after Run has returned, when
 * the changes are stored.
 */
using System.Text.Json;

namespace Pelmora.Server;

/// <summary>All functions, and what happens around each of them.</summary>
sealed class Functions(Database database, Accounts accounts, Tokens tokens, string signatureSecret, Outbox outbox, Func<Uri> home, BackendOptions options)
{
    /// <summary>
    /// Names must differ, or ToDictionary throws when the type is first used. An entry that names
    /// no signer needs a caller who is signed in.
    /// </summary>
    static readonly Dictionary<string, Function> all = new Function[]
    {
        new("getGameAdUnitIdList", call => call.AdUnits, Signer.Nobody),
        new("tovrasdk-signInToLimitedAccount", GuestSignIn.Answer, Signer.Nobody),
        new("tovrasdk-linkLimitedAccount", GuestLink.Answer, Signer.Nobody),
        new("customAuthToken", SignInToken.Answer, Signer.CallerOrNobody),
        new("termsAgreement", Terms.Answer),
        new("requiresUpgrade", _ => new() { ["requiresUpgrade"] = false }),
        new("tovrasdk-userRewardConfig", Rewards.Answer),
        new("tovrasdk-levelComplete", LevelComplete.Answer, Pays: true),
        new("tovrasdk-questComplete", QuestClaim.Answer, Pays: true),
        new("tovrasdk-redeemStreakPoints", StreakRedemption.Answer, Pays: true),
        new("userFollowed", Follow.Reward, Pays: true),
        new("userNotifiedOfFollowReward", Follow.Announce),
        new("redeemTovraPointsGift", GiftRedemption.Answer, Pays: true),
        new("applyUniqueMultiplier", MultiplierActivation.Answer, Pays: true),
        new("tovrasdk-resolveBuid", CodeRedemption.Answer, Pays: true),
        new("tovrasdk-createReferral", Referral.Create),
        new("tovrasdk-cashoutConfig", CashOutConfig.Answer),
        new("tovrasdk-redeemTovraPoints", Redemption.Answer, Pays: true),
        new("handleVerificationCode_V2", Redemption.Confirm, Pays: true),
        new("tovrasdk-cancelLightningCashOut", Redemption.Cancel, Pays: true),
        new("userNotifiedOfCashout", CashOutConfig.MarkSeen),
        new("tovrasdk-getCountries", Countries.Answer),
        new("tovrasdk-submitCountry", Countries.Choose),
        new("recordFeedback", Feedback.Answer),
        new("startBattle", Battle.Start),
        new("endBattle", Battle.End),
        new("xPromote_V2", CrossPromotion.Answer),
        new("getPolaroid_V3", Polaroid.Answer),
        new("tovrasdk-changeTovraEmail", EmailChange.Answer),
        new("deleteAccount", Deletion.Begin),
        new("handleDeleteVerification", Deletion.Confirm),
        new("tovrasdk-registerProfile", ProfileChange.Answer),
        new("tovrasdk-listAvatars", Avatars.Answer),
    }.ToDictionary(function => function.Name);

    bool hasRefused;

    /// <summary>Answers a call, in JSON. Whatever it changed is on the disk by then.</summary>
    /// <param name="name">The function.</param>
    /// <param name="idToken">Who calls.</param>
    /// <param name="data">What was sent.</param>
    /// <param name="left">Fires when the caller has left. A call whose turn comes only then is not begun: nobody would hear what it did.</param>
    public byte[] Answer(string name, string? idToken, Fields data, CancellationToken left)
    {
        var function = all.GetValueOrDefault(name) ?? throw new CallFailed(FunctionError.NotFound, "There is no such function.");
        var (call, answer) = database.Run(sql =>
        {
            left.ThrowIfCancellationRequested();
            var call = new Call(sql, accounts.Find(sql, idToken), data, options.Clock.GetUtcNow(), tokens, home()) { AdUnits = options.HasAds ? Content.AdUnits : Content.NoAdUnits };
            var sig = call.Text(Signature.Key);
            // One match is enough. This comes before Payments.Once, so a call with a wrong
            // signature can't fetch the reply to an earlier payment.
            if (!Signers(function.Signer, call).Any(uid => sig == Signature.Of(data, uid, signatureSecret)))
            {
                if (!hasRefused) options.SignatureRefused?.Invoke();
                hasRefused = true;
                throw new CallFailed(FunctionError.PermissionDenied, "The signature is wrong.");
            }
            // Once gets work that hasn't run yet, so that Finish, with its Keep, can be left out
            // when the same signature comes again.
            return (call, function.Pays ? Payments.Once(call, sig, () => Finish(function, call)) : Finish(function, call));
        });
        // The Call still holds the account after its deletion, so Caller works here and in the
        // next step.
        if (call.HasDeletedCaller) Try(() => outbox.Forget(call.Caller));
        // A call that throws inside Run never gets here, so it mails nobody.
        foreach (var mail in call.Mails) Try(() => outbox.Send(mail, call.Caller), mail.IsAwaited);
        return answer;
    }

    /// <summary>What the call did is stored by now. What can't be done with its mails makes it fail only when the player waits for one.</summary>
    void Try(Action work, bool isAwaited = false)
    {
        try { work(); }
        catch (Exception e) when (!isAwaited) { options.Failed?.Invoke(e); }
    }

    static byte[] Finish(Function function, Call call)
    {
        var reply = function.Answer(call);
        // Functions change the records that Get hands them, and this stores them. One that throws
        // skips it.
        call.Keep();
        // Lazy sequences in a reply, such as a platform's currencies, are walked only here, so a
        // failure in them still happens inside Run.
        return JsonSerializer.SerializeToUtf8Bytes(new(reply), WireJson.Default.FunctionReply);
    }

    /// <summary>
    /// The uids are made one at a time. Caller throws when nobody is signed in, so even
    /// CallerOrNobody then ends as unauthenticated before the empty uid is tried.
    /// </summary>
    static IEnumerable<string> Signers(Signer signer, Call call)
    {
        if (signer is not Signer.Nobody) yield return call.Caller.Uid;
        if (signer is not Signer.Caller) yield return "";
    }
}
