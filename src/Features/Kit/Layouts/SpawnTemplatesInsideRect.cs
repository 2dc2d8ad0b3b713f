namespace TovraSDK;

/// <summary>Makes copies of a template at random places of its element, at random times.</summary>
public sealed class SpawnTemplatesInsideRect : Component
{
    int left;

    /// <summary>Raised with each copy.</summary>
    public Signal<SceneObject> onInstanceSpawned { get; init; } = new();

    public required Template template { get; init; }

    /// <summary>The shortest and the longest time from copy to copy, in seconds.</summary>
    public (float Min, float Max) delay { get; init; } = (0, 2);

    /// <summary>How many copies there will be; below 0 they have no end.</summary>
    public int numRepeats { get; init; } = 5;
    public bool repeatInfinitely { get; init; } = true;
    public bool spawnFirstInstanceImmediately { get; init; } = true;

    /// <summary>The object above the copies; usually this one.</summary>
    public SceneObject? spawnZone { get => field.Alive(); init; }

    /// <summary>Whether the copies are counted anew when the component was switched off.</summary>
    public bool resetOnInactive { get; init; } = true;

    /// <summary>Counts the copies anew.</summary>
    public void ResetState() => left = repeatInfinitely || numRepeats < 0 ? int.MaxValue : numRepeats;

    protected override void Enabled()
    {
        ResetState();
        Run(Spawn());
    }

    protected override void Disabled()
    {
        if (resetOnInactive) ResetState();
    }

    IEnumerator<Wait> Spawn()
    {
        for (var waits = !spawnFirstInstanceImmediately; left > 0; waits = true)
        {
            if (waits) yield return Wait.Seconds(Chance.Float(delay.Min, delay.Max));
            left--;
            SpawnInstance();
        }
    }

    void SpawnInstance()
    {
        var place = SelectRandomLocalPoint();
        var copy = template.Spawn(spawnZone, set: copy => copy.LocalPosition = place);
        copy.Active = true;
        onInstanceSpawned.Raise(copy);
    }

    Vector2 SelectRandomLocalPoint() => Chance.Point(Object.Area!.Bounds);
}
