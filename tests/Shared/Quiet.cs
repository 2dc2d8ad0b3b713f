using System.Runtime.CompilerServices;

/// <summary>Keeps the log off the console, where it would bury what a failing test says, unless <c>PELMORA_LOG</c> is set.</summary>
static class Quiet
{
    [ModuleInitializer]
    internal static void Begin() => Log.StaysOn = Environment.GetEnvironmentVariable("PELMORA_LOG") is { Length: > 0 };
}
