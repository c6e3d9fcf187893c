using Stateless;

namespace Orb.Framework.Core.StateMachines;

/// <summary>What happens while a state machine is in one of its states.</summary>
public interface IStateBehavior<TState, TTrigger>
{
    void Initialize(StateMachine<TState, TTrigger> stateMachine);
    void OnEntry();
    void OnExit();
}

public abstract class StateBehavior<TState, TTrigger> : IStateBehavior<TState, TTrigger>
{
    protected StateMachine<TState, TTrigger> StateMachine { get; private set; } = null!;

    public void Initialize(StateMachine<TState, TTrigger> stateMachine)
    {
        StateMachine = stateMachine;
        OnInitialize();
    }

    protected virtual void OnInitialize() { }
    public virtual void OnEntry() { }
    public virtual void OnExit() { }

    protected void Fire(TTrigger trigger) => StateMachine.Fire(trigger);
}

/// <summary>Makes the behaviors of one machine, with their services.</summary>
public class StateBehaviorFactory<TState, TTrigger>
{
    [Inject] readonly Container _diContainer = null!;
    StateMachine<TState, TTrigger> _stateMachine = null!;

    public void Initialize(StateMachine<TState, TTrigger> stateMachine) => _stateMachine = stateMachine;

    public TBehavior CreateBehavior<TBehavior>() where TBehavior : IStateBehavior<TState, TTrigger>, new()
    {
        var behavior = new TBehavior();
        _diContainer.Inject(behavior);
        behavior.Initialize(_stateMachine);
        return behavior;
    }
}

public static class StateMachineExtensions
{
    public static StateMachine<TState, TTrigger>.StateConfiguration AssignBehavior<TState, TTrigger>(
        this StateMachine<TState, TTrigger>.StateConfiguration configuration, IStateBehavior<TState, TTrigger> behavior) =>
        configuration.OnEntry(behavior.OnEntry).OnExit(behavior.OnExit);
}
