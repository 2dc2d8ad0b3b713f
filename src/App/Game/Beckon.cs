namespace Pelmora.Game;

/// <summary>Lets the knife of someone who has never thrown one hop up again and again, until the player gets the idea.</summary>
sealed class Beckon : Component
{
    const float Pause = 1.2f, Height = 0.45f;

    protected override void Started()
    {
        if (GameManager.score > 0 || GameManager.HighScore > 0 || Get<Knife>()!.isFire) return;
        // The hopping ends with the throw, as all that moves the knife does.
        new Timeline().Wait(Pause).Then(Object.MoveToY(Height, 0.16f, Ease.OutQuad).AndBack())
            .Then(Object.MoveToY(Height / 2, 0.12f, Ease.OutQuad).AndBack()).Repeat().Play();
    }
}
