namespace Sdk.Tests;

public class ServerResponseTests
{
    enum Code { Success, InvalidLuidFormat, Failed }

    sealed class Response : ServerResponse<string, Code>
    {
        public Response()
        {
            AddResponseMapping("INVALID_LUID_FORMAT", Code.InvalidLuidFormat);
            Assert.Throws<InvalidOperationException>(() => AddResponseMapping("INVALID_LUID_FORMAT", Code.Failed));
        }

        public int Parsed { get; private set; }

        public override bool Success => ResponseCode == Code.Success;

        protected override string ResultCodeKeyName => "responseCode";

        protected override string ParseResultFrom(IReadOnlyDictionary<string, object?> data)
        {
            Parsed++;
            return data.Text("luid") ?? throw new FormatException();
        }
    }

    static Response Read(object? code, string? luid = "a_L")
    {
        var response = new Response();
        response.Initialize(new(new Dictionary<string, object?> { ["responseCode"] = code, ["luid"] = luid }));
        return response;
    }

    [Fact]
    public void TheOutcomeIsReadFromItsNameItsNumberOrAnAddedText()
    {
        Assert.Equal(Code.Success, Read("SUCCESS").ResponseCode);
        Assert.Equal(Code.InvalidLuidFormat, Read("1").ResponseCode);
        Assert.Equal(Code.InvalidLuidFormat, Read("INVALID_LUID_FORMAT").ResponseCode);
        Assert.Contains("'True' could", Assert.Throws<InvalidOperationException>(() => Read(true)).Message);
        Assert.Throws<KeyNotFoundException>(() => new Response().Initialize(new(new Dictionary<string, object?>())));
        Assert.Throws<InvalidCastException>(() => new Response().Initialize(new("SUCCESS")));
        Assert.Contains("no data", Assert.Throws<ArgumentException>(() => new Response().Initialize(new(null))).Message);
    }

    [Fact]
    public void TheResultIsReadOnceAndOnlyOfASuccess()
    {
        var good = Read("success");
        Assert.Equal(("a_L", "a_L", 1), (good.Result, good.Result, good.Parsed));

        var broken = Read("success", luid: null);
        Assert.Throws<FormatException>(() => broken.Result);
        Assert.Throws<FormatException>(() => broken.Result);
        Assert.Equal(1, broken.Parsed);

        var failed = Read("FAILED");
        Assert.Contains("it is Failed", Assert.Throws<InvalidOperationException>(() => failed.Result).Message);
        failed.ResponseCode = Code.Success;
        Assert.Throws<InvalidOperationException>(() => failed.Result);
        Assert.Equal(0, failed.Parsed);
    }
}
