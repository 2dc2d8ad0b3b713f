namespace Pelmora.Messages;

/// <summary>What turns where a web page will be: a slice of melon that has been hit.</summary>
static class PageLoading
{
    const float Melon = 230, Hilt = 128;

    static readonly float[] hits = [0, 100, 215];

    public static SceneObject Build()
    {
        var target = new SceneObject("Target") { Area = Area.Center(Melon, Melon), Children = [.. hits.Select(Knife), Icons.Picture("Melon", "art/food/watermelon.png", Area.Fill())] };
        target.Add(new PopOut { Panel = target });
        target.Add(new RotateImageEffect { rotationPerSecondDegrees = 90, useUnscaledTime = true });
        return target;
    }

    // It sticks in the slice, with its tip towards the middle.
    static SceneObject Knife(float angle) => new("Hit")
    {
        Area = Area.Center(0, 0), LocalAngle = angle,
        Children = [Icons.Picture("Knife", "art/knife/00-chef.png", Area.Center(60, 200, 0, -Hilt))],
    };
}
