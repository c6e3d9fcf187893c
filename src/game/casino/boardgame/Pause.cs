using System.Collections;

namespace Orb.Bingo.BoardGame;

/// <summary>Routines that can be awaited and called off.</summary>
static class Pause
{
    /// <summary>0 means the next frame.</summary>
    public static Task For(double seconds, CancellationToken token)
    {
        return Run(Steps(), token);

        IEnumerator Steps()
        {
            yield return seconds > 0 ? Wait.Seconds(seconds) : null;
        }
    }

    public static async Task Run(IEnumerator steps, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        var done = new TaskCompletionSource();
        var routine = Routines.Run(Whole());
        await using var calling = token.Register(routine.Stop);
        await done.Task;

        IEnumerator Whole()
        {
            try
            {
                yield return steps;
                done.TrySetResult();
            }
            finally { done.TrySetCanceled(CancellationToken.None); }
        }
    }
}
