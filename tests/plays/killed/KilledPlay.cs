using Orb.Bingo.BoardGame;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Common.Client;
using Orb.Common.WheelOfFortune;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Client or server ends without a word while luck decides. Nothing is lost, and nothing comes twice.</summary>
public sealed class KilledPlay : IDisposable
{
    const string Name = "Annabel";
    const int Plain = 3, Win = 250;

    readonly string folder = Directory.CreateTempSubdirectory("orb-killed-").FullName;
    readonly ServerProcess server;

    public KilledPlay() => server = new(Path.Combine(folder, "data"), "--quiet", "--content", ContentWithBoards());
    public void Dispose() => server.Dispose();

    /// <summary>New players have the board game, too.</summary>
    string ContentWithBoards()
    {
        string from = Path.Combine(AppContext.BaseDirectory, "server-content"), to = Path.Combine(folder, "content");
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        var levels = Path.Combine(to, "levels.json");
        File.WriteAllText(levels, File.ReadAllText(levels).Replace("\"boardGame\": 4", "\"boardGame\": 1"));
        return to;
    }

    static IWheelOfFortuneManager Wheels => Service<IWheelOfFortuneManager>();
    static IBoardGameManager Board => Service<IBoardGameManager>();
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / Ledger.Coin;

    async Task<Play> Enter()
    {
        var play = await Play.Start();
        server.Start();
        Open(play);
        play.Enter(Name);
        play.SeeLobby();
        return play;
    }

    /// <summary>Starts the client on the server that runs alone.</summary>
    void Open(Play play) => play.Restart(o =>
    {
        ServerTrust.Local = server.Addresses.ReadCertificate();
        return o with { RoomList = Task.FromResult(server.Addresses.RoomList) };
    });

    void KillServer(Play play)
    {
        server.Kill();
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_RELOADING, "the loss");
        server.Start();
        play.Wait(9); // the client's pause between two attempts
        play.SeeLobby();
    }

    void KillClient(Play play)
    {
        server.Command("drop"); // so that it can't say good-bye
        Open(play);
        play.SeeLobby();
    }

    static void SeeReady(Play play, string button) => play.Until(
        () => play.All(button).Any(n => n.GetInParents<Button>() is { Interactable: true }), $"\"{button}\" to be ready");

    [Fact]
    public async Task Each_spin_pays_once()
    {
        await using var play = await Enter();
        server.Command($"spins {Name} classic 5");
        play.Until(() => Wheels.GetTotalNumberOfSpins() == 6, "six spins");
        var coins = Coins;
        // As it is asked for, while it turns, and when the player has seen it.
        foreach (var (kill, moment) in new (Action<Play>, double)[] { (KillServer, 0), (KillServer, .5), (KillClient, 3), (KillServer, 8) })
        {
            if (!play.Sees("Spin")) play.Click("Wheel");
            SeeReady(play, "Spin");
            server.Command($"wheel {Plain}");
            play.Click("Spin");
            play.Wait(moment);
            kill(play);
            play.Until(() => Total() == 6, $"six spins or what they bring, not {Total()}");
            play.Wait(2);
            Assert.Equal(6, Total());
        }
        Assert.InRange(Wheels.GetTotalNumberOfSpins(), 2, 3);
        Assert.Empty(play.Failures);

        long Total() => Wheels.GetTotalNumberOfSpins() + (Coins - coins) / Win;
    }

    [Fact]
    public async Task Each_throw_leads_on_once()
    {
        await using var play = await Enter();
        server.Command($"power {Name} 250");
        play.Until(() => Board.DicePowerBalance.CurrentValue == 500, "power");
        play.Click("BoardGame");
        play.Click("Continue");
        foreach (var (kill, moment) in new (Action<Play>, double)[] { (KillServer, 0), (KillClient, .5), (KillServer, 2) })
        {
            if (!play.Sees("Throw the dice")) play.Click("BoardGame");
            SeeReady(play, "Throw the dice");
            server.Command("dice 1 1");
            play.Click("Throw the dice");
            play.Wait(moment);
            kill(play);
            play.Until(() => Total() == 500, $"a throw's power for two fields each, not {Total()}");
            play.Wait(2);
            Assert.Equal(500, Total());
        }
        Assert.InRange(Board.CurrentPosition.CurrentValue, 4, 6);
        Assert.Empty(play.Failures);

        static long Total() => Board.DicePowerBalance.CurrentValue + Board.CurrentPosition.CurrentValue * 50;
    }
}
