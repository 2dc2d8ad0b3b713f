namespace Pelmora.Engine;

/// <summary>How much a line of the log matters.</summary>
public enum LogLevel
{
    /// <summary>A line that tells what happens.</summary>
    Info,
    /// <summary>A line about something that may be wrong.</summary>
    Warning,
    /// <summary>A line about something that went wrong.</summary>
    Error,
}

/// <summary>The console of the application; can be written to from any thread.</summary>
public static class Log
{
    static readonly bool isPlain = Environment.GetEnvironmentVariable("NO_COLOR") is { Length: > 0 };
    static readonly Lock console = new();
    static bool on = true;

    static Log() => App.OnReset(() => (on, Written, Caught) = (true, null, null));

    /// <summary>Whether lines are written to the console.</summary>
    public static bool On
    {
        get => StaysOn ?? on;
        set => on = value;
    }

    /// <summary>Whether the console stays on, or off, for the whole process; none leaves it to the application.</summary>
    public static bool? StaysOn { get; set; }

    /// <summary>Raised for each line, also while the console is off; on the thread that writes.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Raised for each error that ended something, such as a component's callback; on the thread that writes.</summary>
    public static event Action<Exception>? Caught;

    /// <summary>Writes what happens.</summary>
    public static void Info(string text) => Write(LogLevel.Info, text);

    /// <summary>Writes what may be wrong; <paramref name="about"/> names the object or component it is about.</summary>
    public static void Warning(string text, object? about = null) => Write(LogLevel.Warning, text, about);

    /// <summary>Writes what went wrong.</summary>
    public static void Error(string text, object? about = null) => Write(LogLevel.Error, text, about);

    /// <summary>
    /// Writes an error that ended something but not the application. What is cancelled only because the application ends is left
    /// out.
    /// </summary>
    public static void Exception(Exception error, object? about = null)
    {
        if (error is OperationCanceledException && !App.Running) return;
        Write(LogLevel.Error, error.ToString(), about);
        try { Caught?.Invoke(error); }
        catch (Exception second) { if (On) Console.Error.WriteLine(second); }
    }

    /// <summary>Writes a line of any level.</summary>
    public static void Write(LogLevel level, string text, object? about = null)
    {
        // The writer may be dealing with a failure already; one of a listener must not reach it.
        try { Written?.Invoke(level, text); }
        catch (Exception error) { if (On) Console.Error.WriteLine(error); }
        if (!On) return;
        try { Print(level, text, about); }
        catch (IOException) { } // The terminal was closed; the application ends in order all the same.
    }

    static void Print(LogLevel level, string text, object? about)
    {
        lock (console)
        {
            if (level == LogLevel.Info)
            {
                Console.Out.WriteLine(text);
                return;
            }
            // Colours reach terminals only: the system leaves them out of files and pipes.
            if (!isPlain) Console.ForegroundColor = level == LogLevel.Warning ? ConsoleColor.Yellow : ConsoleColor.Red;
            Console.Error.WriteLine(about is null ? $"{level}: {text}" : $"{level} ({about}): {text}");
            if (!isPlain) Console.ResetColor();
        }
    }
}
