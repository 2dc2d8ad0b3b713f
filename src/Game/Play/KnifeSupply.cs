namespace Velkard;

/// <summary>Gives the player one knife after the other, as many as the target needs.</summary>
/// <param name="owner">Lives as long as the game.</param>
/// <param name="place">Where the next knife waits; it is a child of this object until it sticks or is gone.</param>
/// <param name="usual">The knife for players who have chosen none.</param>
/// <param name="height">The height of a knife as a part of the picture's height.</param>
sealed class KnifeSupply(Component owner, SceneObject place, Template<Knife> usual, float height)
{
    const float Rise = 2, RiseTime = 0.1f;

    Routine? bringing;
    int needed;

    /// <summary>The knife that waits, or was thrown last.</summary>
    public Knife? Current { get => field.Alive(); private set; }

    /// <summary>How many the player has got for the target.</summary>
    public int Given { get; private set; }

    /// <summary>The scale that gives a knife its height.</summary>
    public float Scale => GameManager.ScreenHeight * height / InPlay.Sample.GetInChildren<SpriteRenderer>()!.Sprite!.Size.Y;

    Template<Knife> InPlay => GameManager.selectedKnifeTemplate ?? usual;

    /// <summary>Begins with the first of the knives for a new target.</summary>
    public void Begin(int count)
    {
        (needed, Given) = (count, 0);
        KnifeCounter.intance?.setUpCounter(count);
        Bring();
    }

    /// <summary>Throws the knife that waits, and brings the next.</summary>
    public void Throw()
    {
        KnifeCounter.intance?.setHitedKnife(Given);
        Current!.ThrowKnife();
        Bring();
    }

    /// <summary>Gives a lost knife back.</summary>
    public void GiveBack()
    {
        KnifeCounter.intance?.setHitedKnife(--Given);
        Bring();
    }

    /// <summary>Waits until the last knife has left its place, then puts the next one there if the target still needs one.</summary>
    public IEnumerator<Wait> Generate()
    {
        yield return Wait.Until(() => place.Children.Count == 0);
        if (Given >= needed || GameManager.isGameOver) yield break;
        Given++;
        Current = InPlay.Spawn(place, at: place.Position - new Vector2(0, Rise), set: knife =>
        {
            knife.Object.Name = $"Knife{Given}";
            knife.Object.LocalScale = new(Scale);
        });
        Current!.Object.MoveToY(0, RiseTime).Play();
    }

    // One that still waits for the place of the last knife brings the next one.
    void Bring()
    {
        if (bringing is not { IsDone: false }) bringing = owner.Run(Generate());
    }
}
