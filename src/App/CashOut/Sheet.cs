namespace Pelmora.CashOut;

/// <summary>
/// How a page of the cash-out is built: a panel below the balance, as high as what is in it. A new page also takes its line in
/// <c>CashOutScreen.Turning</c>; of several whose switch is on, the first one counts.
/// </summary>
static class Sheet
{
    /// <summary>What stands wherever a player might think of money.</summary>
    public const string PlayValues = "Play values only. Nothing here is money.";

    /// <summary>Where a page begins below the balance, and where it begins without that.</summary>
    public const float Head = 430, HighHead = 270;

    /// <summary>A page that isn't seen yet.</summary>
    public static SceneObject Build(string name, float head, params SceneObject[] content) => new(name)
    {
        Active = false,
        Area = Area.Fill(),
        Children =
        [
            new("Panel")
            {
                Area = Area.At(Align.Top, Align.Top, Popup.Inner + 120, 600, 0, -head),
                Components = [new Image { Box = Looks.Card }, new Column { Padding = new(60), Spacing = 26 }, new FitToContent()],
                Children = content,
            },
        ],
    };

    public static SceneObject Title(Label text) => Popup.Text("Title", text);

    public static SceneObject Text(Label text) => Popup.Text("Text", text);

    /// <summary>Says in small letters that it is only a game.</summary>
    public static SceneObject Note() => Looks.WallCaption.Label(PlayValues, Popup.Line(44));

    /// <summary>The button on the corner that leads back; code says where to.</summary>
    public static SceneObject Back() => Icons.Button("close", Area.At(Align.TopLeft, Align.Center, 124, 124, 102, -102)).OnEscape();

    public static SceneObject Next(string caption, params Action[] pressed) => Looks.GoButton.Button(caption, Popup.Line(132), pressed);
}
