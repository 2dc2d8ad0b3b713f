namespace Engine.Tests;

/// <summary>Takes down what the log says, for as long as the recorder lives.</summary>
sealed class LogRecorder : IDisposable
{
    public LogRecorder() => Log.Written += Add;

    public List<string> Lines { get; } = [];

    public void Dispose() => Log.Written -= Add;

    void Add(LogLevel level, string line) => Lines.Add(line);
}
