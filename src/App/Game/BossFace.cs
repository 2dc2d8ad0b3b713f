namespace Pelmora.Game;

/// <summary>What a boss feels, over the face with which he came: he blinks, winces at each hit, and worries about the last knives.</summary>
sealed class BossFace : Renderer
{
    const int LastKnives = 3;
    const double Wince = 0.15, Blink = 0.12;

    readonly Sprite[] looks;
    int hits;
    double hurtUntil;

    /// <summary>Takes the drawing "…-faces" that lies beside the boss's own.</summary>
    public BossFace(string art)
    {
        looks = [.. Enum.GetValues<Feeling>().Skip(1).Select(feeling => Look(art, feeling))];
        Order = 10;
    }

    /// <summary>What a boss can feel, in the order of the drawing; calm he is without it.</summary>
    public enum Feeling { Calm, Blinking, Hurt, Worried }

    public Feeling Now =>
        Time.Now < hurtUntil || hits == Get<Circle>()!.totalKnife ? Feeling.Hurt
        : Get<Circle>()!.totalKnife - hits <= LastKnives ? Feeling.Worried
        : Time.Now % 2.7 < Blink || Time.Now % 4.3 < Blink ? Feeling.Blinking
        : Feeling.Calm;

    public override Rect Bounds => looks[0].Bounds.Transform(Object.World);

    /// <summary>How a boss looks who isn't calm. These pictures lie side by side in their drawing; where he blinks, there are only the eyes.</summary>
    public static Sprite Look(string art, Feeling feeling)
    {
        var all = Assets.Texture(art.Replace(".png", "-faces.png"));
        return new(all, new(((int)feeling - 1) * all.Height, 0, all.Height, all.Height)) { PixelsPerUnit = all.Height / Sprites.TargetWidth };
    }

    protected override void Started()
    {
        // So the drawing has been read in the size in which it is seen before he blinks.
        var size = new Vector2(Sprites.TargetWidth * Screen.Size.Y / GameManager.ScreenHeight);
        Task.Run(() => Still.Draw(looks[0], size, Color.White).Dispose());
    }

    protected override void Step()
    {
        var now = Get<Circle>()!.hitedKnife.Count;
        if (now > hits) hurtUntil = Time.Now + Wince;
        hits = now;
    }

    protected override void Paint(Painter painter)
    {
        if (Now is Feeling.Calm || !Get<SpriteRenderer>()!.Active) return; // The second when he has burst.
        var look = looks[(int)Now - 1];
        painter.Image(look, look.Bounds, Color.White);
    }
}
