using Orb.Bingo.Game;

namespace Orb.Game.Tests.Plays;

/// <summary>The question that comes once.</summary>
public class RatingPlay
{
    static void Save(Play play, string name) => Services.Save(play, name, .6);

    [Fact]
    public async Task A_player_with_all_his_cards_is_asked_what_he_thinks_of_the_game()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Shorten(sale: 60, ball: 100, result: 14);
                content.Parameters["APP_LAUNCH_COUNT_NEEDED_TO_RATE_APP"] = "2";
            },
        });
        play.Enter("Anna");
        play.SeeLobby();
        // Newcomers are left alone.
        play.Until(() => Settings().ContainsKey("USER_CFG_APP_LAUNCH_COUNT"), "the first visit to be counted");
        play.Restart();
        play.SeeLobby();

        var round = Service<IGameManager>();
        play.SitDown("Sandcastle");
        while (round.CardsLeftToBuy > 0)
        {
            var before = round.BoughtCardsCount.Value;
            Node? most = null;
            play.Until(() => (most = play.Controls().LastOrDefault(IsOffer)) != null, "cards to buy");
            play.Click(most!);
            play.Until(() => round.BoughtCardsCount.Value > before, "more cards");
        }
        play.See("A question");
        Save(play, "rating");
        play.Click("Yes");
        play.See("Thank you! That makes the whole pier happy.");
        Save(play, "rating-thanks");
        play.Click("OK");
        play.SeeNoMore("Thank you! That makes the whole pier happy.");

        play.Until(() => Settings().ContainsKey("USER_CFG_DONT_SHOW_RATING_POPUP"), "the server to keep it");
        Assert.Empty(play.Failures);

        static bool IsOffer(Node node) => node.Name is ['B', 'u', 'y', >= '1' and <= '9', ..];
        Dictionary<string, string> Settings() => play.Server.Run(g => g.Accounts.Settings(g.Accounts.Find("Anna")!)).Result;
    }
}
