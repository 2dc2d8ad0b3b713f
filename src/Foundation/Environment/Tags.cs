namespace RizizeZUZ;

/// <summary>Tags of objects that are cleared away.</summary>
public static class Tags
{
    /// <summary>For objects that are made while the app runs, to fill a list.</summary>
    public const string Dynamic = "Dynamic";

    /// <summary>For objects that show how a list will look, until it is filled.</summary>
    public const string Placeholder = "Placeholder";
}
