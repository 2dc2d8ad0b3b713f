namespace RizizeZUZ;

/// <summary>Whole records in the preferences, each as one text under a key.</summary>
public static class ObjectExtensions
{
    /// <summary>Stores a record's public fields.</summary>
    public static void SaveToPrefs<TSaveType>(this TSaveType saveData, string key) where TSaveType : notnull
    {
        ArgumentNullException.ThrowIfNull(saveData);
        Preferences.SetText(key, Json.Write(saveData));
        Preferences.Save();
    }

    /// <summary>Overwrites the fields that are stored and keeps the others; false when nothing is stored.</summary>
    public static bool LoadFromPrefs<TSaveType>(this TSaveType loadData, string key) where TSaveType : class
    {
        ArgumentNullException.ThrowIfNull(loadData);
        if (Preferences.GetText(key) is not { Length: > 0 } text) return false;
        Json.Fill(loadData, text);
        return true;
    }

    /// <summary>Stores a value record's public fields.</summary>
    public static void SaveStructToPrefs<TSaveType>(this TSaveType saveData, string key) where TSaveType : struct => saveData.SaveToPrefs(key);

    /// <summary>Replaces a value record by the stored one; false when nothing is stored.</summary>
    public static bool LoadStructFromPrefs<TSaveType>(this ref TSaveType loadData, string key) where TSaveType : struct
    {
        if (Preferences.GetText(key) is not { Length: > 0 } text) return false;
        loadData = Json.Read<TSaveType>(text);
        return true;
    }
}
