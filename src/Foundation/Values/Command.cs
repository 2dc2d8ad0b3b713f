namespace RizizeZUZ;

/// <summary>Something to be done later, by somebody else.</summary>
public interface ICommand
{
    /// <summary>Does what the command is for, each time anew.</summary>
    void Execute();
}

/// <summary>A command that holds something to be released.</summary>
public interface IDisposableCommand : ICommand, IDisposable;

/// <summary>An action as a command.</summary>
public sealed class Command(Action onExecute) : ICommand
{
    readonly Action onExecute = onExecute ?? throw new ArgumentNullException(nameof(onExecute));

    public void Execute() => onExecute();
}
