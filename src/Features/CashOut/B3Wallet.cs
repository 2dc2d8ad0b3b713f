namespace TovraSDK;

/// <summary>The wallet of the B3 event, which is over.</summary>
public static class B3Wallet
{
    /// <summary>Whether the player has one: never.</summary>
    public static bool HasWallet() => false;
}
