using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.LiveBingo;

namespace Orb.Game.Tests.Plays;

/// <summary>The live show, from the lobby to its end.</summary>
public class LiveBingoPlay
{
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;

    [Fact]
    public async Task A_player_claims_a_card_for_the_show_and_follows_it_to_the_end()
    {
        await using var play =
            await Play.Start(adjust: o => o with { Adjust = content => content.Parameters["LIVE_BINGO_PULL_TIME_SEC"] = "1" });
        play.Enter("Anna");
        play.SeeLobby();
        play.Click("LiveBingo");
        play.Click("Get my card");
        play.SeeNoMore("Get my card");
        play.Server.Command("live");
        play.Server.Command("live next");
        play.Server.Command("live win Anna row");
        play.Server.Command("live next 5");
        play.Until(() => Coins >= 6500, "the prize");
        play.Click("OpenChat");
        play.Click("ChatLine");
        play.Type("Ahoy");
        play.Press(Key.Enter);
        play.See("Ahoy");
        play.Click("LiveMenu");
        play.Click("LeaveShow");
        play.Click("Stay");
        play.Click("Close");

        // The show ends, and the next one has a new card.
        play.Server.Command("live next 90");
        play.Until(() => Service<ILiveBingoManager>().LiveBingoResponse is { userData: null }, "the next show");
        play.SeeLobby();
        play.Click("LiveBingo");
        play.See("Get my card");
        Assert.Empty(play.Failures);
    }
}
