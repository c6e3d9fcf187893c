using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Shop;
using Orb.Common.WheelOfFortune;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Free spins, what they lead to, and spins for money.</summary>
public class WheelPlay
{
    internal const string Name = "Annabel";
    const int Best = 0, Respin = 2, Plain = 3, Spins = 5, Doubling = 6;
    const int Doubled = 0, Nothing = 1;

    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / Ledger.Coin;
    static IWheelOfFortuneManager Wheels => Service<IWheelOfFortuneManager>();

    /// <summary>Guests are offered an account before they buy, so this player has one.</summary>
    internal static async Task<Play> Enter()
    {
        var play = await Play.Start();
        play.Enter(Name);
        play.SeeLobby();
        await play.Server.Run(g =>
        {
            g.Accounts.Register(g.Accounts.Find(Name)!, null, Name + "@pier.example", Accounts.HashPassword("secret"));
            return true;
        });
        play.Restart();
        play.SeeLobby();
        return play;
    }

    static void SeeCoins(Play play, long coins) => play.Until(() => Coins == coins, $"{coins} coins instead of {Coins}");

    internal static void Spin(Play play, params int[] stops)
    {
        play.Server.Command("wheel " + string.Join(' ', stops));
        play.Click("Spin");
    }

    [Fact]
    public async Task A_player_spins_for_nothing_and_wins_again_and_again()
    {
        await using var play = await Enter();
        play.Server.Command($"spins {Name} classic 4");
        play.Until(() => Wheels.GetTotalNumberOfSpins() == 5, "five spins");
        var coins = Coins;
        play.Click("Wheel");
        play.See("Spin");
        play.Wait(1.5);
        Save(play, "ready");

        play.Server.Command($"wheel {Plain}");
        play.Click("PressHub");
        play.Wait(2);
        Save(play, "turning");
        play.See("You won");
        play.Wait(1.5);
        Save(play, "won");
        play.Click("Collect");
        SeeCoins(play, coins += 250);

        Spin(play, Respin, Best);
        play.See("Feeling lucky?");
        Save(play, "respin");
        play.Click("Spin again");
        play.See("You won");
        play.Click("Collect");
        SeeCoins(play, coins += 2500);

        foreach (var (stop, win, word) in new[] { (Doubled, 600, "You won"), (Nothing, 0, "Continue") })
        {
            Spin(play, Doubling, stop);
            play.See("Double or nothing");
            play.Click("Spin for double");
            play.See(word);
            play.Wait(1);
            Save(play, "double-" + win);
            play.Click(win > 0 ? "Collect" : "Continue");
            SeeCoins(play, coins += win);
        }

        // The last spin brings one of another wheel, which the shop then shows.
        Spin(play, Spins);
        play.See("Free spin on the silver wheel");
        Save(play, "spins");
        play.Click("Continue");
        play.Click("Thank you");
        SeeCoins(play, coins += 150);
        play.See("Spin shop");
        play.Wait(1.5);
        Save(play, "shop");
        Assert.All(play.Controls(), c => Assert.NotNull(c.GetInParents<WindowSpinShopView>()));
        play.Click("Spin now!");
        Spin(play, Best);
        play.See("You won");
        play.Wait(1);
        Save(play, "silver");
        play.Click("Collect");
        SeeCoins(play, coins += 10_000);

        play.See("Spin shop");
        play.Click("€4.99");
        play.Click("Pay");
        Spin(play, Best);
        play.Click("Collect");
        SeeCoins(play, coins += 50_000);
        play.See("Spin shop");
        play.Click("Close");
        play.SeeNoMore("Spin shop");
        play.Until(() => play.Texts().Any(t => t.StartsWith("03:5")), "the time until the next free spin");
        Save(play, "waiting");
        play.Server.Command($"spin-in {Name} 2");
        play.Until(() => Wheels.GetTotalNumberOfSpins() == 1, "the next free spin");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_guest_gets_an_account_and_then_the_spin_that_he_wanted()
    {
        await using var play = await Play.Start();
        play.Enter(Name);
        play.SeeLobby();
        play.Until(Wheels.IsAnyProductAvailableForBuying, "the store's answer");
        Wheels.ShowWheelDialog(-1, false);
        play.Click("€4.99");
        play.See("One step to the shop");
        Save(play, "guest");
        play.SignUpWithEmail("annabel@pier.example");
        play.Click("Play now");
        play.Click("Pay");
        play.Until(() => Wheels.GetNumberOfSpin(Wheels.GetWheelIdByWheelAssetName("golden")) == 1, "a golden spin");
        play.See("Spin now!");
        Save(play, "guest-wheel");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_spin_is_bought_in_the_shop_and_lost_by_no_broken_line()
    {
        await using var play = await Enter();
        var coins = Coins;
        Service<IShopManagerBase>().ShowShop(ShopTab.Wheel);
        play.See("€9.99");
        Save(play, "shop-page");
        play.Click("€4.99");
        play.Click("Pay");
        play.Server.Command("wheel 0");
        play.Click("Spin");
        play.Wait(2);
        play.Server.Command("drop");
        play.See("The wheel has come to a stop and paid 50,000 coins.");
        SeeCoins(play, coins + 50_000);
        play.SeeLobby();
        Assert.Equal(0, Wheels.GetNumberOfSpin(Wheels.GetWheelIdByWheelAssetName("golden")));
    }

    [Fact]
    public async Task Spins_that_were_paid_when_something_broke_are_never_behind_the_shop_or_untold()
    {
        await using var play = await Enter();
        void Buy(string price)
        {
            Service<IShopManagerBase>().ShowShop(ShopTab.Wheel);
            play.Server.Command("web-trouble /store/purchases silent");
            play.Click(price);
            play.Click("Pay");
            play.Until(() => play.Server.Run(g => g.Db.Value<int>("SELECT count(*) FROM purchases WHERE confirmed = 0")).Result == 1,
                "the payment");
        }

        Buy("€4.99");
        await play.StopServer();
        await play.StartServer();
        Spin(play, Best);
        play.Click("Collect");
        play.See("Spin shop");

        play.Restart();
        play.SeeLobby();
        Buy("€1.99");
        play.Server.Command("web-trouble /store/purchases none");
        play.Restart();
        play.See("A spin of the wheel");
        play.Click("OK");
        play.Until(() => Wheels.GetNumberOfSpin(Wheels.GetWheelIdByWheelAssetName("silver")) == 1, "the spin");
        Assert.Empty(play.Failures);
    }
}
