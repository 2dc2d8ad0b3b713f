namespace TovraSDK;

/// <summary>The window in which the player picks an avatar and changes both names.</summary>
public sealed record ProfileEditView
{
    /// <summary>The window itself; it is open while it is on.</summary>
    public required SceneObject editProfileScreen { get; init; }

    /// <summary>The chosen avatar in large.</summary>
    public required UserAvatarHandler avatarPreview { get; init; }

    /// <summary>The name that only this player has.</summary>
    public required TextInput editUserNameField { get; init; }

    /// <summary>The name to show.</summary>
    public required TextInput editDisplayNameField { get; init; }

    /// <summary>Makes the list of avatars.</summary>
    public required Template<AvatarCategoryList> avatarCategoryTemplate { get; init; }

    /// <summary>What scrolls: the list comes between what lies at its top and what lies at its end.</summary>
    public required SceneObject categoryListContentRect { get; init; }

    /// <inheritdoc cref="categoryListContentRect"/>
    public required SceneObject topSpaceAndHeader { get; init; }

    /// <inheritdoc cref="categoryListContentRect"/>
    public required SceneObject bottomSpace { get; init; }

    /// <summary>Scrolls also when a drag begins on an avatar.</summary>
    public required ScrollView verticalDragTarget { get; init; }

    /// <summary>Whether the player sees the window.</summary>
    public bool IsOpen { get => editProfileScreen.Active; set => editProfileScreen.Alive()?.Active = value; }

    /// <summary>Shows the names of a profile; none of somebody without one.</summary>
    public void Show(UserProfile? profile) => (editDisplayNameField.Text, editUserNameField.Text) = (profile?.DisplayName ?? "", profile?.UserName ?? "");

    /// <summary>Whether the player has typed other names than those of a profile.</summary>
    public bool HasOtherNames(UserProfile? profile) =>
        editDisplayNameField.Text != (profile?.DisplayName ?? "") || editUserNameField.Text != (profile?.UserName ?? "");
}
