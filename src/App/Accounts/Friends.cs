namespace Pelmora.Accounts;

/// <summary>Those who wait for the player: three avatars.</summary>
static class Friends
{
    static readonly (string Name, float X, float Size)[] all = [("avocado", -250, 260), ("watermelon", 250, 260), ("doughnut", 0, 360)];

    public static SceneObject Build(Area area) => new("Friends")
    {
        Area = area,
        Children = [.. all.Select(friend => new SceneObject(friend.Name)
        {
            Area = Area.Center(friend.Size, friend.Size, friend.X),
            Components = [new Image { Sprite = Assets.Sprite(Picture(friend.Name)), TakesPointer = false }],
        })],
    };

    /// <summary>They jump for joy, one after the other.</summary>
    public static void Cheer(SceneObject friends)
    {
        const float Height = 46, Seconds = 0.42f, Apart = 0.07f, Begin = 0.12f;
        for (var i = 0; i < all.Length; i++)
        {
            var friend = friends.Children[i];
            friend.MoveToY(Height, Seconds / 2, Ease.OutQuad, from: 0).Then(friend.MoveToY(0, Seconds / 2, Ease.InQuad)).Delay(Begin + Apart * i).InRealTime().Play();
        }
    }

    static string Picture(string name) => $"art/avatar/{name}.png";
}
