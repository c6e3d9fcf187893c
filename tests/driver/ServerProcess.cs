using System.Diagnostics;
using Orb.Server;

namespace Orb.Driver;

/// <summary>A server that runs alone and can end without a word.</summary>
public sealed class ServerProcess(string folder, params string[] options) : IDisposable
{
    readonly string address = OperatingSystem.IsMacOS() ? "127.0.0.1" : $"127.{Random.Shared.Next(1, 255)}.{Random.Shared.Next(256)}.1";
    Process? process;

    public ServerAddresses Addresses { get; private set; } = null!;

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
