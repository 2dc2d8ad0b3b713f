public class SignatureTests
{
    const string Secret = "ABCDEFGHIJKLMNOPQR";

    static Dictionary<string, object?> Call => new()
    {
        ["zz"] = "é",
        ["z"] = true,
        ["third"] = 1 / 3.0,
        ["points"] = 5,
        ["names"] = new Dictionary<string, string> { ["b"] = "2", ["A"] = "1" },
        ["currenttimeutc"] = "1766430000000.25",
        ["bundleid"] = "com.tovra.pelmora",
        ["appVersion"] = "1.0.3",
        ["appsetid"] = "S",
        ["appdeviceguid"] = "G",
        ["allowtracking"] = "false",
        ["ab_test"] = "ab_",
        ["debug-uniqueid"] = "quest-17",
        ["sig"] = "of an earlier try",
    };

    [Theory]
    [InlineData("user_1", "QZOb/swoT1kLB9BRpyKtz+3aLwg=")]
    [InlineData("", "P0ra6Ien2zH7AdLYYEVrPhNZeYE=")]
    public void The_signature_of_a_call_is_known(string uid, string expected) => Assert.Equal(expected, Signature.Of(Call, uid, Secret));

    [Fact]
    public void What_arrives_is_signed_as_what_was_sent()
    {
        var arrived = JsonSerializer.Deserialize(JsonSerializer.Serialize(new(Call), WireJson.Default.FunctionRequest), WireJson.Default.FunctionRequest)!;
        Assert.Equal(Signature.Of(Call, "user_1", Secret), Signature.Of(arrived.Data!, "user_1", Secret));
    }
}
