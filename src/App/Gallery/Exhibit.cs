namespace Pelmora.Gallery;

/// <summary>How the gallery shows a part: on a card, with its name below.</summary>
static class Exhibit
{
    /// <summary>Pictures that many cards show.</summary>
    public const string Coin = "art/icon/coin.png", Blade = "art/icon/knife.png", Spark = Sparkles.Picture;

    static readonly Vector2 card = new(500, 270);

    /// <summary>A page with a heading.</summary>
    public static SceneObject Page(string title, params SceneObject[] content) => new(title)
    {
        Active = false,
        Area = Area.Fill(),
        Children = [Looks.Title.Label(title, Area.Top(-76, 700, 90)), .. content],
    };

    /// <summary>A page of cards, two in a row.</summary>
    public static SceneObject Cards(string title, params SceneObject[] cards) => Page(title, new SceneObject("Cards")
    {
        Area = Area.Top(-1030, 1040, 1740),
        Components = [new Grid { Cell = card, Spacing = new(20, 16), Columns = 2, Align = Align.Top }],
        Children = cards,
    });

    /// <summary>A part at work. Places count from the middle of the card, 470 x 190 of which are free.</summary>
    public static SceneObject Of(string name, params SceneObject[] content) => new(name)
    {
        Area = Area.Center(card.X, card.Y),
        Components = [new Image { Box = Looks.Card }, new Mask { Radius = Looks.Card.Radius }],
        Children =
        [
            new("Stage") { Area = Area.Fill(15, 15, 15, 65), Children = content },
            new("Name") { Area = Area.Fill(15, 210, 15, 12), Components = [new Label(Looks.Caption) { Text = name, Size = 26, SmallestSize = 14 }] },
        ],
    };

    /// <summary>A page at its place in the row of pages.</summary>
    public static SceneObject InView(this SceneObject page) => new("Place")
    {
        Area = Area.Center(Canvas.Reference.X, Canvas.Reference.Y),
        Components = [new PageInView { Page = page }],
        Children = [page],
    };

    /// <summary>A picture at a place of the card; it lets the pointer pass.</summary>
    public static SceneObject Picture(string file, float size, float x = 0, float y = 0) => Icons.Picture("Picture", file, Area.Center(size, size, x, y));

    /// <summary>A plain box at a place of the card.</summary>
    public static SceneObject Box(Area area, Color color, params Component[] more) => new("Box")
    {
        Area = area,
        Components = [new Image { Box = new(color) { Radius = 16 }, TakesPointer = false }, .. more],
    };

    /// <summary>A button at the lower edge of the card.</summary>
    public static SceneObject Press(string text, Action pressed, float x = 0, float width = 220) =>
        Looks.QuietButton.Button(text, Area.Bottom(38, width, 62, x), pressed);

    /// <summary>A line of text at a place of the card.</summary>
    public static SceneObject Line(Label text, float y = 40) => new("Text") { Area = Area.Center(440, 50, 0, y), Components = [text] };
}
