using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>What answers fingers, shakes and typing, and what is shown meanwhile.</summary>
static class GesturesPage
{
    static readonly Template touch = new(() => Sparks(10, 90)), drag = new(() => Sparks(3, 40));

    public static SceneObject Build() => Cards("Gestures", Cursor(), Typing(), Shaking(), Swiping(), Entry(), Fact(), Mode());

    static SceneObject Sparks(int count, float size) => new("Sparks")
    {
        Area = Area.Center(1, 1),
        Components =
        [
            new ParticleSystem
            {
                Sprites = [Assets.Sprite(Spark)], Colors = [Looks.Accent, Color.White], Bursts = [count], PlaysAtOnce = false, RemovesObject = true,
                Speed = (40, 3 * size), Size = size, Lifetime = 0.6f, SizeOverLife = static age => 1 - age,
            },
        ],
    };

    static SceneObject Cursor()
    {
        var place = new SceneObject("Sparks") { Area = Area.Fill() };
        return Of("CursorEffect", Line(new(Looks.Caption) { Text = "Press and draw" }, 0),
            new("Cursor") { Area = Area.Fill(), Components = [new CursorEffect { touchParticle = touch, dragParticle = drag, parent = place, minDistanceBetweenSpawns = 20 }], Children = [place] });
    }

    static SceneObject Typing()
    {
        var (text, place) = (new Label(Looks.Strong) { Text = "No number yet" }, new SceneObject("Keyboard"));
        return Of("Keyboard", place, Line(text), Press("Type", () => place.Add(new Keyboard { txt = text })));
    }

    // A desktop says in the log that it can't be shaken, so the service comes only when it is asked for.
    static SceneObject Shaking()
    {
        SceneObject on = Picture(Blade, 90, 0, 34), off = Picture(Coin, 90, 0, 34);
        var look = new ConditionallyActive { condition = new ConditionallyActive.ShakeCondition(), conditionMetTargets = [on], conditionNotMetTargets = [off] };
        return Of("GyroShake, ShakeCondition", new("Look") { Area = Area.Fill(), Components = [look], Children = [on, off] }, Press("Shake", () =>
        {
            if (!GyroShake.IsCreated) Scenes.Active.Add(new SceneObject("Shake") { Components = [new GyroShake()] });
            GyroShake.Instance.Toggle();
        }));
    }

    static SceneObject Swiping()
    {
        var (text, count) = (new Label(Looks.Strong) { Text = "Two fingers down" }, 0);
        var listener = new SwipeDownListener { numFingers = 2, onSwipe = new(() => text.Text = $"Swiped: {++count}") };
        return Of("SwipeDown, SwipeDownListener",
            new("Swipes") { Area = Area.Fill(), Components = [listener, new ComponentEvents { onEnabled = new(SwipeDown.EnsureCreated) }], Children = [Line(text)] },
            Press("Without a touch screen", () => listener.SwipeDownDetected(2), width: 420));
    }

    static SceneObject Entry()
    {
        var (price, ground) = (new Label(Looks.Strong), new Image { Box = new(Looks.Ink) { Radius = 16 }, TakesPointer = false });
        var tab = Box(Area.Center(260, 100, 0, 34), Looks.Edge);
        tab.Add(new SceneObject("Price") { Area = Area.Fill(), Components = [price] });
        var popup = new iOSEntryPopup { PopupTab = tab, PayToPlay_PriceText = price, BackgroundFade = ground };
        popup.SetPrice(250);
        return Of("iOSEntryPopup", new("Popup") { Area = Area.Fill(), Components = [popup], Children = [new("Ground") { Area = Area.Fill(), Components = [ground] }, tab] }, Press("Show", popup.ShowPopup));
    }

    static SceneObject Fact()
    {
        var fact = new SceneObject("Place") { Area = Area.Center(0, 0, 0, 234), LocalScale = new(0.5f), Children = [Play.Trivia.Build(out _)] };
        return Of("LoadingScreenTrivia", fact, Press("Another", () => fact.Active = !(fact.Active = false)));
    }

    static SceneObject Mode()
    {
        SceneObject with = Picture(Blade, 90, -80, 34), without = Picture(Coin, 90, 80, 34);
        var mode = new TriviaManager { enableIfTriviaMode = [with], disableIfTriviaMode = [without] };
        return Of("TriviaManager", new("Mode") { Area = Area.Fill(), Components = [mode], Children = [with, without] }, Press("Show", () => with.Active = true, -115), Press("Switch on", () =>
        {
            mode.Active = false;
            mode.Active = true;
        }, 115));
    }
}
