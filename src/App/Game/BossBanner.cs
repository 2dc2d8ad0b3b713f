namespace Pelmora.Game;

/// <summary>
/// Announces a boss: a ribbon storms in, his face slams down above it, his name springs up below. All shake, beat like a heart, and are
/// gone within two seconds; the face leaves upwards, from where the boss falls into his place.
/// </summary>
sealed class BossBanner : Component
{
    public const string Picture = "art/scene/boss-ribbon.png";

    const float Away = 1500, FaceHeight = 262, FaceSize = 600, Largest = 2.2f, Slam = 0.3f, Weight = 0.25f;
    static readonly Color red = Color.Parse("#5A1238").WithAlpha(0.55f);

    public required SceneObject Ribbon { get; init; }

    public required SceneObject Rays { get; init; }

    public required SceneObject Face { get; init; }

    public required SceneObject Name { get; init; }

    /// <summary>Builds the banner, which lies at the height of the light.</summary>
    public static SceneObject Build(Vector2 light)
    {
        var ribbon = new SceneObject("Ribbon")
        {
            Area = Area.At(light, Align.Center, 920, 210),
            Components = [new Image { Sprite = Assets.Sprite(Picture) }],
            Children = [(Looks.Number with { Size = 82 }).Label("BOSS FIGHT!", Area.Center(600, 104, 0, -17))],
        };
        var rays = Design.Rays.Build(Area.At(light, Align.Center, 1700, 1700), Looks.Danger.WithAlpha(0.6f));
        var face = new SceneObject("Face") { Area = Area.At(light, Align.Center, FaceSize, FaceSize, 0, FaceHeight), Components = [new Image()] };
        var name = (Looks.Number with { Size = 96, Color = Looks.Accent, Outline = Looks.Ink, OutlineWidth = 22 }).Label("", Area.At(light, Align.Center, 1000, 130, 0, -190));
        return new("Boss banner")
        {
            Active = false,
            Area = Area.Fill(),
            Components =
            [
                new Canvas { HasOwnOrder = true, FillsWindow = true }, new CanvasGroup { TakesPointer = false }, new Image { Box = new(red) },
                new BossBanner { Ribbon = ribbon, Rays = rays, Face = face, Name = name },
            ],
            Children = [rays, face, ribbon, name],
        };
    }

    protected override void Enabled()
    {
        Object.FadeTo(1, 0.15f, from: 0).Wait(1.6f).Then(Object.FadeTo(0, 0.2f)).Play();
        Rays.Active = Face.Active = Name.Active = false;
        ShowBoss(GamePlayManager.instance!.announcedBoss!);
        Ribbon.MoveToX(0, 0.35f, Ease.OutBack, from: -Away).Then(Ribbon.PunchAngle(4, 0.5f, vibrato: 5)).Wait(0.75f)
            .Then(Ribbon.MoveToX(Away, 0.25f, Ease.InBack)).Play();
        Ribbon.ScaleTo(1.06f, 0.14f, Ease.OutQuad, from: 1).AndBack().Wait(0.07f).Repeat(4).Delay(0.4f).Play();
    }

    void ShowBoss(Bosses boss)
    {
        var picture = boss.BossTemplate.Sample.Get<SpriteRenderer>()!.Sprite!;
        Face.Get<Image>()!.Sprite = picture;
        Name.Get<Label>()!.Text = boss.Bossname.ToUpperInvariant();
        var size = new Vector2(FaceSize * Largest * Object.Scale.X);
        Task.Run(() => Still.Draw(picture, size, Color.White).Dispose()); // So the picture has been read in the size in which it comes.
        After(0.2f, SlamFace);
    }

    void SlamFace()
    {
        Face.Active = true;
        Face.ScaleTo(1, Slam, Ease.InCubic, from: Largest).Then(Land).Play();
        Face.MoveToY(FaceHeight + Away, 0.25f, Ease.InBack, from: FaceHeight).Delay(1.4f).Play();
    }

    void Land()
    {
        Shake.Hit(Weight);
        Face.ScaleTo(Vector2.One, 0.3f, Ease.OutBack, from: new(1.1f, 0.88f)).Play();
        Rays.Active = Name.Active = true; // Large pictures cost most, so there are no rays while the face is larger than the window.
        Rays.ScaleTo(1, 0.5f, Ease.OutBack, from: 0).Play();
        Name.ScaleTo(1, 0.3f, Ease.OutBack, from: 0.3f).Play();
    }
}
