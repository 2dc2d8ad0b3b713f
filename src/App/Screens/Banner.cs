namespace Pelmora.Screens;

/// <summary>
/// A notification, as a phone shows it: it slides in from the top, above everything, and stays until it is pressed, swiped away or a newer one comes.
/// </summary>
sealed class Banner : Component, IClick, IDrag, IPointerDown, IPointerUp
{
    /// <summary>The key that presses the banner. It is no <see cref="Button"/>, which would take the keyboard from whoever types a code.</summary>
    const Key Press = Key.Up;

    // In units of the canvas: where it comes from, how far it must be swiped to go, and how far it goes.
    const float Above = 260, Enough = 90, Away = 1300;

    static Banner? current;

    Vector2 rest, swiped;
    Timeline? moving;
    Action? pressed;
    bool isOver;

    static Banner() => App.OnReset(() => current = null);

    public required Label Title { get; init; }

    public required Label Text { get; init; }

    public required Image Picture { get; init; }

    /// <summary>What the button says that stands for the whole banner.</summary>
    public required Label Word { get; init; }

    /// <summary>What the button shows until it is pressed, and from then on.</summary>
    public required SceneObject Offer { get; init; }

    /// <inheritdoc cref="Offer"/>
    public required SceneObject Thanks { get; init; }

    /// <summary>What holds the panel. It is as large as the picture, and whatever listens takes the pointer, so the panel listens itself.</summary>
    SceneObject Canvas => Object.Parent!;

    /// <summary>Shows a notification in place of the last one.</summary>
    /// <param name="title">What it is about.</param>
    /// <param name="text">What there is to say.</param>
    /// <param name="word">What a press does.</param>
    /// <param name="pressed">Does it.</param>
    /// <param name="icon">The picture beside the text.</param>
    public static void Show(string title, string text, string word = "OK", Action? pressed = null, string icon = "mail")
    {
        current.Alive()?.GiveWay();
        var canvas = BannerWindow.Template.Spawn(set: canvas =>
        {
            current = canvas.GetInChildren<Banner>(inactiveToo: true)!;
            (current.Title.Text, current.Text.Text, current.Word.Text, current.pressed) = (title, text, word, pressed);
            current.Picture.Sprite = Icons.Sprite(icon);
        });
        canvas.Keep();
        SoundEffects.Play(sounds => sounds.uiAlert);
    }

    /// <summary>Lets the last notification go, because what it is about is done.</summary>
    public static void Dismiss()
    {
        if (current.Alive() is not { isOver: false } last) return;
        last.isOver = true;
        last.Leave(new(0, Away));
    }

    /// <inheritdoc/>
    public void Click(Pointer pointer)
    {
        if (isOver) return;
        isOver = true;
        SoundEffects.PlayClick();
        Offer.Active = false;
        Thanks.Active = true;
        Thanks.ScaleTo(1, 0.25f, Ease.OutBack, from: 0.3f).InRealTime().Play();
        Leave(new(0, Away), after: 0.6f);
        pressed?.Invoke();
    }

    /// <inheritdoc/>
    public void PointerDown(Pointer pointer) => Object.ScaleTo(0.97f, 0.08f, Ease.OutQuad).InRealTime().Play();

    /// <inheritdoc/>
    public void PointerUp(Pointer pointer) => Object.ScaleTo(1, 0.2f, Ease.OutBack).InRealTime().Play();

    /// <inheritdoc/>
    public void BeginDrag(Pointer pointer) => swiped = default;

    /// <inheritdoc/>
    public void Drag(Pointer pointer)
    {
        if (isOver) return;
        moving?.Kill();
        swiped += pointer.Delta / Canvas.Scale;
        Object.Area!.Position = rest + swiped with { Y = swiped.Y < 0 ? swiped.Y / 5 : swiped.Y }; // It hangs at the top, so it hardly follows downwards.
    }

    /// <inheritdoc/>
    public void EndDrag(Pointer pointer)
    {
        if (isOver) return;
        var way = Object.Area!.Position - rest;
        isOver = way.Length() > Enough;
        if (isOver) Leave(Vector2.Normalize(way) * Away);
        else Move(Object.MoveTo(rest, 0.3f, Ease.OutBack));
    }

    protected override void Enabled()
    {
        if (moving is not null) return;
        rest = Object.Area!.Position;
        Move(Object.MoveToY(rest.Y, 0.5f, Ease.OutBack, from: Above));
    }

    protected override void Step()
    {
        if (Input.Pressed(Press)) Click(default);
    }

    /// <summary>Fades below the one that takes its place.</summary>
    void GiveWay()
    {
        isOver = true;
        Canvas.Layer--;
        Move(Object.FadeTo(0, 0.25f).Then(() => Canvas.Destroy()));
    }

    void Leave(Vector2 way, float after = 0) => Move(Object.MoveTo(rest + way, 0.35f, Ease.InCubic).Delay(after).Then(() => Canvas.Destroy()));

    void Move(Timeline timeline)
    {
        moving?.Kill();
        moving = timeline.InRealTime().Play();
    }
}
