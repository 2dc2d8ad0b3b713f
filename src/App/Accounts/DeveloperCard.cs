namespace Pelmora.Accounts;

/// <summary>What helps developers, and never reaches players. Whether a button is there is up to <see cref="DebuggerHandler"/>.</summary>
static class DeveloperCard
{
    const float Height = 96;

    /// <param name="signOut">Signs the player out.</param>
    public static SceneObject Build(Action signOut)
    {
        DebuggerHandler debugger = null!;
        var level = new Label(Looks.Strong) { Text = "Level" };
        SceneObject ads = Button("Ads", () => debugger.OpenMediationDebugger()), quality = Button("Ad quality", () => debugger.OpenAdQualityDebugger()),
            leave = Button("Sign out", signOut),
            levels = Line("Levels", Button("-10", () => debugger.ChangeLevel(-10)), Button("-1", () => debugger.ChangeLevel(-1)),
                new("Level") { Area = Area.Center(240, Height), Components = [level] },
                Button("+1", () => debugger.ChangeLevel(1)), Button("+10", () => debugger.ChangeLevel(10)));
        var card = new SceneObject("Developers")
        {
            Components = [new Image { Box = Looks.Card }, new Column { Padding = new(34, 26, 34, 34), Spacing = 20, StretchesWidth = true }, new FitToContent()],
            Children = [(Looks.Caption with { Bold = true }).Label("For developers", Area.Center(600, 40)), Line("Tools", ads, quality, leave), levels],
        };
        debugger = new()
        {
            devSettingsContainer = card, mediationDebuggerContainer = ads, adQualityDebuggerContainer = quality, signOutButtonContainer = leave,
            levelChangerContainer = levels, levelDisplayLabel = level,
        };
        card.Add(debugger);
        return card;
    }

    static SceneObject Line(string name, params SceneObject[] content) => new(name)
    {
        Area = Area.Center(900, Height),
        Components = [new Row { Spacing = 20, StretchesWidth = true, StretchesHeight = true }],
        Children = content,
    };

    static SceneObject Button(string caption, Action pressed) => Looks.QuietButton.Button(caption, Area.Center(160, Height), pressed);
}
