namespace Velkard;

/// <summary>A row of icons: the knives that are still to be thrown at this target.</summary>
public sealed class KnifeCounter : Component
{
    static KnifeCounter() => App.OnReset(() => intance = null);

    /// <summary>The counter of the scene.</summary>
    public static KnifeCounter? intance { get => field.Alive(); private set; }

    /// <summary>The icon of one knife.</summary>
    public required Template<Image> knifeIcon { get; init; }

    /// <summary>The colour of a knife that is still to be thrown.</summary>
    public Color activeColor { get; init; } = Color.White;

    /// <summary>The colour of a knife that was thrown.</summary>
    public Color deactiveColor { get; init; } = Color.Black;

    /// <summary>Called with the icon of each knife that is thrown.</summary>
    public Action<Image>? Thrown { get; init; }

    /// <summary>The icons; the first stands for the first knife.</summary>
    public List<Image> iconList { get; } = [];

    protected override void Created()
    {
        if (intance is null) intance = this;
        else Object.Destroy();
    }

    /// <summary>Shows a number of knives, none of them thrown.</summary>
    public void setUpCounter(int totalKnife)
    {
        foreach (var icon in iconList) icon.Object.Destroy();
        iconList.Clear();
        for (var i = 0; i < totalKnife; i++) iconList.Add(knifeIcon.Spawn(Object, set: icon => icon.Color = activeColor));
    }

    /// <summary>Shows the first knives as thrown and all others as still to be thrown.</summary>
    public void setHitedKnife(int val)
    {
        for (var i = 0; i < iconList.Count; i++)
        {
            var (icon, isThrown) = (iconList[i], i < val);
            if (isThrown && icon.Color == activeColor) Thrown?.Invoke(icon);
            icon.Color = isThrown ? deactiveColor : activeColor;
        }
    }
}
