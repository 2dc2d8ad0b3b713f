using Pelmora.Game;

namespace Pelmora.Screens;

/// <summary>The windows of the game's dialogs: one to take note of, one to answer.</summary>
static class DialogWindow
{
    static readonly Template<Dialog> ok = new(() =>
    {
        var dialog = new YesNoDialog();
        return Build(dialog, Looks.GoButton.Button("OK", Area.Fill(), dialog.OnYesClick));
    });

    static readonly Template<Dialog> yesNo = new(() =>
    {
        var dialog = new YesNoDialog();
        return Build(dialog, Looks.QuietButton.Button("No", Area.Fill(), dialog.OnNoClick), Looks.GoButton.Button("Yes", Area.Fill(), dialog.OnYesClick));
    });

    public static readonly Template<DialogController> Controller = new(() => new("Dialogs")
    {
        Components =
        [
            new Velkard.Sound { buttonClips = [Sounds.Button] },
            new DialogController { baseDialogs = new Dictionary<DialogType, Template<Dialog>> { [DialogType.Ok] = ok, [DialogType.YesNo] = yesNo } },
        ],
    });

    static SceneObject Build(YesNoDialog dialog, params SceneObject[] answers)
    {
        (dialog.title, dialog.message) = (new(Looks.Title), new(Looks.Body));
        var window = Popup.Message(new() { Sprite = Icons.Sprite("help"), KeepsAspect = true, TakesPointer = false }, dialog.title, dialog.message, answers);
        window.Active = true;
        return new("Dialog")
        {
            Active = false,
            Components =
            [
                new Canvas { Order = Layers.Overlay },
                new Animator { States = [new State("Idle").To("Idle", "show")] }, // The window moves by itself, as all popups do.
                dialog,
            ],
            Children = [window],
        };
    }
}
