namespace Features.Tests;

public class DragForwardingTests
{
    readonly List<string> heard = [];

    [Theory]
    [InlineData(true, true, true, "list <30, 0>; list <0, -12>")]
    [InlineData(false, true, true, "pages <30, 0>")]
    [InlineData(true, true, false, "list <30, 0>")]
    [InlineData(true, false, true, "list <0, -12>")]
    public void A_drag_is_split_between_a_list_and_what_lies_around_it(bool listens, bool horizontal, bool vertical, string told)
    {
        using var app = new Headless();
        var list = new SceneObject("List") { Components = listens ? [new Ear("list", heard)] : [] };
        Scenes.Active.Add(new SceneObject("Pages") { Components = [new Ear("pages", heard)], Children = [list] });
        new DragEventForwarder { DragTarget = list, sendHorizontalDrags = horizontal, sendVerticalDrags = vertical }.Drag(new() { Delta = new(30, -12) });
        Assert.Equal(told, string.Join("; ", heard));
    }

    [Fact]
    public void The_first_target_that_is_there_is_told()
    {
        using var app = new Headless();
        SceneObject first = new("A") { Components = [new Ear("first", heard)] }, second = new("B") { Components = [new Ear("second", heard)] };
        Scenes.Active.Add(first).Active = false;
        Scenes.Active.Add(second);
        var forwarder = new DragEventForwarderList { dragTargets = [first, second], sendHorizontalDrags = false };
        forwarder.Drag(default);
        Assert.Equal(["second <0, 0>"], heard);
        second.Active = false;
        forwarder.Drag(default);
        Assert.Single(app.Said(LogLevel.Warning));
    }

    [Fact]
    public void A_list_scrolls_when_the_drag_begins_on_something_in_it()
    {
        using var app = new Headless();
        var forwarder = new DragEventForwarder();
        var content = new SceneObject("Content") { Area = Area.Center(400, 2000), Children = [new("Tile") { Area = Area.Fill(), Components = [forwarder] }] };
        var view = new SceneObject("View") { Area = Area.Center(400, 400), Components = [new ScrollView { Content = content }, new FastDragFixer()], Children = [content] };
        Scenes.Active.Add(new SceneObject("Canvas") { Components = [new Canvas()], Children = [view] });
        forwarder.DragTarget = view;
        app.Step();
        var before = content.LocalPosition.Y;
        app.Drag(new(270, 480), new(270, 540));
        app.Step();
        Assert.InRange(content.LocalPosition.Y - before, 119, 160); // Two units a pixel, and it glides on.
    }

    sealed class Ear(string name, List<string> heard) : Component, IDrag
    {
        public void BeginDrag(Pointer pointer) { }

        public void Drag(Pointer pointer) => heard.Add($"{name} {pointer.Delta}");

        public void EndDrag(Pointer pointer) { }
    }
}
