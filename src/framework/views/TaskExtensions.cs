namespace Orb.Framework.Core.Threading;

public static class TaskExtensions
{
    /// <summary>Ends as the task does, or with a time-out error; the task itself runs on.</summary>
    public static Task TimeoutAfter(this Task task, TimeSpan timeout) => task.WaitAsync(timeout);
    public static Task<T> TimeoutAfter<T>(this Task<T> task, TimeSpan timeout) => task.WaitAsync(timeout);
}
