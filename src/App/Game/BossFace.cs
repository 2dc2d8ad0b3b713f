namespace Pelmora.Game;

/// <summary>What a boss feels, over the face with which he came: he blinks, winces at each hit, and worries about the last knives.</summary>
sealed class BossFace : Renderer
{
    const int LastKnives = 3;
    const double Wince = 0.15, Blink = 0.12;

    // The drawing of the faces has half the boss's scale. They lie side by side, each with a margin that isn't shown.
    const float Scale = 0.5f, Margin = 4;
    static readonly Vector2 middle = new(0.5f, 0.6f); // The boss's middle within each of them.

    readonly string drawing;
    readonly Sprite[] faces;
    int hits;
    double hurtUntil;

    /// <summary>Takes the drawing "…-faces" that lies beside the boss's own.</summary>
    public BossFace(string art)
    {
        drawing = Drawing(art);
        faces = [.. Enum.GetValues<Feeling>().Skip(1).Select(feeling => Face(art, feeling))];
        Order = 10;
    }

    /// <summary>What a boss can feel, in the order of the drawing; calm he is without it.</summary>
    public enum Feeling { Calm, Blinking, Hurt, Worried }

    /// <summary>What he feels now.</summary>
    public Feeling Now =>
        Time.Now < hurtUntil ? Feeling.Hurt
        : Get<Circle>()!.totalKnife - hits <= LastKnives ? Feeling.Worried
        : Time.Now % 2.7 < Blink || Time.Now % 4.3 < Blink ? Feeling.Blinking
        : Feeling.Calm;

    /// <inheritdoc/>
    public override Rect Bounds => faces[0].Bounds.Transform(Object.World);

    /// <summary>One of his faces, placed by the boss's middle.</summary>
    public static Sprite Face(string art, Feeling feeling)
    {
        var all = Assets.Texture(Drawing(art));
        var width = all.Width / 3f;
        return new(all, new(((int)feeling - 1) * width + Margin, Margin, width - 2 * Margin, all.Height - 2 * Margin))
        {
            Pivot = middle, PixelsPerUnit = Assets.Texture(art).Width * Scale / Sprites.TargetWidth,
        };
    }

    protected override void Started() => Task.Run(() => Assets.Prepare(drawing)); // Before the first knife arrives.

    protected override void Step()
    {
        var now = Get<Circle>()!.hitedKnife.Count;
        if (now > hits) hurtUntil = Time.Now + Wince;
        hits = now;
    }

    protected override void Paint(Painter painter)
    {
        if (Now is Feeling.Calm || !Get<SpriteRenderer>()!.Active) return; // The second when he has burst.
        var face = faces[(int)Now - 1];
        painter.Image(face, face.Bounds, Color.White);
    }

    static string Drawing(string art) => art.Replace(".png", "-faces.png");
}
