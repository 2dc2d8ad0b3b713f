namespace TovraSDK;

/// <summary>The wallet of the event B3. The event is over: there is none, and none can be made.</summary>
public static class B3Wallet
{
    public static bool HasWallet() => false;

    public static void GenerateWallet() => throw new InvalidOperationException("B3 is not enabled, so wallets cannot be generated");

    public static string GetWalletAddress() => throw new InvalidOperationException("No wallet exists");

    public static string GetPrivateKey() => throw new InvalidOperationException("No wallet exists");
}
