using System.Runtime.CompilerServices;

namespace Orb.Framework.WindowSystem;

public enum CommandState { None = 0, Running = 1, Completed = 2 }

public interface IWindowCommand
{
    Action<IWindowCommand>? OnFinished { get; set; }
    CommandState State { get; }
    void Execute();
}

/// <summary>Something that takes several frames. Whatever goes wrong in it, it finishes, so that the next one has its turn.</summary>
public abstract class WindowCommand(IWindowManagerManipulation windowManager) : IWindowCommand
{
    protected IWindowManagerManipulation WindowManager => windowManager;
    public Action<IWindowCommand>? OnFinished { get; set; }
    public CommandState State { get; private set; }

    protected int Hash => RuntimeHelpers.GetHashCode(this);

    public void Execute()
    {
        OrbLog.Log(LogType.Windows, "Executing command: {0} with Hash: {1}", GetType().Name, Hash);
        State = CommandState.Running;
        try { Run(); }
        catch (Exception e)
        {
            World.Report(e, this);
            Finish();
        }
    }

    protected abstract void Run();

    protected void Finish()
    {
        if (State == CommandState.Completed) return;
        var info = GetAdditionalLog();
        if (info == "") OrbLog.Log(LogType.Windows, "Finished command: {0}, Hash: {1}", GetType().Name, Hash);
        else OrbLog.Log(LogType.Windows, "Finished command: {0}, Hash: {1}. Additional info {2}", GetType().Name, Hash, info);
        State = CommandState.Completed;
        OnFinished?.Invoke(this);
    }

    protected virtual string GetAdditionalLog() => "";
}

/// <summary>Opens a window and ends when it is shown, or gone again.</summary>
public class OpenWindowCommand(IWindowManagerManipulation windowManager, IWindowOpenInfo? info) : WindowCommand(windowManager)
{
    protected override void Run()
    {
        // Meanwhile it may have been closed, or have lost its place.
        if (info == null || info.Controller.State is WindowState.Close or WindowState.SilentClose)
        {
            Finish();
            return;
        }
        info.WindowManipulation.Settled += OnSettled;
        info.Controller.OnOpenEvent += OnOpen;
        if (WindowManager.TryOpenWindow(info)) return;
        info.WindowManipulation.Settled -= OnSettled;
        info.Controller.OnOpenEvent -= OnOpen;
        Finish();
    }

    void OnOpen(IWindowController controller)
    {
        controller.OnOpenEvent -= OnOpen;
        WindowManager.OnOpenWindow(controller);
    }

    void OnSettled()
    {
        info!.WindowManipulation.Settled -= OnSettled;
        OrbLog.Log(LogType.Windows, "Show end: {0}", info.Controller);
        Finish();
    }

    protected override string GetAdditionalLog() => $"Opened Controller: {info?.Controller} with Data {info?.Data}";
}

/// <summary>Closes a window, or only hides it, and ends when it has left the screen.</summary>
public class CloseWindowCommand(IWindowManagerManipulation windowManager, IWindowOpenInfo? info, bool onlyMinimize)
    : WindowCommand(windowManager)
{
    protected override void Run()
    {
        if (info == null || info.Controller.State == WindowState.SilentClose)
        {
            Finish();
            return;
        }
        if (info.Controller.State == WindowState.Close)
        {
            End();
            return;
        }
        info.WindowManipulation.Settled += OnSettled;
        if (onlyMinimize) info.WindowManipulation.Minimize();
        else WindowManager.CloseWindow(info);
    }

    void OnSettled()
    {
        info!.WindowManipulation.Settled -= OnSettled;
        End();
    }

    void End()
    {
        if (onlyMinimize) WindowManager.OnMinimizeWindow(info!.Controller);
        else WindowManager.OnCloseWindow(info!.Controller);
        Finish();
    }

    protected override string GetAdditionalLog() => $"Closed Controller: {info?.Controller} with Data {info?.Data}";
}

