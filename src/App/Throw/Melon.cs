/*
 * Turns without end and carries the stuck knives along. Knife calls Take once it has frozen
 * itself.
 */
namespace Pelmora.Throwing;

/// <summary>Turns, and takes the knives that reach it.</summary>
sealed class Melon : Component
{
    public required Score Score { get; init; }

    protected override void Started()
    {
        Object.ScaleTo(1, 0.3f, Ease.OutBounce, from: 0.2f).Play();
        // One round takes 3.6 seconds and turns by 270 - 150 = 120 degrees, so the melon faces the
        // same way again after three.
        new Timeline()
            .Then(Object.TurnBy(270, 2, Ease.Smooth))
            .Then(Object.TurnBy(-150, 1.6f, Ease.Smooth))
            .Repeat().Play();
    }

    public void Take(Knife knife)
    {
        knife.Object.SetParent(Object, keepWorld: true);
        Object.MoveToY(Object.LocalPosition.Y + 0.1f, 0.05f, Ease.OutQuad).AndBack().Play();
        Score.Count();
    }
}
