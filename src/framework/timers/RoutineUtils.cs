using System.Collections;

namespace Orb.Common.Util;

public static class RoutineUtils
{
    /// <summary>Runs several routines side by side and ends when all of them have ended, those that failed included.</summary>
    public static IEnumerator WaitForAll(params IEnumerator[] routines)
    {
        var running = routines.Select(Routines.Run).ToArray();
        foreach (var routine in running) yield return routine;
    }

    public static IEnumerator RoutineWithCallback(IEnumerator routine, Action callback)
    {
        yield return routine;
        callback();
    }
}
