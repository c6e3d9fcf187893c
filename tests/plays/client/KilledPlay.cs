using Orb.Bingo.BoardGame;
using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.WheelOfFortune;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Client or server ends without a word while luck decides. Nothing is lost, and nothing comes twice.</summary>
public sealed class KilledPlay : IDisposable
{
    const string Name = "Annabel", Room = "Sandcastle";
    const int Plain = 3, Win = 250;

    readonly string folder = Directory.CreateTempSubdirectory("orb-killed-").FullName;
    readonly ServerProcess server;

    // New players have the board game, too.
    public KilledPlay() => server = new(Path.Combine(folder, "data"), "--quiet", "--content",
        ServerProcess.ContentWith("levels.json", "\"boardGame\": 4", "\"boardGame\": 1"));

    public void Dispose() => server.Dispose();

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
        BringServerBack(play);
    }

    void BringServerBack(Play play)
    {
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_RELOADING, "the loss");
        server.Start();
        server.Command("hold " + Room); // no ball comes before he is back
        play.Wait(9); // the client's pause between two attempts
        play.Until(() => Env.GetClient().StateId is not (Protocol.STATE_RELOADING or Protocol.STATE_LOADING), "the way back", 60);
    }

    void KillClient(Play play)
    {
        server.Command("drop"); // so that it can't say good-bye
        Open(play);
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
        var left = 6;
        bool Answered() => Wheels.GetTotalNumberOfSpins() < left;
        foreach (var (kill, moment) in new (Action<Play>, Func<bool>)[]
            { (KillServer, () => true), (KillServer, Answered), (KillClient, Answered), (KillServer, () => play.Sees("You won")) })
        {
            if (!play.Sees("Spin")) play.Click("Wheel");
            SeeReady(play, "Spin");
            server.Command($"wheel {Plain}");
            left = Wheels.GetTotalNumberOfSpins();
            play.Click("Spin");
            play.Until(moment, "the moment");
            var (before, told) = (Wheels, false);
            before.SpinsUpdated += () => told = true;
            kill(play);
            play.Until(() => (told || before != Wheels) && Total() == 6, $"six spins or what they bring, not {Total()}");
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
        var (power, field) = (500L, 0);
        foreach (var (kill, moment) in new (Action<Play>, Func<bool>)[]
            {
                (KillServer, () => true), (KillClient, () => Board.DicePowerBalance.CurrentValue < power),
                (KillServer, () => Board.CurrentPosition.CurrentValue > field),
            })
        {
            if (!play.Sees("Throw the dice")) play.Click("BoardGame");
            SeeReady(play, "Throw the dice");
            server.Command("dice 1 1");
            (power, field) = (Board.DicePowerBalance.CurrentValue, Board.CurrentPosition.CurrentValue);
            play.Click("Throw the dice");
            play.Until(moment, "the moment");
            kill(play);
            play.Until(() => Total() == 500, $"a throw's power for two fields each, not {Total()}");
            play.Wait(2);
            Assert.Equal(500, Total());
        }
        Assert.InRange(Board.CurrentPosition.CurrentValue, 4, 6);
        Assert.Empty(play.Failures);

        static long Total() => Board.DicePowerBalance.CurrentValue + Board.CurrentPosition.CurrentValue * 50;
    }

    [Fact]
    public async Task What_hides_on_a_card_is_found_once()
    {
        await using var play = await Enter();
        server.Command("hide 1");
        var rooms = Service<IBingoRoomManager>();
        play.Until(() => server.Command("next " + Room).Contains("Buying"), "a sale");
        server.Command("hold " + Room);
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == Room), hideGlassPane: true);
        play.Click("Buy1");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 1, "a card");
        var numbers = Card.Cells.Where(c => c is { CollectionItemId: >= 0 }).Select(c => c!.number).ToList();
        Assert.Equal(4, numbers.Count);
        server.Command("next " + Room);
        play.Until(() => Service<IGameManager>().Playing, "the balls");
        foreach (var number in numbers)
        {
            play.Until(() => Service<ICardsPanelManager>().GetBoughtCards().Count == 1, "the card");
            server.Command($"balls {Room} {number}");
            server.Command("next " + Room);
            play.Until(() => Service<IBallsManager>().IsBallShown(number), "its ball");
            play.Click(Cell(number).Views[ViewType.Regular].Node);
            if (number == numbers[^2]) play.Until(() => Cell(number).Daubed, "the daub");
            else if (number != numbers[^1]) continue;
            KillServer(play);
        }
        // The last daub may have died with the server.
        play.Until(() => Found == 1 || Service<ICardsPanelManager>().GetBoughtCards().Count == 1, "the card again");
        if (Found == 0) play.Click(Cell(numbers[^1]).Views[ViewType.Regular].Node);
        play.Until(() => Found == 1, "the find");
        KillClient(play);
        play.Until(() => Found == 1, "the find again");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_collections_reward_is_paid_even_if_nobody_heard_the_claim()
    {
        await using var play = await Enter();
        server.Command("finds 3");
        var coins = Coins;
        play.Click("collection");
        play.Click("100");
        play.See("Flea Market");
        // The server goes while the finger is down: once the client has noticed, nothing can be pressed.
        play.World.Input.Move(play.All("25").Last().WorldBounds.Center);
        play.World.Input.Down();
        play.Wait(.1);
        server.Kill();
        play.World.Input.Up();
        play.Wait(.1);
        BringServerBack(play);
        play.Until(() => Coins == coins + 5000, "the coins");
        Assert.Empty(play.Failures);
    }

    static ICard Card => Service<ICardsPanelManager>().GetBoughtCards().Single();
    static CardCell Cell(int number) => Card.Cells.First(c => c?.number == number)!;
    static int Found => Service<ICollectionsManager>().GetItems().Values.Count(i => i.Collected);
}
