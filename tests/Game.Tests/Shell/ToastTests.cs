/*
 * Checks that Toast queues its messages, by running through three of them and reading the visible
 * text.
 */
namespace Game.Tests.Shell;

public class ToastTests
{
    [Fact]
    public void Messages_come_one_after_another_each_for_its_time_and_a_second_to_leave()
    {
        using var app = new Headless();
        var toast = Scenes.Active.Add(Setup.Toast()).Get<Toast>()!;
        var (box, text) = (toast.backgroundTransform, toast.messageTransform);
        // Gives null while the text is out of sight, even if the label still holds a message.
        string? seen() => text.ActiveInScene ? text.Get<Label>()!.Text : null;
        Assert.Null(seen());

        toast.ShowMessage("One", 2);
        toast.ShowMessage("A longer one", 1.5f);
        toast.ShowMessage("Three", 1);
        Assert.Equal("One", seen());
        var width = box.Area!.Size.X;

        // Each message takes its time plus one second: the changes fall at 3, 5.5 and 7.5 seconds,
        // and the checks at 2.9, 3.1, 5.6 and 7.7.
        app.Run(2.9);
        Assert.Equal("One", seen());
        app.Run(0.2);
        Assert.Equal("A longer one", seen());
        Assert.True(box.Area.Size.X > width);
        app.Run(2.5);
        Assert.Equal("Three", seen());
        app.Run(2.1);
        Assert.Null(seen());
        Assert.False(toast.isShowing);
    }
}
