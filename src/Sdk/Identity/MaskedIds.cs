namespace TovraSDK;

/// <summary>
/// Ids as log lines show them. The ids of the device and of its guest open the guest's account, and log lines go to the analytics.
/// </summary>
public static class MaskedIds
{
    const int Shown = 4;

    extension(string? id)
    {
        /// <summary>The first letters of an id: enough to see whether two are the same.</summary>
        public string Masked => id is not { Length: > Shown } ? id ?? "" : $"{id[..Shown]}…";

        /// <summary>A uid, which is only a secret when it is a guest's.</summary>
        public string MaskedIfGuest => Auth.HasLimitedAccountSuffix(id) ? id.Masked : id ?? "";
    }
}
