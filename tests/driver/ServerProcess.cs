using System.Diagnostics;
using Orb.Server;

namespace Orb.Driver;

/// <summary>A server that runs alone and can end without a word.</summary>
public sealed class ServerProcess(string folder, params string[] options) : IDisposable
{
    readonly string address = OperatingSystem.IsMacOS() ? "127.0.0.1" : $"127.{Random.Shared.Next(1, 255)}.{Random.Shared.Next(256)}.1";
    Process? process;

    public ServerAddresses Addresses { get; private set; } = null!;

    /// <summary>A copy of the server's content in which one thing is different, for the option "--content".</summary>
    public static string ContentWith(string file, string former, string wanted)
    {
        string from = new ServerOptions().ContentFolder, to = Directory.CreateTempSubdirectory("orb-content-").FullName;
        foreach (var original in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, original));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(original, copy);
        }
        var changed = Path.Combine(to, file);
        File.WriteAllText(changed, File.ReadAllText(changed).Replace(former, wanted));
        return to;
    }

    public ServerAddresses Start()
    {
        process = Process.Start(new ProcessStartInfo("dotnet",
            [
                typeof(LocalServer).Assembly.Location, "--data", folder, "--address", address, "--free-ports", "--tls", "false", .. options
            ])
        { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        while (process.StandardOutput.ReadLine() is { } line)
            if (line.StartsWith("Clients play here"))
                break;
        return Addresses = ServerAddresses.FindRunning(folder) ?? throw new IOException("The server doesn't start.");
    }

    /// <summary>What its console can do. An empty line is answered by one, which ends the answer before.</summary>
    public string Command(string line)
    {
        process!.StandardInput.WriteLine(line + "\n");
        var answer = new List<string>();
        while (process.StandardOutput.ReadLine() is { Length: > 0 } next) answer.Add(next);
        return string.Join('\n', answer);
    }

    public void Kill()
    {
        process!.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        if (process is { HasExited: false }) Kill();
        process?.Dispose();
    }
}
