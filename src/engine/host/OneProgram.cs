using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Orb.Engine;

/// <summary>One data folder serves one program. A second start asks the first one for its window and ends.</summary>
public sealed class OneProgram : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    readonly FileStream held;
    readonly CancellationTokenSource end = new();

    OneProgram(FileStream held) => this.held = held;

    /// <summary>Called on another thread when somebody starts the program again.</summary>
    public Action? Called { get; set; }

    /// <summary>Otherwise the lock can't be had either, and nobody holds it.</summary>
    static bool CanWrite(string folder)
    {
        try
        {
            File.Create(Path.Combine(folder, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>Null when the folder's program runs already and has come forward.</summary>
    public static OneProgram? Take(string folder)
    {
        Directory.CreateDirectory(folder);
        DataFolder.AllowWriting(Path.Combine(folder, "lock"));
        for (var until = DateTime.UtcNow + patience; ; Thread.Sleep(50))
        {
            try
            {
                var held = new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
                var one = new OneProgram(held);
                _ = one.Listen(Name(folder));
                return one;
            }
            catch (IOException) when (CanWrite(folder)) { }
            if (Call(Name(folder))) return null;
            if (DateTime.UtcNow > until) throw new TimeoutException($"The program runs already in {folder}, but doesn't answer.");
        }
    }

    static bool Call(string name)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.InOut,
                PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous);
            pipe.Connect(200);
            // One that hangs takes the call, but never answers.
            using var late = new CancellationTokenSource(patience);
            return pipe.ReadAsync(new byte[1], late.Token).AsTask().GetAwaiter().GetResult() == 1;
        }
        catch (Exception e) when (e is IOException or TimeoutException or UnauthorizedAccessException or OperationCanceledException)
        {
            return false;
        }
    }

    async Task Listen(string name)
    {
        while (!end.IsCancellationRequested)
            try
            {
                await using var pipe = new NamedPipeServerStream(name, PipeDirection.InOut, NamedPipeServerStream.MaxAllowedServerInstances,
                    PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(end.Token).ConfigureAwait(false);
                // A call can still slip in while the program leaves.
                if (end.IsCancellationRequested) return;
                pipe.WriteByte(1);
                Called?.Invoke();
            }
            catch (IOException) { }
            catch (OperationCanceledException) { }
    }

    static string Name(string folder)
    {
        var path = Path.GetFullPath(folder);
        // The same folder, however it is spelt.
        if (OperatingSystem.IsWindows()) path = path.ToUpperInvariant();
        return "orb-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(path)))[..16];
    }

    /// <summary>The window closes: nobody is to be called any more, but the folder stays taken until the end.</summary>
    public void Leave() => end.Cancel();

    public void Dispose()
    {
        Leave();
        held.Dispose();
    }
}
