/*
 * Ends a cleared target: OnKnifeStuck runs RelaseAllKnife, which swaps the picture for pieces,
 * passes the knives and apples among the children to Release, and after a wait calls NextLevel.
 */
namespace Velkard;

// How the target ends.
public sealed partial class Circle
{
    const float Breath = 0.02f, TimeToNext = 1.5f, BurstGravity = 2.5f, BurstShake = 0.25f;

    /// <summary>Lets the target burst and lose all that sits in it, then goes on to the next stage.</summary>
    public IEnumerator<Wait> RelaseAllKnife()
    {
        var renderer = Get<SpriteRenderer>()!;
        // The turning repeats without end until it is killed here; the pieces then copy the angle
        // at which it stopped.
        Timeline.KillAll(Object);
        if (PlayParticle(Object.Position, WoodSplatParticle) is { } pieces) (pieces.LocalAngle, pieces.LocalScale) = (Object.Angle, Object.LocalScale);
        Shake.Hit(BurstShake);
        renderer.Active = false;
        yield return Wait.Seconds(Breath);

        foreach (var child in Object.Children)
        {
            if (child.Tag == "Knife") Release(child.Get<Knife>()!, renderer.Order + 1);
            else if (child.Tag == "Apple") Release(child.Get<Apple>()!, renderer.Order + 1);
        }
        Get<CircleCollider>()!.Active = false;
        yield return Wait.Seconds(TimeToNext);

        GamePlayManager.instance?.NextLevel();
    }

    static void Release(Knife knife, int order)
    {
        knife.rb.Gravity = BurstGravity;
        knife.GetInChildren<SpriteRenderer>()!.Order = order;
        knife.Drop(new(Chance.Float(-10, 10), Chance.Float(3, 10)), Spin);
    }

    static void Release(Apple apple, int order)
    {
        // Without its collider the falling apple can't meet a knife, which would count as a cut in
        // Entered and add an apple.
        apple.Get<CircleCollider>()!.Active = false;
        apple.Sprite!.Order = order;
        apple.rb.Gravity = BurstGravity;
        apple.rb.Frozen = false;
        apple.rb.FixedAngle = false;
        apple.rb.Spin = Spin;
        apple.rb.Push(new(Chance.Float(-6, 6), Chance.Float(3, 10)));
    }

    /// <summary>
    /// Drawn anew at each read, from -700 to 700; a draw of 10 gives 350.
    /// </summary>
    static float Spin => Chance.Float(-20, 20) * 35;
}
