using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.SuperBingo;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Several rooms play for one jackpot.</summary>
public class SuperBingoPlay
{
    static IBingoRoomManager Rooms => Service<IBingoRoomManager>();
    static IGameManager Round => Service<IGameManager>();

    [Fact]
    public async Task A_player_waits_for_other_rooms_wins_the_jackpot_and_is_called_to_the_next_one()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                // Only her own room draws balls, one by one.
                content.Shorten(sale: 60, ball: 100_000, result: 3);
                (content.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"], content.Parameters["AUTO_SCRATCH_MIN_LEVEL"]) = ("1", "1");
            },
        });
        play.Enter("Anna");
        play.SeeLobby();
        Rooms.JoinRoom(Rooms.DataValues.First(r => r.Name == "Hammock Bay"), hideGlassPane: true);
        play.SeeSeat();
        play.Until(() => Round.BingoCardPrice.Value > 0 && play.Sees("Room"), "the room");

        play.Server.Command("superbingo");
        play.See("Super bingo is about to start!");
        play.See("10/10");
        play.See("10,000");
        play.Click("Explanation");
        play.See("When the pot reaches 10,000, the next round is a super bingo round.");
        play.Click("Close");
        play.Server.Command("next");
        play.Click("Buy2");
        play.Until(() => Round.BoughtCardsCount.Value == 2, "two cards");
        play.Server.Command("next");
        play.Until(() => Round.Playing, "the balls");
        Assert.True(Service<ISuperBingoManager>().IsSuperBingoRound);
        play.Until(() => play.Server.Run(game => game.Feature<ChatServer>().IsHere("Anna")).Result, "the chat");
        play.Server.Command("win Anna bingo");
        play.Until(() => !play.Server.Command("next").Contains("Playing"), "the end of the round");
        play.Server.Command("hold"); // the next sale would put her new level off
        play.Until(() => Service<ICurrentUserCoinsManager>().GetCoins() > 150_000_000, "the jackpot");
        play.Until(() => play.Texts().Any(t => t.Contains("Anna in Hammock Bay: 10,000 coins")), "the news of it");
        play.Click("Continue"); // her new level

        play.Server.Command("superbingo 100");
        play.Server.Command("next Carousel");
        play.See("Super bingo: 25,000 coins");
        play.Click("Join the game");
        play.Until(() => Rooms.GetCurrentRoom().JoinPrice == 1_000_000, "the other room");
        play.See("Buy2");
        Assert.Empty(play.Failures);
    }
}
