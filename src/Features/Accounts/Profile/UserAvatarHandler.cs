namespace TovraSDK;

/// <summary>Shows the avatar of a player, or one that can be chosen. Whatever it is told last is what it shows.</summary>
public sealed class UserAvatarHandler : DragEventForwarder
{
    const float PixelsPerUnit = 100;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserAvatarHandler>();

    Action<UserAvatarHandler>? _onPicked;
    Texture? _shown;
    int _latestDownload;

    /// <summary>Shown where there is no avatar, or none yet.</summary>
    public required Sprite unavailable { get; init; }

    /// <summary>Shows the avatar.</summary>
    public required Image image { get; init; }

    /// <summary>Seen while the avatar is the chosen one.</summary>
    public SceneObject? selected { get; init; }

    /// <summary>Seen while the picture is on its way.</summary>
    public SceneObject? selfLoadingSpinner { get; init; }

    /// <summary>The avatar that is shown; an empty one when there is none.</summary>
    public UserAvatarList.UserAvatar AvatarInfo { get; set; }

    /// <summary>Shows an avatar of the catalogue.</summary>
    /// <param name="onPicked">Called when the player picks it.</param>
    /// <param name="userAvatar">The avatar.</param>
    /// <param name="verticalDragEventsSentHere">What is told of the drags that begin here.</param>
    /// <param name="setUninitializedSprite">Whether the last picture goes before the new one is there.</param>
    public void InitializePickable(
        Action<UserAvatarHandler>? onPicked, UserAvatarList.UserAvatar userAvatar, SceneObject? verticalDragEventsSentHere, bool setUninitializedSprite)
    {
        (_onPicked, DragTarget) = (onPicked, verticalDragEventsSentHere);
        Show(userAvatar, setUninitializedSprite);
    }

    /// <summary>Shows the avatar of a player, if there is one.</summary>
    /// <inheritdoc cref="InitializePickable"/>
    public void InitializeFromProfile(IProfile? fromProfile, bool setUninitializedSpriteWhileDownloading, Action<UserAvatarHandler>? onPicked = null)
    {
        (_onPicked, DragTarget) = (onPicked, null);
        Show(UserAvatarList.UserAvatar.FromProfile(fromProfile), setUninitializedSpriteWhileDownloading);
    }

    /// <summary>Shows that there is no avatar.</summary>
    /// <inheritdoc cref="InitializePickable"/>
    public void InitializeUnavailable(Action<UserAvatarHandler>? onPicked, SceneObject? verticalDragEventsSentHere)
    {
        (_onPicked, DragTarget) = (onPicked, verticalDragEventsSentHere);
        Show(default, setUninitializedSprite: true);
    }

    /// <summary>Marks the avatar as the chosen one.</summary>
    public void MarkSelected() => selected?.Active = true;

    /// <summary>Takes the mark away.</summary>
    public void ClearSelected() => selected?.Active = false;

    /// <summary>The player picks the avatar; a drag that ends here doesn't.</summary>
    public void OnPointerClick() => _onPicked?.Invoke(this);

    protected override void Destroyed() => Take(null);

    void Show(UserAvatarList.UserAvatar avatar, bool setUninitializedSprite)
    {
        var isSame = avatar == AvatarInfo;
        AvatarInfo = avatar;
        if (!avatar.IsValid()) ShowUnavailable();
        else if (!isSame) Download(avatar.Url!, setUninitializedSprite);
    }

    void ShowUnavailable()
    {
        _latestDownload++;
        selfLoadingSpinner?.Active = false;
        image.Sprite = unavailable;
        Take(null);
    }

    async void Download(string url, bool setUninitializedSpriteWhileDownloading)
    {
        if (setUninitializedSpriteWhileDownloading)
        {
            ShowUnavailable();
            selfLoadingSpinner?.Active = true;
        }
        var ours = ++_latestDownload;
        try
        {
            var texture = await TovraCache.DownloadTextureAsync(url, allowRetryOnCorruption: true);
            if (IsDestroyed || ours != _latestDownload)
            {
                texture.Dispose();
                return;
            }
            image.Sprite = texture.ToSprite(PixelsPerUnit);
            Take(texture);
            selfLoadingSpinner?.Active = false;
        }
        catch (Exception e)
        {
            log.Log(e, "PickableAvatarHandler/Download");
            if (!IsDestroyed && ours == _latestDownload) InitializeUnavailable(_onPicked, DragTarget);
        }
    }

    // Each tile has a texture of its own, so it also has to free it.
    void Take(Texture? texture)
    {
        _shown?.Dispose();
        _shown = texture;
    }
}
