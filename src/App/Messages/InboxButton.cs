namespace Pelmora.Messages;

/// <summary>The way from the dashboard to the messages; a badge says how many are new.</summary>
sealed class InboxButton
{
    public InboxButton()
    {
        Badge = new("New messages")
        {
            Active = false,
            Area = Area.At(Align.TopRight, Align.Center, 60, 60, -14, -14),
            Components = [new Image { Box = new(Looks.Danger) { Radius = 30, Outline = Looks.Text, OutlineWidth = 4 }, TakesPointer = false }],
            Children = [new("Count") { Area = Area.Fill(6), Components = [Count] }],
        };
        Badge.Add(new PopIn { Panel = Badge });
        Object = Icons.Button("mail", Area.Center(136, 136), () => Pressed());
        Object.Add(Badge);
    }

    public SceneObject Object { get; }

    public SceneObject Badge { get; }

    public Label Count { get; } = new(Looks.Strong with { Size = 36 }) { SmallestSize = 18 };

    /// <summary>Opens the messages.</summary>
    public Action Pressed { get; set; } = delegate { };
}
