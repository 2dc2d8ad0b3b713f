namespace Pelmora.Server;

/// <summary>A call of a function that ends with an error for the app.</summary>
sealed class CallFailed(FunctionError status, string message) : Exception(message)
{
    public FunctionError Status => status;
}
