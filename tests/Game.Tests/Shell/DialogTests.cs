/*
 * Checks how DialogController stacks, covers and replaces dialogs, with one bare template standing
 * for every DialogType. Tests show and close dialogs and let the application run between the steps
 * so that the 0.2 second animations can end, except where a dialog that is still leaving is the
 * point. The controller's events are gathered in a list, so that their order can be compared;
 * xUnit makes a new instance for each test, so it starts empty.
 */
namespace Game.Tests.Shell;

public class DialogTests
{
    static readonly Template<Dialog> template = new(() => new("Dialog")
    {
        Components =
        [
            new Animator
            {
                // Out has no way on, so a dialog that was hidden stays there. Its 0.2 seconds
                // equal hidingAnimation below; change both together.
                States =
                [
                    new State("Idle").To("In", "show").To("Out", "hide"),
                    new State("In", new Timeline().Wait(0.2f)).To("Idle"),
                    new State("Out", new Timeline().Wait(0.2f)),
                ],
            },
            new Dialog { hidingAnimation = 0.2f },
        ],
    });

    readonly List<string> told = [];

    DialogController Open()
    {
        var controller = Setup.Place(new DialogController { baseDialogs = Enum.GetValues<DialogType>().ToDictionary(type => type, _ => template) });
        controller.onDialogsOpened += () => told.Add("opened");
        controller.onDialogsClosed += () => told.Add("closed");
        return controller;
    }

    [Theory]
    [InlineData(DialogShow.STACK, false)]
    [InlineData(DialogShow.OVER_CURRENT, true)]
    public void The_dialog_below_comes_back(DialogShow option, bool staysInSight)
    {
        using var app = new Headless();
        var dialogs = Open();
        dialogs.ShowDialog(DialogType.Pause, option);
        var below = dialogs.current!;
        app.Run(0.5);
        dialogs.ShowDialog(DialogType.Shop, option);
        app.Run(0.5);
        Assert.Equal(staysInSight, below.Object.Active);
        // Pause is not on top, so this closes nothing: Shop stays, and Pause still comes back
        // later.
        dialogs.CloseDialog(DialogType.Pause);
        Assert.True(dialogs.IsDialogShowing(DialogType.Shop));

        dialogs.CloseCurrentDialog();
        app.Run(0.5);
        Assert.Same(below, dialogs.current);
        Assert.True(below.isShowing);
        dialogs.CloseCurrentDialog();
        app.Run(0.5);

        Assert.False(dialogs.IsDialogShowing());
        Assert.True(below.IsDestroyed);
        // Opened is told for Pause, for Shop and for Pause coming back; closed only once none is
        // left.
        Assert.Equal(["opened", "opened", "opened", "closed"], told);
    }

    [Fact]
    public void A_dialog_that_closed_below_the_top_does_not_come_back()
    {
        using var app = new Headless();
        var dialogs = Open();
        dialogs.ShowDialog(DialogType.Pause, DialogShow.STACK);
        var below = dialogs.current!;
        app.Run(0.5);
        dialogs.ShowDialog(DialogType.Shop, DialogShow.OVER_CURRENT);
        app.Run(0.5);

        below.Close();
        // Nothing runs between the two calls, so the controller must not go back to a dialog that
        // is merely still there.
        dialogs.CloseCurrentDialog(); // The dialog below still moves out.

        Assert.False(dialogs.IsDialogShowing());
        Assert.Equal("closed", told[^1]);
    }

    [Fact]
    public void One_dialog_takes_the_place_of_another_or_gives_way_to_it()
    {
        using var app = new Headless();
        var dialogs = Open();
        dialogs.ShowDialog(DialogType.Pause, DialogShow.STACK);
        app.Run(0.5);
        // No option is given here, and the dialog already showing keeps its place.
        dialogs.ShowDialog((int)DialogType.Win);
        Assert.True(dialogs.IsDialogShowing(DialogType.Pause));

        dialogs.ShowDialog(DialogType.Shop, DialogShow.REPLACE_CURRENT);
        app.Run(0.5);
        dialogs.CloseCurrentDialog();
        app.Run(0.5);

        // Win has left no event at all, and Shop's replacing Pause tells closed before opened.
        Assert.Equal(["opened", "closed", "opened", "closed"], told);
        Assert.Empty(Scenes.FindAll<Dialog>(inactiveToo: true));
    }
}
