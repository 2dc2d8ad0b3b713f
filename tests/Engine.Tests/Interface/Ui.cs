namespace Engine.Tests;

/// <summary>A canvas in a picture of 540 x 960, so that two of its units are one pixel.</summary>
static class Ui
{
    public static SceneObject Show(params SceneObject[] elements) => Show(new Canvas(), elements);

    public static SceneObject Show(Canvas canvas, params SceneObject[] elements) =>
        Scenes.Active.Add(new SceneObject("Canvas") { Components = [canvas], Children = elements });

    public static SceneObject Box(string name, Area area, params Component[] more) =>
        new(name) { Area = area, Components = [new Image { Box = new(Color.White) }, .. more] };

    public static Texture Picture(this Headless app)
    {
        var file = Path.GetTempFileName();
        app.SavePng(file);
        var picture = Texture.Decode(File.ReadAllBytes(file))!;
        File.Delete(file);
        return picture;
    }
}
