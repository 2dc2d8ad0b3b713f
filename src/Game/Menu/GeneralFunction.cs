namespace Velkard;

/// <summary>Shows how many apples the player has, and quits the app at two presses of Back while nothing lies over the scene.</summary>
public sealed class GeneralFunction : Component
{
    const double TimeToConfirm = 3;

    // When Back was pressed last, in real time: the game may have stood still since.
    double EscTime = double.NegativeInfinity;

    /// <summary>The component of this kind in the latest scene.</summary>
    public static GeneralFunction? intance { get => field.Alive(); private set; }

    /// <summary>Shows how many apples the player has.</summary>
    public Label? appleLbl { get; init; }

    internal void ShowApples() => appleLbl?.Text = $"{GameManager.Apple}";

    protected override void Created()
    {
        intance = this;
        ShowApples();
    }

    protected override void Step()
    {
        if (!Input.Released(Key.Escape) || Canvas.IsCovered(Object)) return;
        if (Time.RealNow - EscTime < TimeToConfirm)
        {
            App.Quit();
            return;
        }
        Toast.instance?.ShowMessage("Press again to exit game", 2);
        EscTime = Time.RealNow;
    }
}
