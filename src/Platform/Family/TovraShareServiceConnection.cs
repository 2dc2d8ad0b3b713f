namespace Pelmora.Platform;

/// <summary>A token that signs in as the user of a sister app.</summary>
/// <param name="Uid">The user whom the token signs in.</param>
/// <param name="CustomAuthToken">The token itself; never to be logged.</param>
public sealed record CustomAuthTokenResult(string Uid, string CustomAuthToken)
{
    public override string ToString() => $"token of {Uid}";
}

/// <summary>
/// The way to the sign-in of a sister app. What that app keeps on the disk answers for it, so it needn't run: on a desktop nothing could
/// wake it, and a minimised app draws no frames in which it could answer.
/// </summary>
public sealed class TovraShareServiceConnection
{
    readonly string packageName;

    TovraShareServiceConnection(string packageName) => this.packageName = packageName;

    /// <summary>Finds an app; fails when it is none of the family, or not on this machine.</summary>
    public static TovraShareServiceConnection Bind(Family family, string packageName) =>
        family.IsInstalled(packageName) ? new(packageName) : throw new InvalidOperationException($"failed to bind share service in {packageName}");

    /// <summary>Asks the back end for a token of whoever is signed in to the sister app; none when nobody is.</summary>
    public async Task<CustomAuthTokenResult?> RequestCustomTokenAsync()
    {
        if (await Task.Run(() => HostedUser.Kept(packageName)) is not { } user) return null;
        var data = new Dictionary<string, object?>();
        data[Signature.Key] = Signature.Of(data, user.Uid, HostedApp.SignatureSecret);
        return await HostedFunctions.CallAsync("customAuthToken", data, user) is Dictionary<string, object?> reply && reply.GetValueOrDefault("token") is string token
            ? new(user.Uid, token)
            : throw new CloudException((int)AuthError.Failure, "There is no token in the answer.");
    }

    /// <summary>
    /// Signs out whoever is signed in to the sister app, and tells who that was. An app that runs notices when the player comes
    /// back to it.
    /// </summary>
    public Task<string?> SignOutAsync() => Task.Run(() =>
    {
        var uid = KeptSignIn.Read(packageName)?.User.Uid;
        if (uid is not null) KeptSignIn.Take(packageName);
        return uid;
    });
}
