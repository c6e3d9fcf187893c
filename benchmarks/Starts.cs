using System.Diagnostics;
using System.Globalization;
using Orb.Bingo.Loading;
using Orb.Driver;
using Orb.Engine;
using Orb.Game;
using Orb.Server;

namespace Orb.Benchmarks;

/// <summary>
/// A new player's way into the game, each time in a process of its own: nothing is warm yet. What counts is how long the
/// player waits; he himself is as quick as a machine. The local server starts in the same process.
/// </summary>
static class Starts
{
    /// <summary>How many are made; the middle one counts.</summary>
    public static int Count { get; set; } = 3;

    static readonly Lazy<(double Login, double Lobby)[]> starts = new(() => [.. Enumerable.Range(0, Count).Select(_ => Start())]);

    public static double Login() => Middle(s => s.Login);
    public static double Lobby() => Middle(s => s.Lobby);

    static double Middle(Func<(double Login, double Lobby), double> pick) => starts.Value.Select(pick).Order().ElementAt(Count / 2);

    static (double, double) Start()
    {
        using var process = Again("start");
        var times = process.StandardOutput.ReadToEnd().Split('\n').Where(l => l.StartsWith("Waited ", StringComparison.Ordinal))
            .Select(l => double.Parse(l["Waited ".Length..], CultureInfo.InvariantCulture)).ToArray();
        return (times[0], times[1]);
    }

    /// <summary>This program in a new process, with other words.</summary>
    public static Process Again(params string[] words)
    {
        var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [.. Host, .. words])
        { RedirectStandardOutput = true, RedirectStandardError = true })!;
        process.ErrorDataReceived += (_, _) => { };
        process.BeginErrorReadLine();
        return process;
    }

    /// <summary>The program may run by itself, or as a library that the runtime is given.</summary>
    static string[] Host => Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(Starts).Assembly.Location] : [];

    /// <summary>What the new process does.</summary>
    public static async Task<int> Run()
    {
        var begin = Process.GetCurrentProcess().StartTime;
        var folder = Directory.CreateTempSubdirectory("orb-start-").FullName;
        var serving = Task.Run(()
            => LocalServer.StartAsync(new ServerOptions
            { DataFolder = Path.Combine(folder, "server"), FreePorts = true, Tutorials = false }));
        ShowPier();
        await using (var server = await serving)
        await using (var play = await Play.Start(server, folder))
        {
            play.See("Accept");
            Tell();
            play.Click("Accept");
            play.Click("Play as a guest");
            play.See("Choose a name");
            play.Type("Annabel");
            play.Press(Key.Enter);
            play.Click("menu"); // the lobby can be used
            Tell();
        }
        Directory.Delete(folder, true);
        return 0;

        // The program shows its first picture while the server is starting, and so does this.
        void ShowPier()
        {
            _ = Game.Kit.Pictures.Prepare();
            _ = GameApp.Prepare();
            using var world = new World();
            LoadingWindowView.BuildCurtain().SetParent(world.Root);
            world.Step(0);
        }

        void Tell() => Console.WriteLine(
            string.Create(CultureInfo.InvariantCulture, $"Waited {(DateTime.Now - begin).TotalMilliseconds:0}"));
    }
}
