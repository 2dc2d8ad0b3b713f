namespace TovraSDK;

/// <summary>A link that led into the app.</summary>
public readonly record struct DeepLinkInfo(Uri LinkUri)
{
    /// <summary>The address of the link.</summary>
    public override string ToString() => LinkUri.ToString();
}
