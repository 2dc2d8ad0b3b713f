namespace Pelmora.Gallery;

/// <summary>All that screens are made of, at work, on pages to be turned: controls, effects, particles and events, sizes, signs, progress, gestures.</summary>
static class GalleryScene
{
    public static readonly SceneRecipe Recipe = new("gallery", Build);

    static IEnumerable<SceneObject> Build()
    {
        SceneObject[] pages =
            [ControlsPage.Build(), EffectsPage.Build(), EventsPage.Build(), SizesPage.Build(), SignsPage.Build(), StreaksPage.Build(), GesturesPage.Build()];
        var content = new SceneObject("Pages") { Area = Area.Center(0, 0), Children = [.. pages.Select(page => page.InView())] };
        var (dots, marks) = (new PageMarks(), PageMarks.Row(Area.Top(-134, 400, PageMarks.Size)));
        foreach (var _ in pages) marks.Add(dots.Mark());
        var (back, next) = (Turn("Previous", 180, -450), Turn("Next", 0, 450));
        var turner = new ScrollSnapRect
        {
            prevButton = back.Get<Button>(), nextButton = next.Get<Button>(), pageSelectionIcons = marks,
            selectedPage = dots.Selected, unselectedPage = dots.Other,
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
        var button = Icons.Button("play", Area.Top(-84, 92, 92, x));
        button.Name = name;
        button.Children[0].LocalAngle = angle;
        return button;
    }
}
