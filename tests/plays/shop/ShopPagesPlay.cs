using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.IAP;
using Orb.Bingo.Shop;
using Orb.Bingo.Vouchers;

namespace Orb.Game.Tests.Plays;

/// <summary>What a registered player buys on the pages of the full-screen shop.</summary>
public class ShopPagesPlay
{
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;

    [Fact]
    public async Task Whatever_is_paid_arrives()
    {
        await using var play = await Play.Start();
        play.Enter("Anna");
        await play.Register("Anna");
        var before = Coins;

        Service<IShopManagerBase>().ShowShop(ShopTab.Coins);
        Picture("coins");
        Buy("€4.99");
        play.Until(() => Coins == before + 6600, "the coins");
        play.See($"{before + 6600:N0}");

        play.Click("Cards");
        Picture("cards");
        Buy("€1.99");
        play.Until(() => Service<IVouchersManager>().TotalVouchersCount == 30, "the cards");
        play.See("x30");

        play.Click("Boosters");
        Picture("boosters");
        PressWhileOffersArrive("€14.99");
        Pay("€14.99");
        play.See("Active");
        Picture("booster");

        play.Click("Membership");
        Picture("membership");
        Buy("€9.99");
        play.Until(() => Service<ICurrentUserMembershipManager>().CurrentUserMembership.HasFlag(Flags.Vip), "the membership");
        Picture("member");
        Assert.Empty(play.Failures);

        void Buy(string price)
        {
            play.Click(price);
            Pay(price);
        }

        void PressWhileOffersArrive(string price)
        {
            var (store, arrived) = (Service<IIAPManagerMobile>(), false);
            play.World.Input.Move(play.See(price).WorldBounds.Center);
            play.World.Input.Down();
            play.Wait(.05);
            store.ProductsUpdated += _ => arrived = true;
            store.UpdateInGameProducts();
            play.Until(() => arrived, "the offers");
            play.Wait(.05);
            play.World.Input.Up();
        }

        void Pay(string price)
        {
            play.Click("Pay");
            play.Wait(2);
            Picture("paid " + price);
            play.Click("OK");
        }

        void Picture(string name) => Save(play, name, 1);
    }
}

static class Registration
{
    /// <summary>Guests can buy nothing.</summary>
    public static async Task Register(this Play play, string name)
    {
        await play.Server.Run(game =>
        {
            game.Accounts.Register(game.Accounts.Find(name)!, null, name + "@pier.example", Server.Accounts.HashPassword("secret"));
            return true;
        });
        play.Restart();
        play.SeeLobby();
    }
}
