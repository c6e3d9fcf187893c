namespace Orb.Common.Client.gui.scripts;

/// <summary>
/// Gives a number of the animator a random value from 0 to below the count whenever a state begins, for instance to choose what follows.
/// </summary>
public class AnimatorRandomizeParamOnEnter
{
    public string paramName = "";
    public int count;

    public AnimatorRandomizeParamOnEnter(Animator.Pose state)
        => state.OnEnter(a => a.Set(paramName, Random.Shared.Next(Math.Max(1, count))));
}

/// <summary>Tells one listener each when a state of an animator's layer begins and ends.</summary>
public class OnStateChange
{
    Action<Animator, StateInfo>? onStateEnter, onStateExit;

    public OnStateChange(Animator.Pose state, int layer = 0)
    {
        state.OnEnter(a => onStateEnter?.Invoke(a, a.StateOf(layer)));
        state.OnLeave(a => onStateExit?.Invoke(a, a.StateOf(layer)));
    }

    /// <summary>Takes the place of the previous listener.</summary>
    public void SetEnterEvent(Action<Animator, StateInfo>? listener) => onStateEnter = listener;
    public void SetExitEvent(Action<Animator, StateInfo>? listener) => onStateExit = listener;
}
