using Orb.Bingo.BoardGame;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.WheelOfFortune;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Throws on both boards, over every kind of field, to the prize and on to the next board.</summary>
public class BoardGamePlay
{
    static IBoardGameManager Board => Service<IBoardGameManager>();

    static Task<Play> Start()
        => Play.Start(adjust: o => o with { Adjust = content => content.Levels.BoardGame = content.Levels.Regatta = 1 });

    /// <summary>All that the throw brings has been shown when the button can be pressed again.</summary>
    static void Throw(Play play, int a, int b, int to, long power)
    {
        play.Server.Command($"dice {a} {b}");
        play.Click("Throw the dice");
        play.Until(() => Board.CurrentPosition.CurrentValue == to && Board.DicePowerBalance.CurrentValue == power
                && Board.CanThrow == power >= 100,
            $"field {to} with power {power}, not {Board.CurrentPosition.CurrentValue} with {Board.DicePowerBalance.CurrentValue}");
    }

    /// <summary>To the last field, whatever the dice bring.</summary>
    static void Finish(Play play)
    {
        play.Server.Command("power Marlene 5000");
        while (!play.Sees("You made it!"))
        {
            play.Until(() => play.Sees("You made it!") || Board.CanThrow, "the end of a throw");
            if (!Board.CanThrow) break;
            play.Server.Command("dice 6 6");
            play.Click("Throw the dice");
        }
        play.See("You made it!");
    }

