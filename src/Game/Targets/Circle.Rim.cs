namespace Velkard;

// What sits on the target's rim from the start.
public sealed partial class Circle
{
    const float AppleGap = 0.28f, AppleTurn = -90, KnifeGap = -0.14f, KnifeTurn = 90;

    /// <summary>Puts a child of a target on its rim.</summary>
    /// <param name="circle">The target.</param>
    /// <param name="obj">The child that is placed.</param>
    /// <param name="angle">Where on the rim, in degrees clockwise from the right-hand side.</param>
    /// <param name="spaceBetweenCircleAndObject">How far outside the rim the child is placed.</param>
    /// <param name="objAngelOffset">How far the child is turned when it is on the right-hand side, in degrees.</param>
    public static void SetPosInCircle(Circle circle, SceneObject obj, float angle, float spaceBetweenCircleAndObject, float objAngelOffset)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        obj.LocalPosition = new Vector2(cos, -sin) * (circle.Get<CircleCollider>()!.Radius + spaceBetweenCircleAndObject);
        obj.LocalAngle = objAngelOffset - angle;
    }

    void SpawnApple(LevelVariation level)
    {
        foreach (var angle in level.AppleAngles)
            GamePlayManager.instance!.AppleTemplate.Spawn(Object, set: apple => SetPosInCircle(this, apple.Object, angle, AppleGap, AppleTurn));
    }

    void SpawnKnife(LevelVariation level)
    {
        if (level.KnifeAngles.Count == 0) return;
        if (GameManager.selectedKnifeTemplate is not { } template)
        {
            Log.Error("No knife is chosen, so the target begins without knives.", this);
            return;
        }
        // As large as a thrown knife, inside a target that is scaled.
        var scale = new Vector2(GamePlayManager.instance!.knifeScale / circleScale);
        foreach (var angle in level.KnifeAngles)
        {
            template.Spawn(Object, set: knife =>
            {
                knife.isHitted = knife.isFire = true;
                knife.SwitchColliders(true);
                knife.Object.LocalScale = scale;
                SetPosInCircle(this, knife.Object, angle, KnifeGap, KnifeTurn);
            });
        }
    }
}
