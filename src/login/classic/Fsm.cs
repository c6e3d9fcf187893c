using System.Collections.Concurrent;

namespace Orb.Framework.Login.FSM;

/// <summary>
/// Brings what commands do onto the main thread. The host binds one and ticks it once in each frame.
/// </summary>
public class Dispatcher : ITickable
{
    readonly ConcurrentQueue<Action> actions = new();

    public void Add(Action action) => actions.Enqueue(action);

    /// <summary>Also runs what is added meanwhile.</summary>
    public void Tick()
    {
        while (actions.TryDequeue(out var action)) action();
    }
}

public class Responder<T>(Action<T> result, Action<T>? fault = null)
{
    public Action<T> Result => result;
    public Action<T>? Fault => fault;
}

/// <summary>Tells how a command ended.</summary>
public class AsyncToken<T>(T command)
{
    readonly List<Responder<T>> responders = [];
    bool firing;

    public T Command => command;

    public void AddResponder(Responder<T> responder)
    {
        if (firing) OrbLog.LogWarning(LoginLogType.StateMachine, "Add responder on fire response");
        else responders.Add(responder);
    }

    public void RemoveResponder(Responder<T> responder)
    {
        if (firing) OrbLog.LogWarning(LoginLogType.StateMachine, "Remove responder on fire response");
        else responders.Remove(responder);
    }

    public void FireResponse() => Fire(r => r.Result);
    public void FireFault() => Fire(r => r.Fault);

    /// <summary>A callback that fails keeps no other from being called.</summary>
    void Fire(Func<Responder<T>, Action<T>?> choose)
    {
        firing = true;
        foreach (var responder in responders)
            try { choose(responder)?.Invoke(command); }
            catch (Exception e) { OrbLog.LogException(e); }
        firing = false;
    }
}

/// <summary>Shows a command's token to those who know the command by another type.</summary>
public class AsyncTokenAdapter<TSource, TDestination> : AsyncToken<TDestination?>
    where TSource : StateCommand where TDestination : class
{
    public AsyncTokenAdapter(TSource source) : base(source as TDestination)
        => source.AsyncToken.AddResponder(new(_ => FireResponse(), _ => FireFault()));
}

/// <summary>One piece of work. It starts and ends on the main thread; <see cref="OnRun"/> is on another one, where it may wait.</summary>
public abstract class Command : IInitializable, IDisposable
{
    [Inject] protected readonly Dispatcher Dispatcher = null!;
    bool released, running = true, started;

    protected Command() => OrbLog.Log(LoginLogType.StateMachine, "Created command " + GetType().Name);

    public bool FinishedWithSuccess { get; private set; }
    public bool IsRunning => running && started;
    public bool IsFinishing => !running;

    public virtual void Initialize()
    {
        if (!running) return;
        started = true;
        Dispatcher.Add(() => Guard(OnStart));
    }

    public void Run() => Dispatcher.Add(() =>
    {
        OrbLog.Log(LoginLogType.StateMachine, "Executing command " + GetType().Name);
        Task.Run(() => Guard(OnRun));
    });

    /// <summary>What can't start or go on has failed: nobody waits for it forever.</summary>
    void Guard(Action step)
    {
        try { step(); }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            FinishCommand(false);
        }
    }

    /// <summary>From any thread. Only the first one counts.</summary>
    public void FinishCommand(bool success) => Dispatcher.Add(() =>
    {
        if (!running) return;
        running = false;
        FinishedWithSuccess = success;
        OrbLog.Log(LoginLogType.StateMachine, "Finishing command {0} status: {1}", GetType().Name, success);
        OnFinishCommand(success);
        Dispose();
    });

    public void Terminate(bool success)
    {
        if (running) FinishCommand(success);
    }

    public virtual void Dispose()
    {
        running = false;
        if (started && !released)
            try { OnReleaseResources(); }
            catch (Exception e) { OrbLog.LogException(e); }
        released = true;
    }

    protected virtual void OnStart() { }
    protected virtual void OnRun() { }
    protected virtual void OnFinishCommand(bool success) { }
    protected virtual void OnReleaseResources() { }
}

