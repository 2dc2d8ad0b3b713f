using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine.Tests;

public partial class JsonTests
{
    internal class Progress
    {
        public int Level = 1;
        public string Name = "new";
        public float[] Times = [0.1f];
        public Point Place;
        public bool IsDone => Level > 9;
        int secret = 5;

        public int Secret() => secret++;
    }

    internal struct Point
    {
        public float X, Y;
    }

    internal record Offer(string Title, int Price = 3);

    [JsonSourceGenerationOptions(IncludeFields = true, IgnoreReadOnlyProperties = true)]
    [JsonSerializable(typeof(Progress))]
    [JsonSerializable(typeof(Offer))]
    sealed partial class RecordFormat : JsonSerializerContext;

    [Fact]
    public void Fields_travel_by_name_whatever_the_culture()
    {
        Assert.Equal("""{"Level":2,"Name":"new","Times":[0.1],"Place":{"X":1.5,"Y":0}}""",
            Json.Write(new Progress { Level = 2, Place = new() { X = 1.5f, Y = 0 } }, RecordFormat.Default.Progress));
        Assert.Equal(2.5f, Json.Read("""{"Y":2.5,"Z":9}""", RecordFormat.Default.Point).Y);
        Assert.Equal(new Offer("Knife"), Json.Read("""{"Title":"Knife"}""", RecordFormat.Default.Offer));
    }

    [Fact]
    public void Filling_keeps_what_the_text_lacks()
    {
        var progress = new Progress { Level = 4, Name = "old" };
        Json.Fill(progress, """{"Name":"filled","Times":[1,2],"IsDone":true,"Other":1}""", RecordFormat.Default.Progress);
        Assert.Equal((4, "filled", 2), (progress.Level, progress.Name, progress.Times.Length));
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[1]")]
    [InlineData("""{"Level":5,"Name":[]}""")]
    public void A_wrong_text_is_an_error_and_changes_nothing(string text)
    {
        var progress = new Progress();
        Assert.Throws<JsonException>(() => Json.Read(text, RecordFormat.Default.Progress));
        Assert.ThrowsAny<JsonException>(() => Json.Fill(progress, text, RecordFormat.Default.Progress));
        Assert.Equal(1, progress.Level);
    }
}
