namespace Pelmora.Game;

/// <summary>Lets the crown among the stages shine while a boss is played, and stay pale otherwise.</summary>
sealed class BossCrown : Component
{
    protected override void LateStep()
    {
        var isBoss = GameManager.Stage % 5 == 0;
        Get<Image>()!.Color = Color.White.WithAlpha(isBoss ? 1 : 0.3f);
        Object.LocalScale = new(isBoss ? 1.15f + 0.08f * MathF.Sin((float)Time.Now * 6) : 1);
    }
}
