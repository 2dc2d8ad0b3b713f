namespace TovraSDK;

/// <summary>A link that led here.</summary>
public readonly record struct DeepLinkInfo(Uri LinkUri)
{
    /// <summary>The link.</summary>
    public override string ToString() => LinkUri.ToString();
}
