namespace Pelmora.Design;

/// <summary>Coloured paper for the interface.</summary>
static class Confetti
{
    public const string Picture = "art/bits/confetti.png";

    public static readonly Color[] Colors = [Looks.Accent, Looks.Danger, Looks.Edge, Color.Parse("#3DDC97"), Color.Parse("#6CC7FF")];

    /// <summary>Paper that shoots up and comes down, each time it is played.</summary>
    public static ParticleSystem Burst(int count, Spread speed, bool atOnce = false) => new()
    {
        Sprites = [Assets.Sprite(Picture)], Colors = Colors, Bursts = [count], PlaysAtOnce = atOnce, RealTime = true,
        Direction = (30, 150), Speed = speed, Gravity = 170, Drag = 1.2f, Lifetime = (1.2f, 1.6f),
        Size = (26, 46), Angle = (0, 360), Spin = (-400, 400), SizeOverLife = Shrink,
    };

    /// <summary>Small only at the very end.</summary>
    public static float Shrink(float age) => 1 - Ease.InQuart(age);
}
