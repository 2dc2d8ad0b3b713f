namespace Pelmora.Engine;

internal static class Placeholder;
