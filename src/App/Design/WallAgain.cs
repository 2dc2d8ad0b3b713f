namespace Pelmora.Design;

/// <summary>Shows the scene's wall once more, above what lies on it: the ground of a screen that takes the scene's place for a while.</summary>
sealed class WallAgain : Graphic
{
    Wall? wall;

    protected override bool IsGround => true;

    protected override void Enabled() => wall = Scenes.Find<Wall>();

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        painter.Box(area, Looks.Background, color);
        wall?.PaintOver(painter, Object, area, color, color);
    }
}
