namespace Pelmora.Platform;

// How the device is moved. A desktop stands still; a test moves it.
public static partial class Device
{
    static readonly Vector3 AtRest = new(0, -1, 0);

    /// <summary>Whether the device can tell how it is turned.</summary>
    public static bool HasGyroscope { get; set; }

    /// <summary>What pulls at the device, in units of the earth's gravity.</summary>
    public static Vector3 Acceleration { get; set; } = AtRest;
}
