namespace Features.Tests;

public class SortingTests
{
    [Fact]
    public void A_target_is_drawn_relative_to_a_canvas()
    {
        using var app = new Headless();
        var (source, target, told) = (new Canvas { Order = 5 }, new Canvas(), 0);
        Scenes.Active.Add(new SceneObject("Root") { Layer = 3, Components = [new Canvas()], Children = [new("Source") { Components = [source] }] });
        Scenes.Active.Add(new SceneObject("Target") { Components = [target, new RelativeSortingOrder { sourceCanvas = source, targetCanvas = target, relativeOrder = 2, onSortingOrderChanged = new(_ => told++) }] });
        app.Step();
        Assert.Equal((3, 7, true, 2), (target.Object.Layer, target.Order, target.HasOwnOrder, told));
        Assert.Equal(["RelativeSortingOrder is obsolete; use SortingModifier instead - Target"], app.Said(LogLevel.Error));
    }

    [Fact]
    public void Orders_add_up_along_a_chain()
    {
        using var app = new Headless();
        var first = new SortingLayerFixer();
        var second = new SortingLayerFixer { baseOnParent = true, parent = first, sortingOrderRelative = 1 };
        var third = new SortingLayerFixer { baseOnParent = true, parent = second, sortingOrderRelative = 2, modifySortingOrder = true };
        foreach (var (fixer, order) in new[] { (first, 10), (second, 0), (third, 0) })
            Scenes.Active.Add(new SceneObject("Thing") { Components = [new SpriteRenderer { Order = order }, fixer] });
        app.Step();
        Assert.Equal((13, "Default", false), (third.Get<Renderer>()!.Order, third.layerName, third.Active));
        third.Override("Nowhere", 4);
        Assert.Equal("Nowhere does not exist in this project! Create it", app.Said(LogLevel.Error).Last());
    }

    [Fact]
    public void A_modifier_places_its_target_above_a_source_however_often_it_is_asked()
    {
        using var app = new Headless();
        var (source, target, told) = (new Canvas { Order = 10 }, new Canvas { Order = 5 }, 0);
        Scenes.Active.Add(new SceneObject("Source") { Layer = 3, Components = [source] });
        var modifier = new SortingModifier { targetCanvas = target, sourceCanvas = source, baseOnSource = true, modifySortingOrder = true, sortingOrderModifier = 2, onSortingOrderChanged = new(_ => told++) };
        var follower = new SortingModifier { targetRenderer = new SpriteRenderer(), sourceModifier = modifier, baseOnSource = true, modifySortingOrder = true, sortingOrderModifier = 1, reapplyIfAncestorSortingChanges = true };
        Scenes.Active.Add(new SceneObject("Target") { Components = [target, modifier], Children = [new("Below") { Components = [follower.targetRenderer!, follower] }] });
        app.Step();
        Assert.Equal((3, 12, true, 2), (target.Object.Layer, target.Order, target.HasOwnOrder, told));
        Assert.Equal((3, 11), (follower.Object.Layer, follower.targetRenderer!.Order));

        source.Order = 20;
        modifier.ApplySortingChanges();
        Assert.Equal((22, 21), (target.Order, follower.targetRenderer.Order));
        Assert.Throws<InvalidOperationException>(() => follower.OverrideSourceCanvas(source, applyImmediately: true));
        Assert.Empty(app.Said(LogLevel.Error));
    }

    [Fact]
    public void A_modifier_without_a_source_counts_from_its_targets_own_order()
    {
        using var app = new Headless();
        var picture = new SpriteRenderer { Order = 5 };
        var modifier = new SortingModifier { targetRenderer = picture, modifySortingOrder = true, sortingOrderModifier = 2, layerName = "Nowhere" };
        Scenes.Active.Add(new SceneObject("Picture") { Layer = 4, Components = [picture, modifier] });
        app.Step(2);
        Assert.Equal((4, 7), (picture.Object.Layer, picture.Order));
        Assert.Contains("Nowhere does not exist in this project! Create it", app.Said(LogLevel.Error));
    }
}
