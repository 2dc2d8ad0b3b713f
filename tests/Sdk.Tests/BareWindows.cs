namespace Sdk.Tests;

/// <summary>Bare windows in place of those that the app draws.</summary>
static class BareWindows
{
    /// <summary>Makes the windows known to a run that was just started.</summary>
    public static void Register()
    {
        Assets.Register("Prefabs/Alert", new Template<AlertPanel>(Alert));
        Assets.Register("Prefabs/Terms Agreement", new Template<TermsAgreement>(() => new("Terms") { Components = [new TermsAgreement()] }));
    }

    /// <summary>The title of the alert that the player reads now; none when there is none.</summary>
    public static string? AlertTitle => Panel?.titleText.Text;

    /// <summary>The text of the alert that the player reads now; none when there is none.</summary>
    public static string? AlertMessage => Panel?.messageText.Text;

    /// <summary>Presses the alert's first button, or its second.</summary>
    public static void PressAlert(bool positive = true) => (positive ? Panel!.positiveButton : Panel!.negativeButton).Clicked.Raise();

    static AlertPanel? Panel => Scenes.Find<AlertPanel>() is { alertPanelObject.Active: true } panel ? panel : null;

    static SceneObject Alert()
    {
        SceneObject yes = Button(), no = Button(), title = Text(), message = Text();
        var window = new SceneObject("Window") { Area = Area.Fill(), Children = [title, message, yes, no] };
        var panel = new AlertPanel
        {
            alertPanelObject = window, titleText = title.Get<Label>()!, messageText = message.Get<Label>()!,
            positiveButton = yes.Get<Button>()!, negativeButton = no.Get<Button>()!,
        };
        return new("Alert") { Components = [new Canvas(), panel], Children = [window] };
    }

    static SceneObject Text() => new("Text") { Area = Area.Fill(), Components = [new Label()] };

    static SceneObject Button() => new("Button") { Area = Area.Fill(), Components = [new Button()], Children = [Text()] };
}
