namespace RizizeZUZ;

/// <summary>Tags of objects that are cleared away.</summary>
public static class Tags
{
    /// <summary>Made while the app runs, to fill a list.</summary>
    public const string Dynamic = "Dynamic";

    /// <summary>There to see how a list will look, until it is filled.</summary>
    public const string Placeholder = "Placeholder";
}
