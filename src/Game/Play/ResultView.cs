namespace Velkard;

/// <summary>A popup that tells how far the player has come.</summary>
/// <param name="View">What is shown and hidden: the popup with all that is on it.</param>
/// <param name="Score">Shows the score.</param>
/// <param name="Stage">Shows the stage.</param>
/// <param name="Best">Seen when no score was better; one of 0 is none.</param>
/// <param name="ToBeat">Shows the best score otherwise.</param>
public sealed record ResultView(SceneObject View, Label Score, Label Stage, SceneObject Best, Label ToBeat)
{
    /// <summary>Whether the popup is there and waits for the player.</summary>
    public bool IsShown => View.Active;

    /// <summary>Shows the popup with the score of the run, which becomes the best one if none was better.</summary>
    public void Show(int stage)
    {
        Score.Text = $"Score: {GameManager.score}";
        Stage.Text = $"LEVEL: {stage}";
        Best.Active = GameManager.score > 0 && GameManager.score >= GameManager.HighScore;
        if (Best.Active) GameManager.HighScore = GameManager.score;
        ToBeat.Object.Active = !Best.Active;
        ToBeat.Text = $"Best: {GameManager.HighScore}";
        View.Active = true;
    }

    /// <summary>Puts the popup away.</summary>
    public void Hide() => View.Active = false;
}
