namespace Pelmora.Gallery;

/// <summary>All that screens are made of, at work, on pages to be turned: controls, effects, particles and events, sizes, signs.</summary>
static class GalleryScene
{
    const int Dot = 18;

    public static readonly SceneRecipe Recipe = new("gallery", Build);

    static IEnumerable<SceneObject> Build()
    {
        SceneObject[] pages = [ControlsPage.Build(), EffectsPage.Build(), EventsPage.Build(), SizesPage.Build(), SignsPage.Build()];
        var content = new SceneObject("Pages") { Area = Area.Center(0, 0), Children = [.. pages.Select(page => page.InView())] };
        var other = Mark(Looks.Edge);
        var marks = new SceneObject("Marks")
        {
            Area = Area.Top(-134, 400, Dot),
            Components = [new Row { Spacing = Dot }],
            Children = [.. pages.Select(page => new SceneObject("Mark") { Area = Area.Center(Dot, Dot), Components = [new Image { Sprite = other, TakesPointer = false }] })],
        };
        var (back, next) = (Turn("Previous", 180, -450), Turn("Next", 0, 450));
        var turner = new ScrollSnapRect
        {
            prevButton = back.Get<Button>(), nextButton = next.Get<Button>(), pageSelectionIcons = marks,
            selectedPage = Mark(Looks.Accent), unselectedPage = other,
        };
        yield return new("Gallery")
        {
            Components = [new Canvas(), new Image { Box = Looks.Background }],
            Children =
            [
                new("View") { Area = Area.Fill(), Components = [new ScrollView { Content = content, Horizontal = true, Vertical = false }, turner], Children = [content] },
                marks, back, next,
            ],
        };
    }

    static SceneObject Turn(string name, float angle, float x)
    {
        var button = Icons.Button("play", Area.Top(-84, 92, 92, x), () => { });
        button.Name = name;
        button.Children[0].LocalAngle = angle;
        return button;
    }

    static Sprite Mark(Color color)
    {
        const int Pixels = Dot * 4; // Sharp in a large window, too.
        return new(Texture.Draw(Pixels, Pixels, painter => painter.Box(new(2, 2, Pixels - 4, Pixels - 4), new(color) { Radius = Pixels }, Color.White), "mark")) { PixelsPerUnit = 400 };
    }
}
