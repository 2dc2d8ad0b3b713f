using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>What listens to the pointer, and small signs.</summary>
static class SignsPage
{
    public static SceneObject Build() => Cards("Touch and signs",
        Swipes(), Presses(), Pointer(), Input(), Window(), Pages(), Account(), Version(), Relative(), Fixed());

    static SceneObject Swipes()
    {
        var text = new Label(Looks.Strong) { Text = "Swipe here" };
        return Of("SwipeListener", Pad(text, new SwipeListener
        {
            horizontalSwipeThreshold = 0.1f, verticalSwipeThreshold = 0.04f,
            swipeLeft = Say(text, "Left"), swipeRight = Say(text, "Right"), swipeUp = Say(text, "Up"), swipeDown = Say(text, "Down"),
        }));
    }

    static SceneObject Presses()
    {
        var (text, number) = (new Label(Looks.Strong) { Text = "Press here" }, 0);
        return Of("ClickHandler", Pad(text, new ClickHandler { click = new(() => text.Text = $"{++number} at once") }));
    }

    static SceneObject Pointer()
    {
        var text = new Label(Looks.Strong) { Text = "Press and let go" };
        return Of("PointerEvents", Pad(text, new PointerEvents { onPointerDown = Say(text, "Down"), onPointerUp = Say(text, "Up"), onPointerClick = Say(text, "Clicked") }));
    }

    static SceneObject Input()
    {
        var outline = new Image { Box = new(Color.Clear) { Radius = 40, Outline = Looks.Accent, OutlineWidth = 8 }, TakesPointer = false };
        return Of("InputFieldOutline", new SceneObject("Field")
        {
            Area = Area.Center(440, 110),
            Components = [outline, new InputFieldOutline { Outline = outline }],
            Children = [new("Input") { Area = Area.Fill(13), Components = [new TextInput { Style = Looks.Input, Placeholder = "Your name" }] }],
        });
    }

    static SceneObject Window()
    {
        var window = Box(Area.Center(300, 90, 0, 40), Looks.Edge);
        window.Active = false;
        var display = new WindowDisplay { window = window, soundEffectsChannel = new() };
        return Of("WindowDisplay", new SceneObject("Place") { Area = Area.Fill(), Components = [display], Children = [window] }, Press("Toggle", display.ToggleWindow));
    }

    static SceneObject Pages() => Of("ScrollSnapRect", Line(new(Looks.Strong) { Text = "Turns these pages" }, 0));

    static SceneObject Account()
    {
        var text = new Label(Looks.Caption);
        return Of("AccountUidDisplay", new SceneObject("Account") { Area = Area.Fill(), Components = [text, new AccountUidDisplay { accountUidLabel = text }] });
    }

    static SceneObject Version()
    {
        var text = new Label(Looks.Caption);
        return Of("GameVersionDisplay", new SceneObject("Version") { Area = Area.Fill(), Components = [text, new GameVersionDisplay { versionText = text }] });
    }

    // Both say in the log that they are out of date, so they come only when they are asked for.
    static SceneObject Relative()
    {
        var (lower, upper) = (Sheet(-50, Looks.Accent), Sheet(50, Looks.Edge));
        return Of("RelativeSortingOrder", upper, lower, Press("Swap", () =>
        {
            if (lower.Get<RelativeSortingOrder>() is null)
                lower.Add(new RelativeSortingOrder { sourceCanvas = lower.GetInParents<Canvas>()!.Root, targetCanvas = upper.Get<Canvas>(), relativeOrder = 1 });
        }));
    }

    static SceneObject Fixed()
    {
        var sheet = Sheet(0, Looks.Accent);
        return Of("SortingLayerFixer", sheet, Press("Fix", () =>
        {
            if (sheet.Get<SortingLayerFixer>() is null) sheet.Add(new SortingLayerFixer());
        }));
    }

    static SceneObject Sheet(float x, Color color) => Box(Area.Center(180, 100, x, 34), color, new Canvas());

    static SceneObject Pad(Label text, Component listener) => new("Pad")
    {
        Area = Area.Center(440, 170),
        Components = [new Image { Box = new(Looks.Ink) { Radius = 16 } }, listener, text],
    };

    static Signal Say(Label label, string text) => new(() => label.Text = text);
}
