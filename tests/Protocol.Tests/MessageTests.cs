public class MessageTests
{
    public static TheoryData<object?, string> Values => new()
    {
        { null, "null" },
        { true, "true" },
        { 7L, "7" },
        { 7.0, "7.0" },
        { -0.5, "-0.5" },
        { 1e300, "1E+300" },
        { long.MaxValue, "9223372036854775807" },
        { "1 < 2", "\"1 \\u003C 2\"" },
        { new List<object?> { 1L, 1.0, null, new List<object?>() }, "[1,1.0,null,[]]" },
        { new Dictionary<string, object?> { ["a"] = new Dictionary<string, object?> { ["b"] = 2L }, ["c"] = null }, """{"a":{"b":2},"c":null}""" },
    };

    [Theory, MemberData(nameof(Values))]
    public void Values_keep_their_kinds(object? value, string json)
    {
        var written = JsonSerializer.Serialize(new(new() { ["it"] = value }), WireJson.Default.FunctionRequest);
        Assert.Equal("{\"data\":{\"it\":" + json + "}}", written);
        var read = JsonSerializer.Deserialize(written, WireJson.Default.FunctionRequest)!.Data!["it"];
        Assert.Equal(value, read);
        Assert.Equal(value?.GetType(), read?.GetType());
    }

    [Fact]
    public void Replies_read_as_they_are_written()
    {
        var refusal = JsonSerializer.Serialize(new FunctionReply(Error: new(FunctionError.NotFound, "No such function.")), WireJson.Default.FunctionReply);
        Assert.Equal("""{"error":{"status":"NOT_FOUND","message":"No such function."}}""", refusal);
        Assert.Equal(FunctionError.NotFound, JsonSerializer.Deserialize(refusal, WireJson.Default.FunctionReply)!.Error!.Status);

        var result = JsonSerializer.Deserialize("""{"result":{"partyPower":10,"exchangeRate":1.0}}""", WireJson.Default.FunctionReply)!.Result;
        Assert.Equal(new Dictionary<string, object?> { ["partyPower"] = 10L, ["exchangeRate"] = 1.0 }, result);

        Assert.Equal("""{"error":{"code":12,"message":"Wrong."}}""", JsonSerializer.Serialize(new(new(AuthError.WrongPassword, "Wrong.")), WireJson.Default.AccountRefusal));
    }
}
