namespace Pelmora.Menus;

/// <summary>The knife in large: in the light of turning rays, or dark while it is locked.</summary>
sealed class Showcase
{
    // The knife lies across, its tip to the upper right.
    const float Tilt = -60, Length = 780;

    readonly ParticleSystem confetti = Confetti.Burst(30, new(300, 1100));

    public static IEnumerable<string> Pictures => [Rays.Picture, Confetti.Picture, Design.Sparkles.Picture];

    public Image Knife { get; } = new() { KeepsAspect = true, TakesPointer = false };

    public Image LockedKnife { get; } = new() { KeepsAspect = true, TakesPointer = false, Color = Color.Parse("#4B4077") };

    public SceneObject Light { get; } = Rays.Build(Area.Center(1100, 1100), Looks.Accent.WithAlpha(0.35f));

    public SceneObject Sparkles { get; } = Design.Sparkles.Build(new(780, 380), rate: 5, most: 20, size: (16, 46));

    public void Celebrate() => confetti.Play();

    public SceneObject Build(Area area, Label counter)
    {
        var knives = new SceneObject("Floating")
        {
            Area = Area.Fill(),
            Children = [Lying("Unlocked", Knife), Lying("Locked", LockedKnife, Icons.Icon("lock", Area.Center(150, 150)))],
        };
        knives.Add(Animator.InRealTime(new State("Floating", knives.MoveToY(12, 1.6f, Ease.InOutSine, from: -12).AndBack().Repeat())));
        return new("Showcase")
        {
            Area = area,
            Components = [new Image { Box = new(Looks.Above) { FillBelow = Looks.Below, Radius = 32 } }, new Mask { Radius = 32 }],
            Children =
            [
                Light, Sparkles, knives,
                new("Confetti") { Area = Area.Center(100, 100), Components = [confetti] },
                new("Counter")
                {
                    Area = Area.At(Align.BottomRight, Align.BottomRight, 150, 64, -18, 18),
                    Components = [new Image { Box = new(Looks.Ink.WithAlpha(0.85f)) { Radius = 32 }, TakesPointer = false }],
                    Children = [new("Number") { Area = Area.Fill(), Components = [counter] }],
                },
            ],
        };
    }

    static SceneObject Lying(string name, Image knife, params SceneObject[] over)
    {
        foreach (var thing in over) thing.LocalAngle = -Tilt;
        return new(name) { Area = Area.Center(Length, Length), LocalAngle = Tilt, Components = [knife, new PopOnChange()], Children = over };
    }
}
