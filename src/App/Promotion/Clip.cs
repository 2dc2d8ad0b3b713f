namespace Pelmora.Promotion;

/// <summary>The moving picture of another game. Its place is dark until there is something to see.</summary>
static class Clip
{
    /// <summary>How long it stands still between two times, in seconds, so that the eye finds Play, and the processor rests, too.</summary>
    public const float Rest = 27;

    public static SceneObject Build(Area area, RawImage picture, MoviePlayer player)
    {
        var clip = new SceneObject("Clip") { Area = Area.Fill(), Alpha = 0, Components = [picture, player] };
        player.Prepared.Add(_ => clip.FadeTo(1, 0.4f).InRealTime().Play());
        return new("Screen") { Area = area, Components = [new Image { Box = new(Looks.Above) { FillBelow = Looks.Below }, TakesPointer = false }], Children = [clip] };
    }
}
