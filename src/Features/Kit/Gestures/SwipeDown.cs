namespace TovraSDK;

/// <summary>Tells when one to five fingers were drawn down the glass together. Placed in a scene, it goes on in all that follow.</summary>
public sealed class SwipeDown : Singleton<SwipeDown, DefaultFactory<SwipeDown>>
{
    const int MostFingers = 5;

    // Where the fingers were when so many of them were first down.
    static readonly Dictionary<int, Vector2[]> initialPositions = [];

    static SwipeDown() => App.OnReset(() =>
    {
        initialPositions.Clear();
        OnSwipeDown = delegate { };
    });

    /// <inheritdoc cref="GyroShake.PermittedConditions"/>
    [Flags]
    public enum PermittedConditions { Never = 0, InEditor = 1, InDevBuilds = 2, InProdBuilds = 4, InStagingBuilds = 8, Always = 15 }

    /// <summary>Raised with the number of fingers.</summary>
    public static event Action<int> OnSwipeDown = delegate { };

    /// <inheritdoc cref="PermittedConditions"/>
    public PermittedConditions permittedConditions { get; init; } = PermittedConditions.Always;

    /// <summary>How far the fingers have to go, in pixels.</summary>
    public float swipeThreshold { get; init; } = 125;

    protected override void OnObjectCreated()
    {
        if (IsCreated && Instance != this)
        {
            Active = false;
            throw new InvalidOperationException("can only have one instance of SwipeDown");
        }
        base.OnObjectCreated();
    }

    protected override void Enabled() => GesturePermission.Check(this, (int)permittedConditions, "Never permitted");

    protected override void Step()
    {
        var touches = Input.Touches;
        if (touches.Count is 0 or > MostFingers)
        {
            initialPositions.Clear();
            return;
        }
        if (!initialPositions.TryGetValue(touches.Count, out var start)) initialPositions[touches.Count] = start = [.. touches.Select(touch => touch.Position)];
        for (var i = 0; i < touches.Count; i++)
        {
            if (touches[i].Phase != TouchPhase.Moved || start[i].Y - touches[i].Position.Y < swipeThreshold) return;
        }
        initialPositions.Remove(touches.Count);
        OnSwipeDown(touches.Count);
    }
}
