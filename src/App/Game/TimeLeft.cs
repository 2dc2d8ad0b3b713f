namespace Pelmora.Game;

/// <summary>A bar for the time that is left: it runs dry, and near the end it is red and its clock beats.</summary>
sealed class TimeLeft : Component
{
    const float Hurry = 0.35f, Beat = 0.5f;

    readonly SceneObject clock = Icons.Icon("clock", Area.At(Align.Left, Align.Left, 96, 96));

    /// <summary>Its fill is the part that is left.</summary>
    public Image Bar { get; } = new() { Box = new(Color.White) { Radius = 20 }, Color = Looks.Accent };

    public SceneObject Build() => new("Time left")
    {
        Area = Popup.Line(96),
        Components = [this],
        Children = [Bars.Plain(Area.Fill(48, 22, 0, 22), Looks.Inset, 7, Bar), clock],
    };

    protected override void Step()
    {
        var hurry = Math.Clamp((Hurry - Bar.Fill) / Hurry * 4, 0, 1);
        Bar.Color = Color.Mix(Looks.Accent, Looks.Danger, hurry);
        var beat = 1 - (float)(Time.Now / Beat % 1);
        clock.LocalScale = new(1 + 0.16f * hurry * beat * beat);
    }
}