public abstract class Command<T> : Command where T : class
{
    protected Command() => AsyncToken = new((this as T)!);

    public AsyncToken<T> AsyncToken { get; }

    protected override void OnFinishCommand(bool success)
    {
        if (success) AsyncToken.FireResponse();
        else AsyncToken.FireFault();
    }
}

public abstract class StateCommand : Command<StateCommand>
{
    public IStateMachine StateMachine { get; internal set; } = null!;

    /// <summary>Runs another command. One that can't even begin ends this one, or it would wait forever.</summary>
    protected void Execute<T>(object? input, Action<T> done, Action<T> failed) where T : StateCommand, new()
    {
        if (StateMachine.Execute<T>(input) is { } command) command.AsyncToken.AddResponder(new(_ => done(command), _ => failed(command)));
        else FinishCommand(false);
    }
}

public abstract class StateCommandWithInput<TInput> : StateCommand
{
    public TInput Input { get; private set; } = default!;

    public void SetInput(TInput input) => Input = input;
    protected sealed override void OnStart() => OnStart(Input);
    protected virtual void OnStart(TInput input) { }
}

public abstract class StateTransition
{
    public abstract void Transition(StateCommand previous);
}

public class StateTransition<T>(Action<T> success, Action<T>? failure = null) : StateTransition where T : StateCommand
{
    public override void Transition(StateCommand previous) => (previous.FinishedWithSuccess ? success : failure)?.Invoke((T)previous);
}

public interface IStateMachineContainer
{
    /// <summary>The current state has ended.</summary>
    void Next(StateCommand previous);
}

public interface IStateMachine
{
    event ChangedEventDelegate? Changed;
    StateCommand? State { get; }

    /// <summary>Enters a state in place of the current one, which then leads nowhere any more.</summary>
    T ApplyState<T>(object? input = null) where T : StateCommand, new();

    /// <summary>Null when it can't begin.</summary>
    T? Execute<T>(object? input = null) where T : StateCommand, new();
}

public delegate void ChangedEventDelegate(StateMachine machine);

/// <summary>Holds one state, which is a command that may run others.</summary>
public class StateMachine(IStateMachineContainer _owner, Container _container) : IStateMachine
{
    readonly List<StateCommand> commands = [];

    public event ChangedEventDelegate? Changed;
    public StateCommand? State { get; private set; }

    public T ApplyState<T>(object? input = null) where T : StateCommand, new()
    {
        var before = State;
        State = null;
        before?.Terminate(false);
        StopCommands();
        var state = new T();
        State = state;
        state.AsyncToken.AddResponder(new(OnFinished, OnFinished));
        Changed?.Invoke(this);
        Begin(state, input);
        return state;
    }

    public T? Execute<T>(object? input = null) where T : StateCommand, new()
    {
        try
        {
            var command = new T();
            commands.Add(command);
            command.AsyncToken.AddResponder(new(c => commands.Remove(c), c => commands.Remove(c)));
            Begin(command, input);
            return command;
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            return null;
        }
    }

    void Begin<T>(T command, object? input) where T : StateCommand
    {
        command.StateMachine = this;
        // A command without this kind of input begins without any.
        if (input != null) command.GetType().GetMethod("SetInput", [input.GetType()])?.Invoke(command, [input]);
        _container.Inject(command);
        command.Initialize();
        command.Run();
    }

    void OnFinished(StateCommand state)
    {
        if (state != State) return;
        State = null;
        StopCommands();
        _owner.Next(state);
    }

    void StopCommands()
    {
        foreach (var command in commands) command.Terminate(false);
        if (commands.Count > 0) OrbLog.LogWarning(LoginLogType.StateMachine, "State machine does not finished all commands");
    }
}
