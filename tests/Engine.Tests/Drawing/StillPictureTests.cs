using static Engine.Tests.Pixels;

namespace Engine.Tests;

/// <summary>A picture is painted again exactly when it would look different, whatever the reason.</summary>
public class StillPictureTests
{
    static readonly Sprite Dot = new(Stripes(2, 2, Color.White)), Other = new(Stripes(2, 2, Blue));
    static readonly Material Paint = new("uniform shader image; uniform float _Fade; half4 main(float2 at) { return image.eval(at) * (1 - _Fade); }");

    readonly Image image = new() { Sprite = Dot, Material = Paint.Copy() }, box = new() { Box = new(Color.White) { Shadow = Color.Black } };
    readonly Label label = new() { Text = "12", OutlineWidth = 2 };
    readonly Mask mask = new();
    readonly SceneObject hidden = new("Hidden") { Active = false, Components = [new Image { Sprite = Dot }] };

    public static TheoryData<string, Action<StillPictureTests>> Changes => new()
    {
        { "place", it => it.image.Object.LocalPosition += new Vector2(0.1f, 0) },
        { "transparency", it => it.image.Object.Alpha = 0.9f },
        { "picture", it => it.image.Sprite = Other },
        { "part of the picture", it => it.image.Fill = 0.5f },
        { "value of the material", it => it.image.Material!.SetNumber("_Fade", 0.5f) },
        { "colour", it => it.box.Color = Blue },
        { "shadow", it => it.box.Box = it.box.Box!.Value with { ShadowBlur = 3 } },
        { "text", it => it.label.Text = "13" },
        { "outline", it => it.label.Outline = Blue },
        { "mask", it => it.mask.Radius = 5 },
        { "end of a mask", it => it.label.Object.SetParent(it.mask.Object.Parent!, keepWorld: true) },
        { "something more", it => it.hidden.Active = true },
        { "something less", it => it.label.Object.Destroy() },
    };

    [Theory, MemberData(nameof(Changes))]
    public void What_looks_different_is_seen_and_nothing_else(string what, Action<StillPictureTests> change)
    {
        using var app = new Headless();
        Ui.Show(new SceneObject("Masked") { Components = [mask], Children = [new("Image") { Components = [image] }, new("Box") { Components = [box] }, new("Text") { Components = [label] }] }, hidden);
        app.Step(2);
        app.Picture();
        app.Step();
        Assert.False(DrawList.HasChanged(Screen.Size));
        change(this);
        app.Step();
        Assert.True(DrawList.HasChanged(Screen.Size), what);
        app.Picture();
        Assert.False(DrawList.HasChanged(Screen.Size));
    }

    [Fact]
    public void What_moves_by_the_clock_alone_is_seen()
    {
        using var app = new Headless();
        var input = new TextInput();
        Ui.Show(new SceneObject("Name") { Area = Area.Center(400, 80), Components = [input] });
        app.Step();
        Focus.Set(input);
        app.Run(2);
        app.Picture();
        app.Step(2);
        Assert.False(DrawList.HasChanged(Screen.Size));
        app.Run(0.53); // Half a blink of the text cursor.
        Assert.True(DrawList.HasChanged(Screen.Size));
    }
}
