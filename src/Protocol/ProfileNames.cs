namespace Pelmora.Protocol;

/// <summary>How long the names of a profile can be, in letters as people see them: an emoji is one.</summary>
public static class ProfileNames
{
    /// <summary>The name that nobody else has.</summary>
    public const int ShortestUserName = 3, LongestUserName = 20;

    /// <summary>The name to show.</summary>
    public const int LongestDisplayName = 30;
}
