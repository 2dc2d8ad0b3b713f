namespace Pelmora.Design;

/// <summary>How a screen, window or popup says which of its buttons a key presses, as long as that can be reached: what lies on top answers first.</summary>
static class KeyAnswers
{
    /// <summary>Lets Escape press the button: the way out.</summary>
    public static SceneObject OnEscape(this SceneObject button)
    {
        button.Get<Button>()!.TakesEscape = true;
        return button;
    }

    /// <summary>Lets Enter and Space press the button: the way on, where it doesn't have the look of one.</summary>
    public static SceneObject OnEnter(this SceneObject button)
    {
        button.Get<Button>()!.TakesEnter = true;
        return button;
    }
}
