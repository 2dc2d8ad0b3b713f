namespace RizizeZUZ;

/// <summary>Lets a frame routine wait for the picture at an address.</summary>
public sealed class WaitForTextureDownload(string url) : WaitForTask<Texture>(TovraCache.DownloadTextureAsync(url, allowRetryOnCorruption: true));
