namespace Pelmora.Dashboard;

/// <summary>Which version of the app this is, and which back end it speaks to if that isn't the players' own.</summary>
static class AppLine
{
    public static SceneObject Build(out Label version, out Label staging)
    {
        (version, staging) = (new(Looks.WallCaption with { Size = 26 }), new(Looks.WallCaption with { Size = 26, Bold = true }));
        return new("App") { Area = Area.Center(980, 34), Components = [new Row { Spacing = 20 }], Children = [Word.Of(version), Word.Of(staging)] };
    }
}
