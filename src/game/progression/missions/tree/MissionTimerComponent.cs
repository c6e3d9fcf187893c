using System.Collections;
using Orb.Common.Client;

namespace Orb.Common.Missions;

/// <summary>
/// Counts down what is left of a tree of missions, once a second, always from what the server has said last.
/// </summary>
public class MissionTimerComponent
{
    const float TickInterval = 1;

    readonly IMissionsListener _missionsListener;
    readonly Action<int> _timeChangeAction;
    readonly Action _timeEndAction;
    Routine? timerRoutine;

    public MissionTimerComponent(IMissionsListener missionsListener, Action<int> timeChangeAction, Action timeEndAction)
    {
        (_missionsListener, _timeChangeAction, _timeEndAction) = (missionsListener, timeChangeAction, timeEndAction);
        Start();
    }

    int Left => _missionsListener.CurrentMission?.GetRemainingTime() ?? 0;

    /// <summary>Tells what is left, and goes on telling.</summary>
    public void Start()
    {
        _timeChangeAction(Left);
        if (timerRoutine == null && Left > 0) timerRoutine = Env.StartCoroutine(Tick());
    }

    IEnumerator Tick()
    {
        while (Left > 0)
        {
            yield return Wait.Seconds(TickInterval);
            _timeChangeAction(Left);
        }
        timerRoutine = null;
        _timeEndAction();
    }

    public void StopTime()
    {
        timerRoutine?.Stop();
        timerRoutine = null;
    }
}
