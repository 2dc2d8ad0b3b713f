namespace Pelmora.Game;

/// <summary>The popups of the game.</summary>
static class Popups
{
    /// <summary>The files of all pictures in the popups but the icons.</summary>
    public static readonly string[] Pictures = [.. BestRibbon.Pictures, Rays.Picture];

    static readonly ButtonStyle main = Looks.GoButton with { Caption = Looks.GoButton.Caption with { Size = 54 } };

    /// <summary>A popup that comes while knives are thrown, under a <see cref="Shield"/>.</summary>
    public static SceneObject Amid(string name, params SceneObject[] content)
    {
        var popup = Popup.Over(name, content);
        popup.Add(Shield.Build(late: popup.GetAllInChildren<Button>(inactiveToo: true)));
        return popup;
    }

    /// <summary>A picture on the upper edge of the panel.</summary>
    public static SceneObject Emblem(Image picture)
    {
        (picture.KeepsAspect, picture.TakesPointer) = (true, false);
        return new("Emblem") { Area = Area.Top(20, 220, 220), Components = [picture, new LayoutElement { Ignored = true }] };
    }

    /// <summary>The offer to go on after a clash, with the time that is left for it.</summary>
    public static SceneObject Offer(TimeLeft time) => Amid("Offer",
        Emblem(new() { Sprite = Icons.Sprite("broken") }), Popup.Room(40),
        Looks.Title.Label("Continue?", Popup.Line(100)),
        Looks.Body.Label("Your knife hit another one.", Popup.Line(44)),
        time.Build(),
        main.Button("Continue", Popup.Line(132), () => GamePlayManager.instance?.ExtraLifeUse()),
        Looks.QuietButton.Button("No thanks", Popup.Line(104), () => GamePlayManager.instance?.CancleAdsShow()).OnEscape());

    /// <summary>The popup after a boss.</summary>
    public static ResultView Win() => new ResultPopup { Success = "trophy", Ways = [Next("Continue"), Home()] }.Build("Boss defeated!");

    /// <summary>The popup at the end of a run.</summary>
    public static ResultView End() => new ResultPopup { Ways = [Next("Play again"), Home(), Way("shop", () => GamePlayManager.instance?.OpenShop())] }.Build("Game over");

    static SceneObject Next(string name) => main.Button(name, Popup.Line(132), () => PlatformGameManager.Instance?.GameContinue());

    static SceneObject Home() => Way("home", () => GamePlayManager.instance?.BackToHome()).OnEscape();

    static SceneObject Way(string icon, Action click) => Icons.Button(icon, Area.Center(130, 116), click);
}