/// <summary>All that one request means, at once or one after the other.</summary>
public class BulkCommand(IWindowManagerManipulation windowManager, IEnumerable<IWindowCommand> commands, bool parallelRunning)
    : WindowCommand(windowManager)
{
    readonly Queue<IWindowCommand> _commandsQueue = new(commands);
    int _commandsCount;

    protected override void Run()
    {
        _commandsCount = _commandsQueue.Count;
        OrbLog.Log(LogType.Windows, "Executing bulk command {0} with subcommand(s) count {1}:\n{2}", Hash, _commandsCount,
            string.Join('\n', _commandsQueue.Select(c => $"{c.GetType().Name} :: {RuntimeHelpers.GetHashCode(c)}")));
        if (_commandsCount == 0) Finish();
        else if (parallelRunning)
            while (_commandsQueue.Count > 0)
                StartNext();
        else StartNext();
    }

    void StartNext()
    {
        var command = _commandsQueue.Dequeue();
        command.OnFinished += OnSubcommandFinished;
        command.Execute();
    }

    void OnSubcommandFinished(IWindowCommand command)
    {
        command.OnFinished -= OnSubcommandFinished;
        _commandsCount--;
        OrbLog.Log(LogType.Windows, "Bulk command {0} has subcommand(s) count: {1}.", Hash, _commandsCount);
        if (_commandsCount == 0) Finish();
        else if (!parallelRunning) StartNext();
    }
}

/// <summary>For features that move a window themselves.</summary>
public interface ICommandFactory
{
    IWindowCommand GetOpenWindowCommand(IWindowOpenInfo? info);

    /// <param name="onlyHide">It comes back later.</param>
    IWindowCommand GetCloseWindowCommand(IWindowOpenInfo? info, bool onlyHide = false);
}

public class CommandFactory(IWindowManagerManipulation windowManager) : ICommandFactory
{
    public IWindowCommand GetOpenWindowCommand(IWindowOpenInfo? info) => new OpenWindowCommand(windowManager, info);
    public IWindowCommand GetCloseWindowCommand(IWindowOpenInfo? info, bool onlyHide = false)
        => new CloseWindowCommand(windowManager, info, onlyHide);
}

/// <summary>The requests in their order. The next one begins when no window moves any more.</summary>
public class WindowCommandsManager(IReadOnlyDictionary<IWindowData, IWindowOpenInfo> windows, IWindowManagerManipulation windowManager)
{
    readonly CommandFactory _factory = new(windowManager);
    readonly Queue<IWindowCommand> _commands = new();
    IWindowCommand? _executingCommand;
    int _due;

    public void Add(IEnumerable<WindowOutputOperation> operations, bool parallelRunning = false)
        => Add(new BulkCommand(windowManager, operations.Select(CommandFor), parallelRunning));

    IWindowCommand CommandFor(WindowOutputOperation operation)
    {
        var info = windows.GetValueOrDefault(operation.WindowData);
        return operation.OperationType == WindowOutputOperationType.Open
            ? _factory.GetOpenWindowCommand(info)
            : _factory.GetCloseWindowCommand(info, onlyHide: operation.OperationType == WindowOutputOperationType.Minimize);
    }

    public void Add(IWindowCommand command)
    {
        _commands.Enqueue(command);
        OrbLog.Log(LogType.Windows, "Add command {0}. Now manager has {1} commands", command.GetType().Name, _commands.Count);
    }

    /// <param name="executeImmediately">Begins the next one beside the one that runs.</param>
    public void Run(bool executeImmediately = false)
    {
        if (executeImmediately || _executingCommand == null && _due == 0) StartNext();
    }

    /// <summary>
    /// What one command starts may end another. The next one begins only when all of the first has begun, or windows would move in the
    /// wrong order.
    /// </summary>
    void StartNext()
    {
        if (_due++ > 0) return;
        for (; _due > 0; _due--)
        {
            if (!_commands.TryDequeue(out var command)) continue;
            _executingCommand = command;
            command.OnFinished += OnFinished;
            command.Execute();
        }
    }

    void OnFinished(IWindowCommand command)
    {
        command.OnFinished -= OnFinished;
        _executingCommand = null;
        StartNext();
    }
}
