using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Daubers;
using Orb.Bingo.GameItems;
using Orb.Bingo.GameItemsShop;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>The shop of daubers, card skins and frames.</summary>
public class ItemShopPlay
{
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;

    [Fact]
    public async Task What_the_player_buys_is_his_and_in_use()
    {
        await using var play = await Play.Start();
        play.Enter("Anna");
        play.SeeLobby();
        var before = Coins;

        play.Click("dauber");
        Buy("Sunrise", "250");
        play.Until(() => Service<IDaubersManager>().ActiveDauber?.Id == 13, "the dauber in use");
        play.Click("Card skins");
        Buy("Race day", "500");
        play.Until(() => Service<ICardSkinsManager>().ActiveCardSkin?.Id == 207, "the skin in use");
        play.Click("Avatar frames");
        Buy("Awning", "250");
        play.Until(() => Service<IAvatarFrameManager>().ActiveAvatarFrame?.Id == 103, "the frame in use");
        Assert.Equal(before - 1000, Coins);

        // Who becomes a member while he looks at a member's dauber can buy it at once.
        Service<IGameItemsShopManager>().ShowShopDauber(19);
        play.See("Previous");
        Assert.False(play.Sees("Buy with coins"));
        play.Server.Command("member Anna 1");
        play.See("Buy with coins");

        play.Restart();
        play.SeeLobby();
        Assert.Equal((13, 207, 103, before - 1000),
            (Service<IDaubersManager>().ActiveDauber!.Id, Service<ICardSkinsManager>().ActiveCardSkin!.Id,
                Service<IAvatarFrameManager>().ActiveAvatarFrame!.Id, Coins));
        Assert.Empty(play.Failures);

        void Buy(string item, string price)
        {
            play.Click(item);
            play.Click(price);
            play.Click("Buy");
            play.Wait(1.5);
            play.Click("Continue");
            play.SeeNoMore("Congratulations!");
        }
    }

    [Fact]
    public async Task Whatever_breaks_on_the_way_the_player_pays_once_and_has_what_he_paid_for()
    {
        await using var play = await Play.Start();
        play.Enter("Anna");
        play.SeeLobby();
        var (before, shop) = (Coins, Service<IGameItemsShopManager>());

        // The line is cut while the answer is on its way.
        shop.ShowShopDauber(27);
        play.Click("900");
        play.Server.Command("lag 20000");
        play.Click("Buy");
        play.Until(() => play.Server.Run(game => game.Feature<Items>().Owns(game.Players.Values.Single().Account, 27)).Result, "the order");
        play.Server.Command("drop");
        play.Server.Command("lag 0");
        play.Until(() => Service<IGameItemsManager>().IsItemOwned(27), "the dauber");
        play.SeeLobby();
        Assert.Equal(before - 900, Coins);

        // Paid in the store, and the program ends before anything has arrived.
        const string store = "web-trouble /store/purchases";
        play.SeeNoMore(nameof(WindowDetailedView));
        shop.ShowShopAvatarFrame(123);
        play.Click("€2.99");
        play.Server.Command(store + " after");
        play.Click("Pay");
        play.Until(() => play.Server.Run(game => game.Db.Value<int>("SELECT count(*) FROM purchases")).Result == 1, "the payment");
        play.Server.Command(store + " none");
        play.Restart();
        play.SeeLobby();
        play.Until(() => Service<IGameItemsManager>().IsItemOwned(123), "the frame");
        play.Click("Continue");

        // Too expensive: a guest is asked for an account before he can buy coins, and has nothing yet.
        play.Server.Command($"coins Anna {-Coins + 10}");
        play.Until(() => Coins == 10, "a nearly empty purse");
        Service<IGameItemsShopManager>().ShowShopDauber(23);
        play.Click("400");
        play.See("One step to the shop");
        Assert.False(Service<IGameItemsManager>().IsItemOwned(23));
        Assert.Empty(play.Failures);
    }
}
