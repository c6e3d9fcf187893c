using System.Collections;

namespace Orb.Common.Util;

public static class RoutineUtils
{
    /// <summary>Runs several routines side by side and ends when all of them have ended.</summary>
    public static IEnumerator WaitForAll(params IEnumerator[] routines)
    {
        var ended = 0;
        foreach (var routine in routines) Routines.Run(RoutineWithCallback(routine, () => ended++));
        while (ended < routines.Length) yield return null;
    }

    public static IEnumerator RoutineWithCallback(IEnumerator routine, Action callback)
    {
        yield return routine;
        callback();
    }
}
