namespace Pelmora.Bench;

/// <summary>What the measured scenes show.</summary>
static class Art
{
    public static readonly Sprite Knife = new(Texture.Draw(64, 64, painter =>
    {
        painter.Box(new(20, 26, 40, 12), new(Color.Parse("#CDD9E5")) { Radius = 6 }, Color.White);
        painter.Box(new(4, 24, 20, 16), new(Color.Parse("#8A4B1F")) { Radius = 6 }, Color.White);
    }));

    public static readonly Sprite Spark = new(Texture.Draw(16, 16, painter => painter.Box(new(1, 1, 14, 14), new(Color.White) { Radius = 7 }, Color.White)));

    /// <summary>A camera that sees a unit of the world as 100 pixels.</summary>
    public static SceneObject Camera => new("Camera") { Components = [new Camera { Size = 4.8f, Background = Color.Parse("#1B1440") }] };
}
