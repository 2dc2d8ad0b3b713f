using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Pelmora.Server;

/// <summary>What the app hears of a failure.</summary>
static class Failure
{
    public static FunctionFailure Of(Exception e) => e switch
    {
        CallFailed expected => new(expected.Status, expected.Message),
        AccountFailed expected => new(FunctionError.FailedPrecondition, expected.Message),
        BadHttpRequestException { StatusCode: StatusCodes.Status413PayloadTooLarge } => new(FunctionError.OutOfRange, "The body is too large."),
        BadHttpRequestException or JsonException => new(FunctionError.InvalidArgument, "The body isn't what is expected here."),
        _ => new(FunctionError.Internal, "Something went wrong here."),
    };

    public static int HttpStatus(FunctionError error) => error switch
    {
        FunctionError.Unauthenticated => StatusCodes.Status401Unauthorized,
        FunctionError.PermissionDenied => StatusCodes.Status403Forbidden,
        FunctionError.NotFound => StatusCodes.Status404NotFound,
        FunctionError.OutOfRange => StatusCodes.Status413PayloadTooLarge,
        FunctionError.Internal => StatusCodes.Status500InternalServerError,
        _ => StatusCodes.Status400BadRequest,
    };
}
