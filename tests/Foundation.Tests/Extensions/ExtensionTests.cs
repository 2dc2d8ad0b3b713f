namespace Foundation.Tests;

public class ExtensionTests
{
    [Theory]
    [InlineData(7, 4, 8)]
    [InlineData(8, 4, 8)]
    [InlineData(0, 4, 4)]
    [InlineData(-7, 4, -8)]
    [InlineData(5, 0, 5)]
    [InlineData(7, -4, 4)]
    [InlineData(int.MinValue, 4, int.MinValue)]
    public void Numbers_rise_to_the_next_multiple(int value, int multipleOf, int expected) => Assert.Equal(expected, value.GetNextMultipleOf(multipleOf));

    [Fact]
    public void What_is_nearly_the_same_counts_as_the_same()
    {
        Assert.True(new Vector3(1, 2, 3).Approximately(new(1, 2, 3.000001f)));
        Assert.False(Vector3.Zero.Approximately(new(0, 0, 1e-30f)));
        var (day, second) = (new DateTime(2026, 7, 1), TimeSpan.FromSeconds(1));
        Assert.True(day.Approximately(day + second, second) && (-second).Approximately(default, second));
        Assert.False(day.Approximately(day - second - TimeSpan.FromTicks(1), second));
    }

    [Theory]
    [InlineData("a@b.com", true)]
    [InlineData("Änn.b+c@bücher.co.uk", true)]
    [InlineData("Ann <a@b.com>", false)]
    [InlineData("a@", false)]
    [InlineData("a@b", false)]
    [InlineData("a@b.", false)]
    [InlineData("a@.com", false)]
    [InlineData("a@b..com", false)]
    [InlineData("a@b.c", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Mail_addresses_are_known(string? text, bool valid) => Assert.Equal(valid, text.IsValidEmail());

    [Fact]
    public void Only_the_exact_mark_switches_off() =>
        Assert.Equal([true, false, false, false], new[] { "NA", "na", "NA ", null }.Select(text => text.IsNA()));

    [Theory]
    [InlineData(typeof(List<int>), typeof(List<>), true)]
    [InlineData(typeof(WaitForTask<int>), typeof(Waitable), true)]
    [InlineData(typeof(List<int>), typeof(IList<>), false)]
    [InlineData(typeof(string), typeof(string), false)]
    public void A_type_is_known_by_its_base(Type type, Type c, bool derives) => Assert.Equal(derives, type.IsSubclassOfEx(c));

    [Fact]
    public void A_failure_is_found_one_level_down()
    {
        var wanted = new CloudException(1, "");
        var several = new AggregateException(new FormatException(), wanted);
        Assert.Equal([true, true, true, false, false],
            new[] { wanted, new Exception("", wanted), new Exception("", several), several, null }.Select(e => e.TryGetException<CloudException>(out _)));
    }

    [Fact]
    public void Objects_are_walked_found_and_cleared()
    {
        using var app = new Headless();
        Scenes.Add(new("scene", () =>
        [
            new("Root")
            {
                Children =
                [
                    new("A") { Tag = Tags.Dynamic, Children = [new("A1") { Tag = "Deep" }] },
                    new("B") { Active = false, Children = [new("B1") { Tag = Tags.Dynamic }] },
                ],
            },
        ]));
        var root = app.Load("scene").Roots[0];
        List<string> seen = [];
        root.TraverseHierarchy((go, depth) => seen.Add($"{depth}{go.Name}"));
        Assert.Equal(["0Root", "1A", "2A1", "1B", "2B1"], seen);

        Assert.True(SceneObjectExtensions.FindSceneObjectByTag("Deep", null, out var deep) && deep.Name == "A1");
        root.Find("A")!.Active = false;
        Assert.True(SceneObjectExtensions.FindSceneObjectByTag(Tags.Dynamic, "Root/B/B1", out var found) && found.Name == "B1");
        Assert.False(SceneObjectExtensions.FindSceneObjectByTag(Tags.Dynamic, "Root", out _) || SceneObjectExtensions.FindSceneObjectByTag(Tags.Dynamic, "", out _));
        Assert.StartsWith("hint path for tag Dynamic not specified.", Assert.Single(app.Said(LogLevel.Error)));

        root.SetLayerRecursively(3);
        Assert.All(root.Tree(), thing => Assert.Equal(3, thing.Layer));
        Assert.Same(root.AddOrGetComponent<Idle>(), root.AddOrGetComponent<Idle>());

        root.DestroyDynamicChildren();
        app.Step();
        Assert.Equal("B", Assert.Single(root.Children).Name);
        root.DestroyAllChildren();
        app.Step();
        Assert.Empty(root.Children);
        Assert.False(root.IsPersistentAcrossScenes());
        root.Keep();
        Assert.True(root.IsPersistentAcrossScenes());
        Assert.Throws<ArgumentNullException>("go", () => ((SceneObject?)null).AddOrGetComponent<Idle>());
    }

    [Fact]
    public void Rectangles_go_to_the_world_and_back()
    {
        using var app = new Headless();
        var thing = Scenes.Active.Add(new("Thing") { LocalPosition = new(10, 20), LocalScale = new(2, 4) });
        Assert.Equal(new Rect(12, 28, 6, 16), thing.TransformRect(new(1, 2, 3, 4)));
        Assert.Equal(new Rect(1, 2, 3, 4), thing.InverseTransformRect(new(12, 28, 6, 16)));
    }

    [Fact]
    public void A_canvas_sorts_with_the_first_above_it_that_has_an_order()
    {
        using var app = new Headless();
        var (top, ordered, inner) = (new Canvas(), new Canvas { HasOwnOrder = true }, new Canvas());
        Scenes.Active.Add(new("Top")
        {
            Components = [top],
            Children = [new("Ordered") { Components = [ordered], Children = [new("Plain") { Children = [new("Inner") { Components = [inner] }] }] }],
        });
        Assert.Equal([ordered, ordered, top], new[] { inner, ordered, top }.Select(canvas => canvas.GetSortingCanvasAncestor()));
        Assert.Same(top, inner.GetRootCanvas());
        ordered.HasOwnOrder = false;
        Assert.Same(top, inner.GetSortingCanvasAncestor());
        top.Object.Active = false;
        Assert.Equal((top, ordered), (inner.GetRootCanvas(), inner.GetRootCanvas(includeInactive: false)));
        ordered.Object.DestroyNow();
        Assert.Throws<ArgumentNullException>("canvas", () => inner.GetRootCanvas());
    }

    [Fact]
    public void Whatever_can_end_is_ended_the_same_way()
    {
        using var app = new Headless();
        var template = new Template<Idle>(() => new("Copy") { LocalPosition = new(1, 2), Components = [new Idle()] });
        var parent = Scenes.Active.Add(new("Parent") { LocalPosition = new(10, 20) });
        var (whole, part) = (template.InstantiateWithTemplateLink(parent), template.InstantiateWithTemplateLink(parent));
        Assert.Equal(new(11, 22), whole.Object.Position);
        var picture = Texture.Draw(1, 1, _ => { });
        foreach (var thing in new IMortal?[] { whole.Object, part, picture, null }) thing.SafeDestroy();
        Assert.Equal(2, parent.Children.Count);
        app.Step();
        Assert.Same(part.Object, Assert.Single(parent.Children));
        Assert.True(whole.IsDestroyed && part.IsDestroyed && picture.IsDestroyed);
        picture.SafeDestroy();
    }

    [Fact]
    public void A_load_is_released_before_or_after_it_has_made_its_object()
    {
        using var app = new Headless();
        var (ready, late) = (Scenes.Active.Add(new("Ready")).Add<Idle>(), new TaskCompletionSource<Idle>());
        Task.FromResult(ready).ReleaseInstantiatedAsset();
        late.Task.ReleaseInstantiatedAsset();
        ((Task<Idle>?)null).ReleaseInstantiatedAsset();
        app.Step();
        Assert.True(ready.IsDestroyed);
        var made = Scenes.Active.Add(new("Late")).Add<Idle>();
        late.SetResult(made);
        app.Step(2);
        Assert.True(made.IsDestroyed);
    }
}
