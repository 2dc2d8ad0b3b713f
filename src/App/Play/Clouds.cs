namespace Pelmora.Play;

/// <summary>
/// Two banks of clouds that meet in the middle of the screen and leave again. Each is a solid block whose inner edge the clouds
/// hide, so nothing shows through however wide the window is.
/// </summary>
static class Clouds
{
    const float Apart = 1500, Seconds = 0.55f;

    static readonly string[] Art = ["art/scene/cloud-1.png", "art/scene/cloud-2.png", "art/scene/cloud-3.png"];

    // Where each cloud of a bank sits on its edge: picture, height, how far it reaches over the middle, size.
    static readonly (int Art, float Y, float Over, float Size)[] Edge =
    [
        (1, 860, 40, 760), (0, 560, 110, 820), (2, 260, 30, 720), (1, -40, 120, 860), (0, -350, 40, 760), (2, -640, 110, 820), (1, -900, 40, 760),
    ];

    public static IReadOnlyList<string> Pictures => Art;

    public static SceneObject Bank(int side) => new(side < 0 ? "Left" : "Right")
    {
        Area = Area.Center(1, 1, side * Apart),
        Children =
        [
            new("Block") { Area = Area.Center(1600, 2600, side * 900), Components = [new Image { Box = new(Looks.Cloud) }] },
            .. Edge.Select(cloud => new SceneObject("Cloud")
            {
                Area = Area.Center(cloud.Size, cloud.Size * 0.62f, side * (cloud.Size * 0.32f - cloud.Over), cloud.Y),
                LocalScale = new(side, 1),
                Components = [new Image { Sprite = new(Assets.Texture(Art[cloud.Art])), KeepsAspect = true, TakesPointer = false }],
            }),
        ],
    };

    public static Timeline Come(SceneObject left, SceneObject right) => new Timeline()
        .At(0, left.MoveToX(0, Seconds, Ease.OutCubic, from: -Apart))
        .At(0, right.MoveToX(0, Seconds, Ease.OutCubic, from: Apart));

    public static Timeline Leave(SceneObject left, SceneObject right) => new Timeline()
        .At(0, left.MoveToX(-Apart, Seconds, Ease.InCubic, from: 0))
        .At(0, right.MoveToX(Apart, Seconds, Ease.InCubic, from: 0));
}
