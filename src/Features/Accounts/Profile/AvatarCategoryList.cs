namespace TovraSDK;

/// <summary>A group of avatars to choose from, below its name.</summary>
public sealed class AvatarCategoryList : DragEventForwarder
{
    /// <summary>Makes the place of one avatar.</summary>
    public required Template<UserAvatarHandler> userAvatarTemplate { get; init; }

    /// <summary>The line with the name.</summary>
    public required SceneObject categoryLabelEntry { get; init; }

    /// <summary>The name.</summary>
    public required Label categoryLabelText { get; init; }

    /// <summary>Holds the avatars.</summary>
    public required SceneObject listContent { get; init; }

    /// <summary>Names the group; without a name the line goes for good.</summary>
    public string? CategoryName
    {
        set
        {
            categoryLabelText.Text = value ?? "";
            if (string.IsNullOrEmpty(value)) categoryLabelEntry.Active = false;
        }
    }

    /// <summary>Adds an avatar that can be picked.</summary>
    public UserAvatarHandler AddPickableEntry(Action<UserAvatarHandler> onPicked, UserAvatarList.UserAvatar userAvatar)
    {
        var tile = userAvatarTemplate.Spawn(listContent);
        tile.InitializePickable(onPicked, userAvatar, DragTarget, setUninitializedSprite: true);
        return tile;
    }

    /// <summary>Removes all avatars.</summary>
    public void Clear() => listContent.DestroyAllChildren();
}
