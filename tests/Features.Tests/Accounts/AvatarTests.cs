namespace Features.Tests;

public sealed class AvatarTests
{
    static readonly Sprite nobody = new(Texture.Draw(1, 1, _ => { }));

    [Fact]
    public void A_tile_shows_what_it_was_told_last()
    {
        using var run = new CloudRun();
        var avatars = run.App.End(UserAvatarList.Instance.DownloadAvatarsAsync());
        List<UserAvatarHandler> picked = [];
        var tile = Place();

        tile.InitializePickable(picked.Add, avatars[0], null, setUninitializedSprite: true);
        tile.InitializePickable(picked.Add, avatars[1], null, setUninitializedSprite: true);
        Assert.True(tile.selfLoadingSpinner!.Active);
        run.App.Until(() => tile.image.Sprite != nobody);
        var shown = tile.image.Sprite;
        Assert.StartsWith(avatars[1].AvatarHash!, shown!.Texture.Name);
        run.App.Run(1);
        Assert.Equal((shown, false), (tile.image.Sprite, tile.selfLoadingSpinner.Active));

        tile.InitializePickable(picked.Add, avatars[0], null, setUninitializedSprite: true);
        tile.InitializeFromProfile(null, setUninitializedSpriteWhileDownloading: true, picked.Add);
        run.App.Run(1);
        Assert.Equal((nobody, false, false), (tile.image.Sprite, tile.selfLoadingSpinner.Active, tile.AvatarInfo.IsValid()));
        tile.OnPointerClick();
        Assert.Equal([tile], picked);
    }

    [Fact]
    public void A_picture_that_is_not_there_can_be_tried_again()
    {
        using var run = new CloudRun();
        var avatar = run.App.End(UserAvatarList.Instance.DownloadAvatarsAsync())[0];
        var tile = Place();
        tile.InitializePickable(null, new("gone", new Uri(new(avatar.Url!), "gone.png").AbsoluteUri), null, setUninitializedSprite: true);
        run.App.Until(() => !tile.AvatarInfo.IsValid());
        Assert.Equal((nobody, false), (tile.image.Sprite, tile.selfLoadingSpinner!.Active));
    }

    static UserAvatarHandler Place()
    {
        var tile = new UserAvatarHandler { unavailable = nobody, image = new() { Sprite = nobody }, selfLoadingSpinner = new() { Active = false } };
        Scenes.Active.Add(new SceneObject("Avatar") { Components = [tile, tile.image], Children = [tile.selfLoadingSpinner!] });
        return tile;
    }
}
