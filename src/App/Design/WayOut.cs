namespace Pelmora.Design;

/// <summary>How a screen, window or popup says what Escape does there.</summary>
static class WayOut
{
    /// <summary>Lets Escape press the button, as long as it can be reached: what lies on top is left first.</summary>
    public static SceneObject OnEscape(this SceneObject button)
    {
        button.Get<Button>()!.TakesEscape = true;
        return button;
    }
}
