using Pelmora.Game;

namespace Pelmora.Screens;

/// <summary>The windows of the game's dialogs: one to take note of, one to answer.</summary>
static class DialogWindow
{
    const float LeavingTime = 0.2f;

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
        (dialog.title, dialog.message, dialog.hidingAnimation) = (new(Looks.Title), new(Looks.Body), LeavingTime);
        var window = Popup.Message(dialog.title, dialog.message, answers);
        window.Active = true;
        return new("Dialog")
        {
            Active = false,
            Components =
            [
                new Canvas { Order = Layers.Overlay },
                new Animator
                {
                    RealTime = true,
                    States = [new State("Idle").To("Leaving", "hide").To("Idle", "show"), new State("Leaving", window.FadeTo(0, LeavingTime))],
                },
                dialog,
            ],
            Children = [window],
        };
    }
}
