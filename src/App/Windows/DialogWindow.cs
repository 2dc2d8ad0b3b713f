/*
 * Makes the templates for the two kinds of dialog and the object whose DialogController shows
 * them. Both templates go through Build, which differs only in the answers it is given; each takes
 * a new YesNoDialog, so that no two dialogs share labels or clicks.
 */
using Pelmora.Game;

namespace Pelmora.Windows;

/// <summary>The windows of the game's dialogs: one to take note of, one to answer.</summary>
static class DialogWindow
{
    /// <summary>
    /// LeavingTime is both the length of the fade and the dialog's hidingAnimation, so the two stay
    /// equal.
    /// </summary>
    const float Width = 680, LeavingTime = 0.2f;

    /// <summary>
    /// The only button answers with OnYesClick, so taking note counts as a yes.
    /// </summary>
    static readonly Template<Dialog> ok = new(() => Build(new(), dialog => [Looks.GoButton.Button("OK", Answer(Width), dialog.OnYesClick)]));

    static readonly Template<Dialog> yesNo = new(() => Build(new(), dialog =>
    [
        new("Answers")
        {
            // Two answers of 324 and a spacing of 32 fill the width of 680 exactly.
            Area = Area.Center(Width, 120),
            Components = [new Row { Spacing = 32 }],
            Children = [Looks.QuietButton.Button("No", Answer(324), dialog.OnNoClick), Looks.GoButton.Button("Yes", Answer(324), dialog.OnYesClick)],
        },
    ]));

    /// <summary>Shows the dialogs of a scene.</summary>
    public static SceneObject Controller()
    {
        // The sound player gets one source for single sounds and one for loops; both must also be
        // components here.
        var (one, other) = (new AudioSource(), new AudioSource());
        return new("Dialogs")
        {
            Components =
            [
                one, other, new Velkard.Sound { audioSource = one, loopAudioSource = other, buttonClips = [Sounds.Button] },
                new DialogController { baseDialogs = new Dictionary<DialogType, Template<Dialog>> { [DialogType.Ok] = ok, [DialogType.YesNo] = yesNo } },
            ],
        };
    }

    /// <summary>
    /// The answers come as a function because their buttons call methods of this very dialog. A new
    /// DialogType needs its own template and an entry in baseDialogs.
    /// </summary>
    static SceneObject Build(YesNoDialog dialog, Func<YesNoDialog, IEnumerable<SceneObject>> answers)
    {
        (dialog.title, dialog.message) = (new(Looks.Title), new(Looks.Body) { Wraps = true });
        var window = Popups.Over("Window",
        [
            new("Title") { Area = Area.Center(Width, 90), Components = [dialog.title] },
            new("Message") { Area = Area.Center(Width, 180), Components = [dialog.message] },
            .. answers(dialog),
        ]);
        // The window itself stays active, and the object around it, inactive at first, decides
        // whether the dialog is seen.
        window.Active = true;
        dialog.hidingAnimation = LeavingTime;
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

    static Area Answer(float width) => Area.Center(width, 120);
}
