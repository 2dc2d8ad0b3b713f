namespace Pelmora.Game;

/// <summary>What targets look like, and the colours into which they burst: rind, face, detail.</summary>
static class FoodTable
{
    static readonly (string Name, string[] Colors)[] rows =
    [
        ("watermelon", ["#2E8B3D", "#FF4F5E", "#FF4F5E", "#E9F7D5", "#2B1B17"]),
        ("orange", ["#FF9A1F", "#FFB347", "#FFB347", "#FFE9C2"]),
        ("lemon", ["#F2C315", "#FDE75A", "#FDE75A", "#FFF7C2"]),
        ("kiwi", ["#7A5230", "#8BD448", "#A6E05F", "#F3F7D9", "#25301A"]),
        ("pizza", ["#D9923B", "#FFD15C", "#FFD15C", "#C8372D", "#3C8C40"]),
        ("doughnut", ["#D99A55", "#FF7EB6", "#FF9CC7", "#3DDC97", "#FFC93C", "#6CC7FF"]),
        ("cookie", ["#B87A3D", "#C98A4B", "#D79A5B", "#4A2C1A"]),
        ("cheese", ["#E8612C", "#FFC83D", "#FFD866", "#E0A021"]),
        ("pancake", ["#C98235", "#E7A955", "#F0BC6E", "#8A4B1C", "#FFF1A8"]),
        ("tomato", ["#C92A22", "#E23E32", "#FF8C7A", "#FFE08A"]),
    ];

    /// <summary>The picture of a target until it gets its food.</summary>
    public static string First => Art(rows[0].Name);

    public static readonly Foods[] All = [.. rows.Select(row => new Foods(() => Picture(row.Name), Burst(row.Name, () => Picture(row.Name))))];

    /// <summary>What a food bursts into, or a boss who is made of it.</summary>
    public static Template Burst(string name, Func<Sprite> picture) => Effects.Burst(picture, [.. Array.Find(rows, row => row.Name == name).Colors.Select(Color.Parse)]);

    static Sprite Picture(string name) => Sprites.Target(Art(name));

    /// <summary>The colour of a food's face.</summary>
    public static Color ColorOf(string name) => Color.Parse(Array.Find(rows, row => row.Name == name).Colors[1]);

    static string Art(string name) => $"art/food/{name}.png";
}
