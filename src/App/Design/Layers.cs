namespace Pelmora.Design;

/// <summary>What lies above what, across all scenes.</summary>
static class Layers
{
    public const int Screen = 0, Overlay = 100, AdStrip = 150, Loading = 200, Browser = 250, Terms = 300, Alert = 400, Banner = 450, Ad = 500;

    /// <summary>What lies above what in the layer <see cref="Overlay"/>: above the rewards a window, above that what is revealed, and above all the sign that something is under way.</summary>
    public const int WindowOrder = 1, RevealOrder = 2, WaitingOrder = 3;
}
