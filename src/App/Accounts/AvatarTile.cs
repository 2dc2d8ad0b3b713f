/*
 * Builds the round avatar as a picture, a waiting sign over it and, if given, a mark for the
 * selected one. Build creates the UserAvatarHandler and gives it these parts, and the handler is
 * returned to the caller, who tells it whom to show. Pickable adds a button and the mark for lists
 * to choose from.
 */
namespace Pelmora.Accounts;

/// <summary>The round picture of a player.</summary>
static class AvatarTile
{
    const float Frame = 12;
    static readonly ControlLook round = ControlLook.Default with { Focus = ControlLook.Default.Focus with { Radius = 1000 } };

    /// <summary>An avatar that the player can pick.</summary>
    public static readonly Template<UserAvatarHandler> Pickable = new(() =>
    {
        // The tile comes first, as the button's handler is a method of the avatar that Build hands
        // out.
        var tile = Build(Area.Center(160, 160), out var avatar, Mark());
        tile.Add(new Button { Look = round, Clicked = new(avatar.OnPointerClick) });
        return tile;
    });

    /// <summary>An avatar to look at.</summary>
    public static SceneObject Build(Area area, out UserAvatarHandler avatar, SceneObject? selected = null)
    {
        // Serves both as the first picture and as the one for an unavailable avatar.
        var nobody = Icons.Sprite("nobody");
        var picture = new Image { Sprite = nobody, KeepsAspect = true, TakesPointer = false };
        var wait = new SceneObject("Wait")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.Inset, TakesPointer = false }],
            Children = [WaitingWindow.Knife(Area.Fill(Frame * 3))],
        };
        avatar = new() { unavailable = nobody, image = picture, selected = selected, selfLoadingSpinner = wait };
        return new("Avatar")
        {
            Area = area,
            Components = [avatar],
            Children = [new("Picture") { Area = Area.Fill(), Components = [picture, new PopOnChange()] }, wait, .. selected is null ? (SceneObject[])[] : [selected]],
        };
    }

    /// <summary>
    /// The negative inset lets the ring reach 6 beyond each side, so around a tile of 160 it
    /// measures 172.
    /// </summary>
    static SceneObject Mark()
    {
        var check = Icons.Icon("check", Area.At(Align.BottomRight, Align.Center, 62, 62, -20, 20));
        return new("Selected")
        {
            Active = false,
            Area = Area.Fill(-Frame / 2),
            Components =
            [
                new Image { Box = new(Color.Clear) { Radius = 1000, Outline = Looks.Accent, OutlineWidth = Frame }, TakesPointer = false },
                new PopIn { Panel = check },
            ],
            Children = [check],
        };
    }
}