    static Task<long> Coins(Play play)
        => play.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins) / 10_000);

    [Fact]
    public async Task The_large_board_leads_over_all_fields_to_its_prize()
    {
        await using var play = await Start();
        play.Enter("Marlene");
        play.Click("BoardGame");
        play.See("The board game");
        play.Wait(3);
        Save(play, "help");
        play.Click("Continue");
        play.SeeNoMore("The board game");
        play.Wait(1);
        Save(play, "board");
        Throw(play, 1, 2, to: 3, power: 200);
        Throw(play, 2, 2, to: 9, power: 100);
        Save(play, "moved");

        var before = await Coins(play);
        Finish(play);
        play.Wait(2);
        Save(play, "won");
        Assert.Equal(before + 25_000, await Coins(play));
        play.Click("Continue");
        play.See("Keep going!");
        play.Wait(1);
        Save(play, "next");
        play.Click("Continue");
        play.Until(
            () => Board.CurrentMap.CurrentValue?.id == 2 && Board.CurrentPosition.CurrentValue == 0 && Board.CanThrow,
            "the second board");
        play.Wait(1);
        Save(play, "second");

        // Closed in the middle of a throw, the board costs nothing.
        play.Server.Command("dice 1 5");
        var power = Board.DicePowerBalance.CurrentValue;
        play.Click("Throw the dice");
        play.Until(() => Board.DicePowerBalance.CurrentValue < power, "the dice");
        play.Press(Key.Escape);
        play.Until(() => Board.CurrentPosition.CurrentValue == 6, "the field on which the server has him");
        Assert.Equal(power - 100 + 60, Board.DicePowerBalance.CurrentValue);

        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_round_brings_a_throw_that_is_played_beside_the_cards()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Levels.BoardGame = 1;
                content.Bots.People.Clear();
                content.Shorten(sale: 60, ball: 100, result: 14);
            },
        });
        play.Enter("Marlene");
        play.SitDown("Sandcastle");
        play.Click("dice");
        play.See("Throw the dice");
        play.Wait(1);
        Save(play, "panel");
        play.Server.Command("power Marlene 100");
        Throw(play, 1, 1, to: 2, power: 250);
        Throw(play, 2, 3, to: 9, power: 150);
        Save(play, "panel-moved");
        Finish(play);
        play.Wait(1);
        Save(play, "panel-won");
        play.Click("Continue");
        play.See("Keep going!");
        play.Wait(1);
        Save(play, "panel-next");
        play.Click("Continue");
        play.Until(() => Board.CurrentMap.CurrentValue?.id == 2 && Board.CanThrow, "the second board");
        play.Wait(1);
        Save(play, "panel-second");

        // With the board out of sight, the round tells of the throw that its cards have brought.
        play.Click("chat");
        play.Until(() => !Board.CanThrow || !play.Sees("Throw the dice"), "the chat");
        play.Server.Command("power Marlene -9000");
        play.Server.Command("power Marlene 98");
        play.Click("Buy2");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 2, "two cards");
        play.Server.Command("hold off");
        play.Server.Command("next");
        play.Until(() => Service<IGameManager>().Playing, "the balls");
        play.Until(() => Board.DicePowerBalance.CurrentValue == 100, "the power of the cards", patience: 90);
        play.See("A throw for you!", patience: 60);
        play.Wait(1);
        Save(play, "throw-for-you");
        play.Click("To the board");
        play.Click("Continue");
        Throw(play, 1, 2, to: 3, power: 0);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Whatever_interrupts_a_throw_the_player_stands_where_the_server_says()
    {
        await using var play = await Start();
        play.Enter("Marlene");
        play.SitDown("Sandcastle");
        // With the board in sight, no notice tells of its power.
        play.Click("dice");
        play.See("Throw the dice");
        play.Server.Command("power Marlene 1000");

        // To the large board, while the dice beside the cards still spin.
        Begin(1, 1);
        play.Click("Full screen");
        play.Click("Continue");
        See(2, 1150);
        Throw(play, 1, 1, to: 4, power: 1050);
        play.Press(Key.Escape);
        play.Until(() => !play.Sees("Awning") && Board.CanThrow, "the panel");
        play.Wait(1);
        Throw(play, 1, 1, to: 6, power: 950);

        // The connection is lost, then the whole server.
        Begin(1, 1);
        play.Server.Command("drop");
        See(8, 850);
        Begin(2, 4);
        await play.StopServer();
        play.Wait(2);
        await play.StartServer();
        play.Until(() => Env.GetClient()?.StateId == Protocol.STATE_FREE || Board.CanThrow, "the game again",
            patience: 90);
        See(14, 810);

        play.Server.Command("board-end");
        See(0, 250);
        Assert.Empty(play.Failures);

        void Begin(int a, int b)
        {
            play.SeeConnection();
            if (!play.Sees("Throw the dice")) play.Click("dice");
            play.Server.Command($"dice {a} {b}");
            var before = Power();
            play.Click("Throw the dice");
            play.Until(() => Power() != before, "the throw");
        }

        // What the server has, whatever the client knows of it.
        string Power() => play.Server.Command("power Marlene 0");

        void See(int field, long power) => play.Until(
            () => Board.CurrentPosition.CurrentValue == field && Board.DicePowerBalance.CurrentValue == power,
            $"field {field} with power {power}, not {Board.CurrentPosition.CurrentValue} with {Board.DicePowerBalance.CurrentValue}");
    }

    [Fact]
    public async Task After_the_last_board_the_event_is_over()
    {
        await using var play = await Start();
        play.Enter("Marlene");
        play.SeeLobby();
        // The next event's last board has spins of a wheel.
        play.Server.Command("board-end");
        play.Click("BoardGame");
        play.Click("Continue");
        for (var board = 1; board <= 3; board++)
        {
            if (board == 3) Save(play, "spins");
            Finish(play);
            play.Wait(1);
            if (board == 3) Save(play, "spins-won");
            play.Click("Continue");
            if (board == 3) break;
            play.See("Keep going!");
            play.Click("Continue");
            play.Until(() => Board.CurrentMap.CurrentValue?.id == board + 1 && Board.CanThrow, "the next board");
        }
        play.See("All boards done!");
        play.Wait(1);
        Save(play, "end");
        play.Click("Hooray!");
        play.SeeLobby();
        Assert.False(Board.CanThrow);
        var wheels = Service<IWheelOfFortuneManager>();
        play.Until(() => wheels.GetNumberOfSpin(wheels.GetWheelIdByWheelAssetName("golden")) == 3, "golden spins");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_board_makes_way_for_the_event_and_for_the_next_player()
    {
        await using var play = await Start();
        play.Enter("Marlene");
        play.Click("BoardGame");
        play.Click("Continue");
        play.SeeNoMore("The board game");

        // As from a notice: the board lies over all buttons.
        Service<ContentPane>().ShowScreenEvent(isRankDialog: false);
        play.See("Page 1 / 3");
        play.SeeNoMore("Throw the dice");
        play.Wait(1);
        Save(play, "event");
        Service<IBoardGameManager>().OpenBoardGame(force: false);
        play.See("Throw the dice");
        play.Wait(1);
        play.Press(Key.Escape);
        play.SeeLobby();
        Assert.False(play.Sees("Page 1 / 3"));

        play.Click("BoardGame");
        play.Server.Command("dice 1 1");
        play.Click("Throw the dice");
        play.Server.Command("elsewhere");
        play.Click("Leave");
        play.ChooseName("Bob");
        play.Until(() => Service<ICurrentUserManager>().Name == "Bob" && Board.Enabled, "Bob's board");
        play.SeeLobby();
        play.Click("BoardGame");
        play.Click("Continue");
        Throw(play, 1, 1, to: 2, power: 150);
        Assert.Empty(play.Failures);
    }
}
