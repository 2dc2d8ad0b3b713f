namespace Velkard;

/// <summary>Shows dialogs one over another and brings the one below back when the top one closes.</summary>
public sealed class DialogController : Component
{
    /// <summary>The path at which the template of the controller is registered.</summary>
    public const string TemplatePath = "Prefabs/Dialogs";

    readonly List<Dialog> dialogs = [];

    /// <summary>The controller of the latest scene that needed one; made when it is first asked for.</summary>
    public static DialogController instance
    {
        get => field.Alive() ?? Assets.Get<Template<DialogController>>(TemplatePath).Spawn();
        private set;
    }

    /// <summary>The dialog on top.</summary>
    public Dialog? current { get => field.Alive(); private set; }

    /// <summary>How to make each kind of dialog.</summary>
    public IReadOnlyDictionary<DialogType, Template<Dialog>> baseDialogs { get; init; } = new Dictionary<DialogType, Template<Dialog>>();

    /// <summary>Raised when a dialog was shown.</summary>
    public event Action? onDialogsOpened;

    /// <summary>Raised when the last dialog has closed.</summary>
    public event Action? onDialogsClosed;

    /// <summary>Makes a dialog, where the controller is, without showing it.</summary>
    public Dialog GetDialog(DialogType type) => baseDialogs[type].Spawn(at: Object.Position, set: dialog =>
    {
        dialog.dialogType = type;
        dialog.Object.Angle = Object.Angle;
    });

    /// <summary>Shows a dialog by the number of its kind, unless another one is there.</summary>
    public void ShowDialog(int type) => ShowDialog((DialogType)type, DialogShow.DONT_SHOW_IF_OTHERS_SHOWING);

    /// <summary>Shows a dialog of a kind.</summary>
    public void ShowDialog(DialogType type, DialogShow option) => ShowDialog(GetDialog(type), option);

    /// <summary>Shows a dialog.</summary>
    public void ShowDialog(Dialog dialog, DialogShow option)
    {
        if (current is not null)
        {
            switch (option)
            {
                case DialogShow.DONT_SHOW_IF_OTHERS_SHOWING:
                    dialog.Object.Destroy();
                    return;
                case DialogShow.STACK:
                    current.Hide();
                    break;
                case DialogShow.REPLACE_CURRENT:
                    current.Close();
                    break;
            }
        }
        current = dialog;
        if (option != DialogShow.SHOW_PREVIOUS)
        {
            dialog.onDialogClosed += OnOneDialogClosed;
            dialogs.Add(dialog);
        }
        dialog.Show();
        onDialogsOpened?.Invoke();
    }

    /// <summary>Shows a dialog that asks a question, to be answered with yes or no.</summary>
    public void ShowYesNoDialog(string title, string content, Action? onYesListener, Action? onNoListener, DialogShow option)
    {
        var dialog = (YesNoDialog)GetDialog(DialogType.YesNo);
        dialog.title?.Text = title;
        dialog.message?.Text = content;
        (dialog.onYesClick, dialog.onNoClick) = (onYesListener, onNoListener);
        ShowDialog(dialog, option);
    }

    /// <summary>Closes the dialog on top.</summary>
    public void CloseCurrentDialog() => current?.Close();

    /// <summary>Closes the dialog on top if it is of a kind.</summary>
    public void CloseDialog(DialogType type)
    {
        if (IsDialogShowing(type)) current!.Close();
    }

    /// <summary>Whether any dialog is there.</summary>
    public bool IsDialogShowing() => current is not null;

    /// <summary>Whether the dialog on top is of a kind.</summary>
    public bool IsDialogShowing(DialogType type) => current?.dialogType == type;

    protected override void Created() => instance = this;

    /// <summary>
    /// Takes a closed dialog off the stack, also from below the top, or it would be shown again when all above it have closed.
    /// </summary>
    void OnOneDialogClosed(Dialog dialog)
    {
        dialogs.RemoveAll(other => other == dialog || other.IsDestroyed);
        if (dialog != current) return;
        current = null;
        if (dialogs.Count == 0) onDialogsClosed?.Invoke();
        else ShowDialog(dialogs[^1], DialogShow.SHOW_PREVIOUS);
    }
}
