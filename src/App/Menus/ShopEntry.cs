using Pelmora.Game;

namespace Pelmora.Menus;

/// <summary>A knife among the others of the shop.</summary>
static class ShopEntry
{
    // How the knife lies in its field, and where its lock hangs.
    const float Tilt = -40, Length = 232;
    static readonly Vector2 corner = new(66, -76);

    static readonly BoxStyle ground = new(Color.White) { FillBelow = new(0.8f, 0.78f, 0.9f), Radius = 30 };
    static readonly BoxStyle frame = new(Color.Clear) { Radius = 36, Outline = Looks.Accent, OutlineWidth = 9 };

    public static readonly Template<ShopItem> Template = new(() =>
    {
        var mark = new SceneObject("Mark") { Active = false, Area = Area.Fill(-7), Components = [new Image { Box = frame, TakesPointer = false }] };
        var (place, knife) = (new Image { Box = ground }, Knife());
        var item = new ShopItem
        {
            bgImage = place, knifeImage = knife, selectIamge = mark,
            unlockKnifeBGColor = Color.Parse("#6152B5"), lockKnifeBGColor = Color.Parse("#3D347A"), selectedKnifeBGColor = Color.Parse("#7565D0"),
            unlockKnifeColor = Color.Clear, lockKnifeColor = Color.Parse("#2A2160").WithAlpha(0.5f),
            unlockKnifesfx = Sounds.UnlockedKnife, lockKnifesfx = Sounds.LockedKnife, confirmKnifeSfx = Sounds.ConfirmKnife,
        };
        var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(-Tilt));
        var hanging = Icons.Icon("lock", Area.Center(70, 70, Vector2.Transform(corner, turn).X, Vector2.Transform(corner, turn).Y));
        hanging.LocalAngle = -Tilt;
        var cover = new SceneObject("Cover") { Area = Area.Fill(), Components = [Knife()] };
        hanging.Add(new Padlock { Cover = cover });
        return new("Entry")
        {
            Area = Area.Center(100, 100),
            Components = [place, new Button { Clicked = new(item.OnClick, () => item.shopRef.UpdateUI()) }, item],
            Children =
            [
                new("Knife")
                {
                    Area = Area.Center(Length, Length), LocalAngle = Tilt,
                    Components = [knife],
                    Children = [cover, hanging],
                },
                mark,
            ],
        };
    });

    static Image Knife() => new() { KeepsAspect = true, TakesPointer = false };
}
