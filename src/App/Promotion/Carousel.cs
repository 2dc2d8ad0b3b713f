using Pelmora.Dashboard;

namespace Pelmora.Promotion;

/// <summary>Our other games, while there is nothing to earn in this one: a page for each, with its clip and the way there.</summary>
static class Carousel
{
    const float Height = 180, Edge = 4, Radius = 40, Clip = 140, Margin = 16, Way = 290;

    // The text with the dots below it lies between the clip and the button.
    const float Left = Clip + 2 * Margin, Right = Way + 2 * Margin;

    static readonly ColorGradient ground = new((0, Looks.Panel), (1, Looks.Edge));

    public static SceneObject Build(out CrossPromotionContainer shown)
    {
        var backdrop = new SceneObject("Backdrop") { Area = Area.Fill(), Components = [new Image { Box = Looks.Card with { Radius = Radius } }] };
        var dots = new PageMarks();
        var marks = PageMarks.Row(new() { AnchorMax = new(1, 0), AnchorMin = default, Extra = new(-Left - Right, PageMarks.Size), Position = new((Left - Right) / 2, 54) });
        var turner = new ScrollSnapRect { pageSelectionIcons = marks, selectedPage = dots.Selected, unselectedPage = dots.Other };
        var pages = new SceneObject("Pages")
        {
            Area = Area.Center(0, 0),
            Components = [new CrossPromotion { markerContainer = marks, slideTemplate = new(Page), slideMarkerTemplate = new(dots.Mark), backdrop = backdrop, scroll = turner, rest = Promotion.Clip.Rest }],
        };
        var container = new SceneObject("Other games")
        {
            Area = new() { AnchorMin = Align.Left, AnchorMax = Align.Right, Extra = new(0, Height) },
            Children =
            [
                backdrop,
                new("View")
                {
                    Area = Area.Fill(Edge),
                    Components = [new Mask { Radius = Radius - Edge }, new ScrollView { Content = pages, Horizontal = true, Vertical = false }, turner],
                    Children = [pages],
                },
                marks,
            ],
        };
        shown = new() { container = container };
        return new("Promotion")
        {
            Area = Area.Center(980, 0),
            Components = [shown, new Unfold { Height = Height, Spacing = Dock.Gap }],
            Children = [container],
        };
    }

    static SceneObject Page()
    {
        var (player, picture) = (new MoviePlayer(), new RawImage { TakesPointer = false });
        var way = Looks.AccentButton.Button("", Area.At(Align.Right, Align.Right, Way, 100, -Margin - 8, 4));
        var page = new SceneObject("Page")
        {
            Area = Area.Fill(),
            Components = [new Image(), new GradientImage { style = GradientImage.Style.Vertical, verticalGradient = ground }],
            Children =
            [
                new("Frame")
                {
                    Area = Area.At(Align.Left, Align.Left, Clip, Clip, Margin),
                    Components = [new Mask { Radius = Radius - Margin }],
                    Children = [Promotion.Clip.Build(Area.Fill(), picture, player)],
                },
                Looks.Strong.Label("Our other games", Area.Fill(Left, 44, Right, 76)),
                way,
            ],
        };
        return new("Slide")
        {
            Area = Area.Center(980, Height),
            Components = [new PageInView { Page = page }, new Slide { videoPlayer = player, rawImage = picture, slideButton = way.Get<Button>()!, label = way.GetInChildren<Label>(inactiveToo: true)! }],
            Children = [page],
        };
    }
}
