namespace Velkard;

/// <summary>
/// Covers the screen between two scenes. Its animator takes the triggers "fade_out" and "fade_in" and is in the state
/// "ScreenFader_Out" while all is covered.
/// </summary>
public sealed class ScreenFader : Component
{
    /// <summary>How long it takes to cover the screen, and to uncover it, in seconds.</summary>
    public const float DURATION = 0.37f;

    Animator animator = null!;
    Image image = null!;

    /// <summary>The fader of the latest scene.</summary>
    public static ScreenFader? instance { get => field.Alive(); private set; }

    /// <summary>Covers the screen.</summary>
    public void FadeOut(Action? onComplete = null)
    {
        animator.Fire("fade_out");
        image.Active = true;
        Timer.Schedule(this, DURATION, () => onComplete?.Invoke());
    }

    /// <summary>Uncovers the screen.</summary>
    public void FadeIn(Action? onComplete = null)
    {
        animator.Fire("fade_in");
        Timer.Schedule(this, DURATION, () =>
        {
            image.Active = false;
            onComplete?.Invoke();
        });
    }

    protected override void Created()
    {
        instance = this;
        (animator, image) = (Get<Animator>()!, Get<Image>()!);
    }

    protected override void Enabled() => Scenes.Loaded += SceneLoaded;

    protected override void Started() => GTil.Init(this);

    protected override void Disabled() => Scenes.Loaded -= SceneLoaded;

    void SceneLoaded(Scene scene, SceneMode mode)
    {
        if (animator.StateName() == "ScreenFader_Out") FadeIn();
    }
}
