using System.Text.Json.Serialization.Metadata;

namespace RizizeZUZ;

/// <summary>A record that can be stored, as it knows its format.</summary>
public interface IStored<TSelf>
{
    /// <summary>How the record is written: from a generated context that includes fields.</summary>
    static abstract JsonTypeInfo<TSelf> Format { get; }
}

/// <summary>Whole records in the preferences, each as one text under a key.</summary>
public static class ObjectExtensions
{
    /// <summary>Stores a record's public fields.</summary>
    public static void SaveToPrefs<TSaveType>(this TSaveType saveData, string key) where TSaveType : IStored<TSaveType>
    {
        ArgumentNullException.ThrowIfNull(saveData);
        Preferences.SetText(key, Json.Write(saveData, TSaveType.Format));
        Preferences.Save();
    }

    /// <summary>Overwrites the fields that are stored and keeps the others; false when nothing is stored.</summary>
    public static bool LoadFromPrefs<TSaveType>(this TSaveType loadData, string key) where TSaveType : class, IStored<TSaveType>
    {
        ArgumentNullException.ThrowIfNull(loadData);
        if (Preferences.GetText(key) is not { Length: > 0 } text) return false;
        Json.Fill(loadData, text, TSaveType.Format);
        return true;
    }

    /// <summary>Stores a value record's public fields.</summary>
    public static void SaveStructToPrefs<TSaveType>(this TSaveType saveData, string key) where TSaveType : struct, IStored<TSaveType> => saveData.SaveToPrefs(key);

    /// <summary>Replaces a value record by the stored one; false when nothing is stored.</summary>
    public static bool LoadStructFromPrefs<TSaveType>(this ref TSaveType loadData, string key) where TSaveType : struct, IStored<TSaveType>
    {
        if (Preferences.GetText(key) is not { Length: > 0 } text) return false;
        loadData = Json.Read(text, TSaveType.Format);
        return true;
    }
}
