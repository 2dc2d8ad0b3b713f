namespace Pelmora.Screens;

/// <summary>
/// A notification, as a phone shows it: it slides in at the top, over all that stands still. It only comes, and only stays, where it lies over nothing
/// that can be pressed, and never while a game is played; until then it waits. News leave by themselves, other notifications when what they are for is over.
/// </summary>
sealed class Banner : Component, IDrag
{
    // In units of the canvas: where it comes from, how far it must be swiped to go, and how far it goes.
    const float Above = 260, Enough = 90, Away = 1300;

    // In seconds: how long its place has to be free before it comes, and how long news stay.
    const float Calm = 0.4f, Stay = 9;

    // The first one is seen.
    static readonly List<Banner> waiting = [];

    Vector2 swiped;
    Timeline? moving;
    Action? pressed;
    float calm, seen;
    bool isSeen, isOver;

    static Banner() => App.OnReset(waiting.Clear);

    public required Label Title { get; init; }

    public required Label Text { get; init; }

    public required Image Picture { get; init; }

    /// <summary>What the button says; news have none.</summary>
    public Label? Word { get; init; }

    /// <summary>Takes the place of <see cref="Word"/> once that is pressed.</summary>
    public required SceneObject Thanks { get; init; }

    bool IsNews => Word is null;

    /// <summary>What holds the panel: it stays where that rests, and takes no pointer.</summary>
    SceneObject Place => Object.Parent!;

    static bool IsPlaying => PlatformGameManager.Instance is { GameStatus: PlatformGameState.None or PlatformGameState.Playing };

    /// <summary>Tells something that asks for nothing.</summary>
    /// <param name="title">What it is about.</param>
    /// <param name="text">What there is to say.</param>
    /// <param name="pressed">What a press does besides closing it.</param>
    /// <param name="icon">The picture beside the text.</param>
    public static void Tell(string title, string text, Action? pressed = null, string icon = "mail") => Make(BannerWindow.News, title, text, pressed, icon);

    /// <summary>Brings what the player waits for, in place of the last such thing. It stays until <see cref="EndTask"/>.</summary>
    /// <param name="title">What it is about.</param>
    /// <param name="text">What there is to say.</param>
    /// <param name="word">What a press does.</param>
    /// <param name="pressed">Does it.</param>
    public static void Bring(string title, string text, string word, Action pressed)
    {
        EndTask();
        var banner = Make(BannerWindow.Task, title, text, pressed, "mail");
        banner.Word!.Text = word;
        waiting.Remove(banner);
        waiting.Insert(0, banner);
    }

    /// <summary>Lets go what the player has waited for, because that is done or given up.</summary>
    public static void EndTask() => waiting.Find(banner => !banner.IsNews)?.Leave(new(0, Away));

    /// <summary>The player presses the banner.</summary>
    public void Press()
    {
        if (isOver) return;
        SoundEffects.PlayClick();
        Focus.Clear(); // It goes back to whoever types a code.
        Word?.Object.Active = false;
        Thanks.Active = true;
        Thanks.ScaleTo(1, 0.25f, Ease.OutBack, from: 0.3f).InRealTime().Play();
        Leave(new(0, Away), after: IsNews ? 0 : 0.6f);
        pressed?.Invoke();
    }

    /// <summary>The player has read enough.</summary>
    public void Close()
    {
        SoundEffects.PlayClick();
        Focus.Clear();
        Leave(new(0, Away));
    }

    public void BeginDrag(Pointer pointer) => swiped = default;

    public void Drag(Pointer pointer)
    {
        if (!isSeen || isOver) return;
        moving?.Kill();
        swiped += pointer.Delta / Object.Scale;
        Object.Area!.Position = swiped with { Y = swiped.Y < 0 ? swiped.Y / 5 : swiped.Y }; // It hangs at the top, so it hardly follows downwards.
    }

    public void EndDrag(Pointer pointer)
    {
        if (!isSeen || isOver) return;
        var way = Object.Area!.Position;
        if (way.Length() > Enough) Leave(Vector2.Normalize(way) * Away);
        else Move(Object.MoveTo(Vector2.Zero, 0.3f, Ease.OutBack));
    }

    protected override void Step()
    {
        if (isOver) return;
        var fits = waiting[0] == this && !IsPlaying && !Canvas.IsInTheWay(Place);
        calm = fits ? calm + Time.RealDelta : 0;
        if (isSeen && !fits) Hide();
        else if (!isSeen && calm > Calm) Come();
        if (isSeen) seen += Time.RealDelta;
        if (IsNews && seen > Stay) Leave(new(0, Above));
    }

    static Banner Make(Template template, string title, string text, Action? pressed, string icon)
    {
        Banner banner = null!;
        template.Spawn(set: canvas =>
        {
            banner = canvas.GetInChildren<Banner>(inactiveToo: true)!;
            (banner.Title.Text, banner.Text.Text, banner.pressed) = (title, text, pressed);
            banner.Picture.Sprite = Icons.Sprite(icon);
            waiting.Add(banner);
        }).Keep();
        return banner;
    }

    void Come()
    {
        isSeen = Get<CanvasGroup>()!.TakesPointer = true;
        Object.Alpha = 1;
        Object.Area!.Position = default;
        Move(Object.MoveToY(0, 0.5f, Ease.OutBack, from: Above));
        if (seen == 0) SoundEffects.Play(sounds => sounds.uiAlert);
    }

    /// <summary>Makes room at once for what can be pressed there now.</summary>
    void Hide()
    {
        isSeen = Get<CanvasGroup>()!.TakesPointer = false;
        Move(Object.FadeTo(0, 0.15f));
    }

    void Leave(Vector2 way, float after = 0)
    {
        if (isOver) return;
        isOver = true;
        waiting.Remove(this);
        Get<CanvasGroup>()!.TakesPointer = false;
        Move(Object.MoveTo(way, 0.35f, Ease.InCubic).Delay(after).Then(() => Place.Parent!.Destroy()));
    }

    void Move(Timeline timeline)
    {
        moving?.Kill();
        moving = timeline.InRealTime().Play();
    }
}
