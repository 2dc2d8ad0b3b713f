namespace Pelmora.Design;

/// <summary>What lies above what, across all scenes.</summary>
static class Layers
{
    public const int Screen = 0, Overlay = 100, Loading = 200, Terms = 300, Alert = 400;
}
