namespace Pelmora.Design;

/// <summary>A text in a row, as wide as it has to be.</summary>
static class Word
{
    const float LineHeight = 1.25f;

    public static SceneObject Of(Label text) => new("Word")
    {
        Area = Area.Center(10, text.Size * LineHeight),
        Components = [text, new FitToContent { Width = true, Height = false }],
    };
}
