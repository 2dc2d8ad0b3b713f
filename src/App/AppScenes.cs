namespace Pelmora;

/// <summary>All scenes of the application, and the one it begins with.</summary>
static class AppScenes
{
    public const string First = "throw";

    public static void AddAll()
    {
        Scenes.Add(new(First, () => []));
    }
}
