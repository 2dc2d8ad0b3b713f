namespace Pelmora.Design;

/// <summary>What lies above what, across all scenes.</summary>
static class Layers
{
    public const int Screen = 0, Overlay = 100, AdStrip = 150, Loading = 200, Browser = 250, Terms = 300, Alert = 400, Ad = 500, Banner = 600;
}
