using System.Diagnostics;

namespace Orb.Trials;

enum Victim { Client, Server, Both }

/// <summary>A player and a server of her own, of whom somebody is killed at one moment of the course.</summary>
sealed class Evening : IDisposable
{
    const int LongestSilence = 30;
    const string Restoring = "Restoring the connection…";

    readonly string folder = Directory.CreateTempSubdirectory("orb-trial-").FullName;
    readonly Side server, player;

    public Evening(Evening? prepared = null, bool wide = false)
    {
        if (prepared != null) Copy(prepared.folder, folder);
        server = new Side("server", Path.Combine(folder, "server")).Start();
        player = new Side(wide ? "wide-player" : "player", folder).Start();
        if (prepared == null) return;
        Player("return");
        Server("gift-in Anna 9999"); // whose notice would lie in the way
    }

    public Victim Victim { get; init; }
    public int Moment { get; init; }
    public string Notes { get; private set; } = "";

    public string Server(string line) => server.Say(line);

    /// <summary>Has the player do something, and tells what coins she sees then.</summary>
    public long Player(params string[] lines)
    {
        long coins = 0;
        foreach (string line in lines) coins = long.Parse(player.Say(line));
        return coins;
    }

    public string Ask(string line) => player.Say(line);
    public bool Sees(string text) => bool.Parse(Ask("sees " + text));

    /// <summary>Time in which something may come, or come twice. Tells what coins she sees afterwards.</summary>
    public long Rest(int milliseconds = 2000)
    {
        Thread.Sleep(milliseconds);
        return Player("coins 0");
    }

    /// <summary>An account with an address: guests have no hourly gift. All evenings begin with a copy of it.</summary>
    public void SignUp()
    {
        Player("enter Anna", "click Free gifts", "click Sign up with e-mail");
        Player("click Email", "type anna@pier.example", "press Enter", "type secret", "press Enter", "type secret");
        Player("click Terms", "click Play", "click Play now", "gone Free gifts");
        player.Kill();
        server.Kill();
    }

    /// <summary>If it is the moment, somebody is killed and comes back. Nobody waits for long without a word.</summary>
    /// <param name="room">Where she was.</param>
    public void Break(int moment, string? room = null)
    {
        if (moment != Moment) return;
        long before = Player("coins 0");
        if (Victim != Victim.Client) server.Kill();
        if (Victim != Victim.Server) player.Kill();
        var watch = Stopwatch.StartNew();
        if (Victim == Victim.Server)
        {
            Player("see " + Restoring);
            Note("told after", watch);
        }
        if (Victim != Victim.Client) server.Start();
        watch.Restart();
        if (Victim == Victim.Server) Player("gone " + Restoring);
        else player.Start();
        Player("return");
        Note("back after", watch);
        if (room != null) Player("room " + room);
        long after = Player("coins 0");
        if (after < before) throw new TrialException($"{before} coins became {after}.");
    }

    void Note(string what, Stopwatch watch)
    {
        double seconds = watch.Elapsed.TotalSeconds;
        Notes += $"{what} {seconds:0.0} s, ";
        if (seconds > LongestSilence) throw new TrialException($"{what} {seconds:0} s");
    }

    /// <summary>What she has gained in the end.</summary>
    public void Expect(long gained, long least, long most)
    {
        if (gained < least || gained > most) throw new TrialException($"{gained} coins gained, not {least} to {most}.");
        Notes += $"{gained} coins gained";
    }

    public static void Expect(string what, string found, string wanted)
    {
        if (found != wanted) throw new TrialException($"{found} {what}, not {wanted}.");
    }

    static void Copy(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
        Directory.Delete(folder, true);
    }
}
