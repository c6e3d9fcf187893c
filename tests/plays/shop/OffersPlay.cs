using Orb.Bingo.Campaigns;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Interstitials;
using Orb.Bingo.Room;
using Orb.Bingo.Shop;
using Orb.Common.Client.content;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>What the operator offers, as a player meets it.</summary>
public class OffersPlay
{
    const string PlayedRounds = "statistic 2 10", Campaign = "Let's go!", Offer = "Buy now", Advert = "Space for an advert";

    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / Ledger.Coin;

    /// <summary>Somebody who has played a little starts the game again.</summary>
    static async Task<Play> Enter(string name, Action<Play>? before = null)
    {
        var play = await Play.Start(adjust: o => o with { Adjust = content => content.Parameters["ENABLE_PERSONALIZE_DIALOG"] = "false" });
        play.Enter(name);
        play.See("Join");
        play.Server.Command(PlayedRounds);
        before?.Invoke(play);
        play.Restart();
        return play;
    }

    static void Leave(Play play, string what)
    {
        play.Click("Close");
        play.SeeNoMore(what);
    }

    [Fact]
    public async Task A_campaign_and_an_offer_come_once_a_day()
    {
        await using var play = await Enter("Marlene");
        List<string> seen = [];
        for (var i = 0; i < 2; i++)
        {
            play.Until(() => play.Sees(Campaign) || play.Sees(Offer), "an offer or a campaign");
            seen.Add(play.Sees(Campaign) ? Campaign : Offer);
            Leave(play, seen[^1]);
        }
        Assert.Equal([Offer, Campaign], seen.Order());

        play.Restart();
        play.Until(() => play.Find("Banners")?.Children.Count(b => b.Active) == 2, "the banners");
        play.Wait(3);
        Assert.False(play.Sees(Campaign) || play.Sees(Offer));
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_header_tells_of_a_sale_that_already_runs()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content => content.Parameters["ENABLE_PERSONAL_PROMOTION_GAME_LOADED_REFETCH"] = "false",
        });
        play.Enter("Marlene");
        play.See("Join");
        play.Server.Command(PlayedRounds);
        play.Restart();
        play.See(Campaign);
        Leave(play, Campaign);
        play.See("Sale");
    }

    [Fact]
    public async Task Banners_cover_nothing_however_much_there_is_at_the_foot_of_the_lobby()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content => (content.Levels.BoardGame, content.Levels.Regatta) = (1, 1),
        });
        play.Enter("Marlene");
        play.See("Join");
        play.Server.Command(PlayedRounds);
        play.Restart();
        play.Server.Command("stream show");
        // An offer may lie over the lobby meanwhile.
        play.Until(() => play.Find("LiveStream") != null && play.Find("BoardGame") != null && play.Find("GlobalEvent") != null
            && play.Find("Banner") != null, "all that there is");
        play.Wait(.5);
        Assert.True(play.Find("Dock")!.Children.Where(c => c.Active).Max(c => c.WorldBounds.Right)
            < play.Find("Banners")!.Children.Where(c => c.Active).Min(c => c.WorldBounds.Left));
        Save(play, "banners");
    }

    [Fact]
    public async Task An_offer_is_bought_though_its_picture_never_comes()
    {
        await using var play = await Enter("Marlene", p => p.Server.Command("web-trouble /campaigns/{name}.webp silent"));
        play.See("€4.99");
        var before = Coins;
        play.Server.Command("web-trouble /store/purchases before"); // the payment takes a while
        play.Click(Offer);
        play.Click("Pay");
        play.Wait(1);
        play.Server.Command("web-trouble /store/purchases none");
        play.See("Congratulations!");
        play.Click("OK");
        play.Until(() => Coins == before + 15_000, "the coins");
        play.SeeNoMore(Offer);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_watched_advert_pays_and_then_there_is_a_pause()
    {
        await using var play = await Play.Start();
        play.Pace = 1; // the server looks at its clock
        play.Enter("Marlene");
        play.See("Join");
        var before = Coins;
        play.Click("Free coins");
        play.See(Advert);
        Leave(play, Advert); // too early
        play.Click("Free coins");
        play.Click("Collect");
        play.Click("Great!");
        play.Until(() => Coins == before + 50, "the coins");
        play.SeeNoMore("Free coins");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task An_advert_before_a_room_keeps_nobody_out()
    {
        await using var play = await Play.Start();
        File.WriteAllText(Path.Combine(DataFolder.Location, "remote-config.json"), """
            {"interstitial_config":{"hooks":[{"placementID":"JOIN","room_stake":25,"triggers":[{"eventType":"join_room","offset":1,"step":1}]}]}}
            """);
        play.Restart();
        play.Enter("Marlene");
        play.See("Join");
        Service<Orb.Bingo.Game.GameUserConfig>().FirstRoundFinishedAlready.Value = true;
        var room = Service<IBingoRoomManager>().DataValues.First(r => r.Name!.StartsWith("Sandcastle"));
        play.Server.Command($"param ENABLE_INTERSTITIAL_AD_PORTS_ON_JOIN {room.Port}");
        play.Until(() => Service<InterstitialsConfig>().InterstitialsEnabledPortsOnJoin.Count == 1, "the setting");
        for (var advert = 0; advert < 2; advert++)
        {
            Service<IBingoRoomsFilterManager>().JoinRoom(room, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
            if (advert == 1) play.Click("Continue");
            play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the room");
            Assert.False(play.Sees(Advert));
            play.Click("Leave");
            play.See("Join");
        }
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task An_offer_that_was_declined_waits_in_the_shop()
    {
        await using var play = await Enter("Marlene", p => p.Server.Run(g =>
        {
            // Guests are offered an account first.
            g.Accounts.Register(g.Accounts.Find("Marlene")!, null, "marlene@example.org", Accounts.HashPassword("secret"));
            return true;
        }).Wait());
        for (var i = 0; i < 2; i++)
        {
            play.Until(() => play.Sees(Campaign) || play.Sees(Offer), "an offer or a campaign");
            Leave(play, play.Sees(Campaign) ? Campaign : Offer);
        }
        Service<IShopManagerBase>().ShowShop(ShopTab.Deals);
        play.See("60 bingo cards");
        play.Wait(2);
        var before = Coins;
        play.Click(play.All("Take").First());
        play.Click("Pay");
        play.See("Congratulations!");
        play.Click("OK");
        play.Until(() => Coins == before + 15_000, "the coins");
        play.SeeNoMore("15,000 coins");
        Assert.True(play.Sees("60 bingo cards"));
        play.Click("Coins");
        play.Wait(2);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_campaign_waits_for_the_results_of_the_round()
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = c => c.Shorten(sale: 60, ball: 100, result: 30) });
        play.Enter("Marlene");
        play.See("Join");
        var game = Service<IGameManager>();
        play.SitDown("Sandcastle");
        play.Click("Buy2");
        play.Until(() => game.BoughtCardsCount.Value == 2, "two cards");
        play.Server.Command("next");
        play.Until(() => game.Playing, "the balls");

        play.Server.Command(PlayedRounds);
        Service<ICampaignsManager>().UpdateCampaigns(forced: true);
        play.Until(() => Service<ICampaignsManager>().IsSaleActive(SaleFeatureType.Coins), "the campaigns");
        play.Server.Command("hold off");
        play.Until(() =>
        {
            Assert.False(play.Sees(Campaign));
            return !game.Playing;
        }, "the end of the round", patience: 60);
        play.See(Campaign);
        Assert.Empty(play.Failures);
    }
}
