namespace Pelmora.Dashboard;

/// <summary>How many rewards are left in this period.</summary>
sealed class PartyPowerBar
{
    const float Badge = 132, Radius = 36;

    public PartyPowerBar(Area area) => Object = new("Party power")
    {
        Area = area,
        Components = [new Image { Box = Looks.Inset, TakesPointer = false }],
        Children =
        [
            new("Bar") { Area = Area.Fill(6), Components = [new Mask { Radius = Radius }, Fill] },
            new("Caption") { Area = Area.Fill(Badge, 0, 0, 0), Components = [new Label(Looks.Strong) { Text = "Party power", Align = Align.Left }] },
            new("Total") { Area = Area.Fill(0, 0, 40, 0), Components = [Total] },
            Icons.Icon("party-power", Area.At(Align.Left, Align.Center, Badge, Badge, 44, 6)),
        ],
    };

    public SceneObject Object { get; }

    public Image Fill { get; } = new() { Box = new(Color.Parse("#FF8AC2")) { FillBelow = Color.Parse("#D9468F"), Radius = Radius }, TakesPointer = false, Fill = 0 };

    public Label Total { get; } = new(Looks.Strong with { Size = 46 }) { Text = "?", Align = Align.Right };
}
