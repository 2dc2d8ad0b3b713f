using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Foundation.Tests;

public partial class UserPrefTests
{
    enum Knife { Chef, Bread }

    sealed class KnifePref : EnumUserPref<Knife>;

    [Fact]
    public void A_value_is_read_once_told_when_it_changes_and_stored_unless_it_is_the_default()
    {
        using var app = new Headless();
        Preferences.SetInt("wins", 7);
        List<int> heard = [];
        var wins = new IntUserPref { Name = "Wins", Key = "wins", DefaultValue = 5, DebugChanges = true, OnValueChanged = new(heard.Add) };
        List<int> late = [];
        wins.OnValueChangedImmediate += late.Add;
        Assert.Equal([7], heard);
        Assert.Equal([7, 7], late);
        Preferences.SetInt("wins", 8);
        wins.Value = 7;
        Assert.Single(heard);
        wins.Value = 9;
        Assert.Equal(9, Preferences.GetInt("wins"));
        wins.OnValueChangedImmediate -= late.Add;
        wins.Clear();
        Assert.Equal((5, false), (wins.Value, wins.HasValue));
        Assert.Equal([7, 9, 5], heard);
        Assert.Equal([7, 7, 9], late);
        Assert.Equal(["Wins value changed from 7 to 9", "Wins value changed from 9 to 5"], app.Said(LogLevel.Info));
    }

    [Fact]
    public void Each_kind_comes_back_as_it_was()
    {
        using var app = new Headless();
        BoolUserPref Switch() => new() { Key = "switch", DefaultValue = true };
        FloatUserPref Speed() => new() { Key = "speed", DefaultValue = 1 };
        StringUserPref Text() => new() { Key = "text", DefaultValue = "" };
        Switch().Toggle();
        Speed().Value = 1.01f;
        Text().Value = "ä";
        Assert.Equal((false, 1.01f, "ä"), (Switch().Value, Speed().Value, Text().Value));
        Switch().Toggle(true);
        Speed().Value = 1.0000001f;
        Text().Value = "";
        Assert.False(Switch().HasValue || Speed().HasValue || Text().HasValue);
        Preferences.SetInt("switch", 2);
        Assert.False(Switch().Value);
    }

    [Fact]
    public void A_choice_is_stored_by_name_and_equal_when_the_same_is_stored()
    {
        using var app = new Headless();
        KnifePref Choice(string key) => new() { Key = key, DefaultValue = Knife.Chef };
        var (mine, theirs) = (Choice("mine"), Choice("theirs"));
        Assert.False(mine.Equals(mine) || mine == theirs);
        Assert.Equal(0, mine.GetHashCode());
        mine.Value = Knife.Bread;
        Preferences.SetText("theirs", "bread");
        Assert.True(mine == theirs && theirs.Value == Knife.Bread && mine.GetHashCode() == theirs.GetHashCode());
        mine.Clear();
        Assert.Equal("Chef", Preferences.GetText("mine"));
        Preferences.SetText("mine", "Spoon");
        Assert.Equal(Knife.Chef, Choice("mine").Value);
        Assert.Equal(["could not parse enum of type 'Knife' from 'Spoon'; using default value Chef"], app.Said(LogLevel.Error));
    }

    public sealed class Progress : IStored<Progress>
    {
        public int Level = 1;
        public string Name = "new";

        public static JsonTypeInfo<Progress> Format => RecordFormat.Default.Progress;
    }

    public record struct Place(int X, int Y) : IStored<Place>
    {
        public static JsonTypeInfo<Place> Format => RecordFormat.Default.Place;
    }

    [JsonSourceGenerationOptions(IncludeFields = true)]
    [JsonSerializable(typeof(Progress))]
    [JsonSerializable(typeof(Place))]
    sealed partial class RecordFormat : JsonSerializerContext;

    [Fact]
    public void Records_are_stored_whole()
    {
        using var app = new Headless();
        var progress = new Progress { Level = 3 };
        Assert.False(progress.LoadFromPrefs("progress"));
        progress.SaveToPrefs("progress");
        Assert.True(new Progress().LoadFromPrefs("progress"));
        Preferences.SetText("progress", """{"Level":4}""");
        progress.Name = "old";
        Assert.True(progress.LoadFromPrefs("progress"));
        Assert.Equal((4, "old"), (progress.Level, progress.Name));

        var place = new Place(1, 2);
        Assert.False(place.LoadStructFromPrefs("place"));
        new Place(3, 4).SaveStructToPrefs("place");
        Assert.True(place.LoadStructFromPrefs("place"));
        Assert.Equal(new(3, 4), place);
        Assert.Throws<ArgumentNullException>("saveData", () => ((Progress)null!).SaveToPrefs(""));
    }
}
