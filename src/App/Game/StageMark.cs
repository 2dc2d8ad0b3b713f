namespace Pelmora.Game;

/// <summary>One of the marks that lead to a boss: it springs up as soon as the stage before it is cleared. The boss's goes on beating.</summary>
sealed class StageMark : Component
{
    const int Stages = GamePlayManager.StagesToBoss;

    bool isReached;

    /// <summary>Which of the stages the mark stands for, from 1.</summary>
    public required int Place { get; init; }

    bool IsBoss => Place == Stages;

    // Beyond a boss the way begins anew, but not before the player has seen that the boss is beaten.
    static int Reached => GameManager.Stage % Stages == 0 ? Stages : GameManager.Stage % Stages + (GamePlayManager.instance?.IsCleared == true ? 1 : 0);

    protected override void LateStep()
    {
        var before = isReached;
        isReached = Place <= Reached;
        if (isReached) Get<Image>()!.Color = IsBoss ? Color.White : Looks.Accent;
        else if (IsBoss) Get<Image>()!.Color = Color.White.WithAlpha(0.3f);
        if (IsBoss) Object.LocalScale = new(isReached ? 1.15f + 0.08f * MathF.Sin((float)Time.Now * 6) : 1);
        else if (isReached && !before) Object.ScaleTo(1, 0.6f, Ease.OutBack, from: 3).Play();
    }
}
