using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;

namespace Pelmora.Server;

/// <summary>Takes each request to what answers it, and sends the answer.</summary>
sealed class Router(BackendOptions options, Functions functions, Accounts accounts, PasswordReset reset, PlayerPages pages, Dictionary<string, StandIn> standIns)
{
    readonly Dictionary<string, LineFile> files = new[] { "events", "crashes", "push" }
        .ToDictionary(name => name, name => new LineFile(Path.Combine(options.Folder, name + ".jsonl")));

    public async Task AnswerAsync(HttpContext context)
    {
        var path = context.Request.Path.Value!.Split('/');
        try
        {
            await SendAsync(context, await AnswerAsync(context, path));
        }
        catch (Exception e) when (e is not ConnectionResetException && !context.RequestAborted.IsCancellationRequested) // Else nobody is there to hear of it.
        {
            var failure = Failure.Of(e);
            if (failure.Status is FunctionError.Internal) options.Failed?.Invoke(e);
            context.Response.StatusCode = Failure.HttpStatus(failure.Status);
            await SendAsync(context, path is [_, "accounts", ..]
                ? new AccountRefusal(new((e as AccountFailed)?.Code ?? AuthError.Failure, failure.Message))
                : new FunctionReply(Error: failure));
        }
    }

    /// <summary>
    /// Finds the answer: a message, or JSON that is one already, or a page, or plain text, or null for an answer without a body. One that is more than
    /// that, such as a picture, knows how to send itself.
    /// </summary>
    async Task<object?> AnswerAsync(HttpContext context, string[] path) => (context.Request.Method, path) switch
    {
        _ when IsForeign(context.Request) => throw new CallFailed(FunctionError.PermissionDenied, "Pages from elsewhere have no business here."),
        ("POST", [_, "functions", var name]) => functions.Answer(
            name, IdToken(context), (await ReadAsync(context, WireJson.Default.FunctionRequest)).Data ?? [], context.RequestAborted),
        ("POST", [_, "accounts", "reset"]) => reset.Ask(await ReadAsync(context, WireJson.Default.AccountRequest)),
        ("POST", [_, "accounts", var operation]) => await accounts.AnswerAsync(operation, await ReadAsync(context, WireJson.Default.AccountRequest), IdToken(context)),
        ("POST", [_, var name]) when files.TryGetValue(name, out var file) => await AppendAsync(context, file),
        ("GET", [_, "settings"]) => new SettingsReply(Content.Settings),
        ("GET", [_, "health"]) => "ok",
        ("GET", [_, "media", var name]) when Media.Named(name) is { } media => Results.Bytes(await File.ReadAllBytesAsync(media.File), media.Type),
        ("GET", _) when pages.At(context.Request.Path.Value!, context.Request.Query, IdToken(context)) is { } page => page,
        ("GET", _) when PromotedGame.At(context.Request.Path.Value!) is { } game => game.Page,
        ("GET", [_, PasswordReset.Path]) => reset.Show(context.Request.Query),
        ("POST", [_, PasswordReset.Path]) => reset.Set(context.Request.Query, await context.Request.ReadFormAsync()),
        (_, [_, var name, .., var page]) when standIns.TryGetValue(name, out var standIn) => await standIn.AnswerAsync(context.Request, page),
        ("GET", _) when Page.At(context.Request.Path.Value!) is { } page => page,
        _ => throw new CallFailed(FunctionError.NotFound, "There is nothing here."),
    };

    /// <summary>A page of another site, open in a browser on this machine, can reach this address, even under a name of its own, but is none of ours.</summary>
    static bool IsForeign(HttpRequest request) =>
        request.Host.Host is not ("127.0.0.1" or "localhost")
        || request.Headers.Origin is { Count: > 0 } origin && origin != $"http://{request.Host}";

    static string? IdToken(HttpContext context) => context.Request.Headers.Authorization.ToString() is var text && text.StartsWith("Bearer ") ? text[7..] : null;

    static async Task<T> ReadAsync<T>(HttpContext context, JsonTypeInfo<T> type) =>
        await JsonSerializer.DeserializeAsync(context.Request.Body, type) ?? throw new JsonException("The body is null.");

    static async Task<object?> AppendAsync(HttpContext context, LineFile file)
    {
        file.Add(await JsonSerializer.DeserializeAsync(context.Request.Body, WireJson.Default.Object));
        return null;
    }

    static async Task SendAsync(HttpContext context, object? answer)
    {
        if (answer is null)
        {
            context.Response.StatusCode = StatusCodes.Status204NoContent;
            return;
        }
        if (answer is IResult result)
        {
            await result.ExecuteAsync(context);
            return;
        }
        var body = answer switch
        {
            byte[] json => json,
            Page page => page.Bytes,
            string text => Encoding.UTF8.GetBytes(text),
            _ => JsonSerializer.SerializeToUtf8Bytes(answer, answer.GetType(), WireJson.Default),
        };
        context.Response.ContentType = answer switch
        {
            string => "text/plain",
            Page => "text/html",
            _ => "application/json",
        };
        context.Response.ContentLength = body.Length;
        await context.Response.Body.WriteAsync(body);
    }
}
