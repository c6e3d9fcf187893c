using System.Collections.Concurrent;
using System.Diagnostics;

namespace Orb.Trials;

sealed class TrialException(string message) : Exception(message);

/// <summary>One of the two programs, in a process that can be killed. It answers each line with one.</summary>
sealed class Side(string role, string folder) : IDisposable
{
    const string Done = "= ", Failed = "! ";
    Process process = null!;

    public Side Start()
    {
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["--" + role, folder])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        })!;
        Hear();
        return this;
    }

    public string Say(string line)
    {
        process.StandardInput.WriteLine(line);
        return Hear();
    }

    string Hear()
    {
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(Done)) return line[Done.Length..];
            if (line.StartsWith(Failed)) throw new TrialException($"{role}: {line[Failed.Length..]}");
        }
        throw new TrialException($"The {role} has ended by itself.");
    }

    /// <summary>As <c>kill -9</c> does.</summary>
    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        process.Dispose();
    }

    /// <summary>The other end: obeys line by line until there are no more.</summary>
    /// <param name="rest">What it does until there is a line.</param>
    public static void Obey(Func<string, string> command, Action<Func<bool>>? rest = null)
    {
        var lines = new BlockingCollection<string>();
        _ = Task.Run(() =>
        {
            while (Console.ReadLine() is { } line) lines.Add(line);
            lines.CompleteAdding();
        });
        Console.WriteLine(Done);
        while (true)
        {
            rest?.Invoke(() => lines.Count > 0 || lines.IsCompleted);
            if (!lines.TryTake(out string? line, Timeout.Infinite)) return;
            try { Console.WriteLine(Done + command(line).ReplaceLineEndings("; ")); }
            catch (Exception e) { Console.WriteLine(Failed + $"{line}: {e.Message}".ReplaceLineEndings("; ")); }
        }
    }
}
