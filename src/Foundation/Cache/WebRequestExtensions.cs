using System.Net;

namespace RizizeZUZ;

/// <summary>Web requests whose failure is an exception.</summary>
public static class WebRequestExtensions
{
    /// <summary>Sends a request; true once the whole good answer has come, into the sink if there is one. Only a missing request gives false.</summary>
    public static async Task<bool> SendWebRequestAsync(this HttpRequestMessage? request, WebSink? sink = null, CancellationToken token = default)
    {
        if (request is null) return false;
        var result = await Web.Send(request, sink, token: token);
        if (result.Succeeded) return true;
        throw new HttpRequestException("download failed: " + result.Error, null, (HttpStatusCode)result.Status);
    }
}
