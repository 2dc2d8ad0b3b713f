namespace Pelmora.Accounts;

/// <summary>Where the player types a code that came by mail. Whoever asks for the code shows the screen.</summary>
static class CodeScreen
{
    const float Width = 860, Height = 1150, Up = 30, Gap = 20, BoxWidth = (Width - 5 * Gap) / 6, BoxHeight = 176, Outcome = 832;

    // One tint colours ground and frame of a box.
    static readonly BoxStyle box = new(Color.White.WithAlpha(0.25f)) { Radius = 28, Outline = Color.White, OutlineWidth = 6 };
    static readonly BoxStyle nothing = new(Color.Clear);

    // The digits are read in the boxes, so here they are only typed. Small as they are, a press beside them goes on behind the last one.
    static readonly TextInputStyle unseen = new()
    {
        Text = new(8, Color.Clear), Placeholder = Color.Clear, Box = nothing, FocusedBox = nothing, WrongBox = nothing,
        Caret = Color.Clear, Selection = Color.Clear, Padding = 0,
    };

    static readonly TextInputStyle digit = unseen with { Text = new(100, Looks.Text) { Bold = true }, Align = Align.Center };

    /// <param name="wall">What is behind the dashboard.</param>
    public static SceneObject Build(Wall wall)
    {
        VerificationHandler handler = null!;
        Label top = new(Looks.Title), body = new(Looks.Body) { Wraps = true, MarkColor = Looks.Accent }, error = new(Looks.Wrong with { Size = 38 });
        var boxes = Enumerable.Range(0, VerificationHandler.kNUM_DIGITS).Select(_ => new TextInput { Kind = TextKind.Digits, Limit = 1, Style = digit }).ToArray();
        var field = new TextInput { Kind = TextKind.Digits, Limit = VerificationHandler.kNUM_DIGITS, Style = unseen };
        var loading = CodeCheck.Build(new(0, Height / 2 - Outcome + Up), out var check);
        handler = new()
        {
            Top = top, Body = body, ErrorText = error, CodeInputField = boxes, FakeInputField = field, Loading = loading, LoadingAnimator = check,
            Filled = Looks.Text, Selected = Looks.Accent, Unfilled = Looks.WallCaption.Color.WithAlpha(0.6f),
        };
        return new("Verification")
        {
            Area = Area.Fill(),
            Components = [handler, new UIView { ShownBy = "verification", StartsHidden = true, Hidden = new(Banner.EndTask) }, new Wall.Next(wall)],
            Children =
            [
                new("Content")
                {
                    Area = Area.Center(Width, Height, 0, Up), // A banner with the code leaves it free, and the sign of an alert comes below the envelope.
                    Children =
                    [
                        Icons.Icon("mail", Area.Top(-120, 240, 240)),
                        new("Heading") { Area = Area.Top(-310, Width, 90), Components = [top] },
                        new("Text") { Area = Area.Top(-430, Width, 120), Components = [body] },
                        new("Boxes")
                        {
                            Area = Area.Top(-620, Width, BoxHeight),
                            Components = [new Row { Spacing = Gap }],
                            Children = [.. boxes.Select(digit => new SceneObject("Box") { Area = Area.Center(BoxWidth, BoxHeight), Components = [new Image { Box = box }, digit, new PopWithText()] })],
                        },
                        new("Code") { Area = Area.Top(-620, Width, BoxHeight), Components = [field] },
                        new("Error") { Area = Area.Top(-770, Width, 60), Components = [error] },
                        Looks.QuietButton.Button("Cancel", Area.Top(-1020, 420, 124), () => handler.OnBackButtonPressed()).OnEscape(),
                    ],
                },
                loading,
            ],
        };
    }
}
