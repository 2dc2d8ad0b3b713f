namespace Pelmora.Game;

/// <summary>Lets a boss fall into his place, and everybody feel it.</summary>
sealed class BossEntrance : Component
{
    // He is there before the first knife can reach him.
    const float Height = 4.6f, FallTime = 0.2f, Weight = 0.35f;

    protected override void Started() => Object.MoveToY(0, FallTime, Ease.InQuad, from: Height).Then(Land).Play();

    void Land()
    {
        Shake.Hit(Weight);
        SoundManager.instance?.PlaySingle(Sounds.Thud, 1);
        Effects.Landing.Spawn(at: Object.Position);
        Object.Parent!.ScaleTo(Vector2.One, 0.25f, Ease.OutBack, from: new(1.08f, 0.9f)).Play();
    }
}
