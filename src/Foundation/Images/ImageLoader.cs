namespace RizizeZUZ;

/// <summary>Shows the picture at an address, and frees it when it is no longer seen.</summary>
public sealed class ImageLoader : Component
{
    Texture? loadedTexture;

    /// <summary>Where the picture appears.</summary>
    public required Image TargetImage { get; init; }

    /// <summary>What is seen while a picture loads.</summary>
    public IReadOnlyList<SceneObject> ActiveWhenLoading { get; init; } = [];

    /// <summary>What is seen while no picture loads.</summary>
    public IReadOnlyList<SceneObject> ActiveWhenLoaded { get; init; } = [];

    /// <summary>Raised when a picture is in place.</summary>
    public Signal OnImageLoaded { get; init; } = new();

    /// <summary>Whether the picture is freed as soon as the component is disabled.</summary>
    public bool ReleaseReleasesOnDisable { get; init; } = true;

    /// <summary>A wait before each download in builds for developers, to see how loading looks.</summary>
    public float MinDelaySecondsDebug { get; init; }

    /// <summary>Begins to load a picture; a failure only goes to the log.</summary>
    public async void LoadImageFireAndForget(string url)
    {
        try
        {
            await LoadImageAsync(url);
        }
        catch (OperationCanceledException)
        {
            Log.Warning("LoadImageFireAndForget: operation was cancelled.");
        }
        catch (Exception e)
        {
            Log.Error($"LoadImageFireAndForget: failed to load image from {url}: {e.Message}");
        }
    }

    /// <summary>Loads a picture in place of the one before. After a failure it still looks as if the picture loaded.</summary>
    public async Task LoadImageAsync(string url)
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        if (string.IsNullOrEmpty(url)) throw new ArgumentException("url cannot be null or empty", nameof(url));
        SetLoadingState(true);
        Log.Info("AsyncImageLoader: loading image from " + url);
        if (App.IsDebugBuild && MinDelaySecondsDebug > 0) await Task.Delay(TimeSpan.FromSeconds(MinDelaySecondsDebug), App.Clock, token);
        var texture = await TovraCache.DownloadTextureAsync(url, allowRetryOnCorruption: true);
        Log.Info("AsyncImageLoader: loaded image from " + url);
        token.ThrowIfCancellationRequested();
        Release();
        if (texture.Width < 2 || texture.Height < 2) throw new InvalidDataException("invalid texture size");
        loadedTexture = texture;
        TargetImage.Sprite = new(texture);
        SetLoadingState(false);
        OnImageLoaded.Raise();
    }

    /// <summary>Frees the picture; nothing is seen in its place.</summary>
    public void Release()
    {
        loadedTexture?.Dispose();
        loadedTexture = null;
    }

    /// <summary>Shows what is seen while a picture loads, or what is seen otherwise, and hides the rest.</summary>
    public void SetLoadingState(bool isLoading)
    {
        ActiveWhenLoading.SetActive(isLoading);
        ActiveWhenLoaded.SetActive(!isLoading);
    }

    protected override void Disabled()
    {
        if (ReleaseReleasesOnDisable) Release();
    }

    protected override void Destroyed() => Release();
}
