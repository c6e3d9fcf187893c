using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Membership.Expiration;
using Orb.Bingo.IAP;
using Orb.Bingo.Shop;
using Orb.Bingo.Vouchers;
using Orb.Framework.Localization.Params.Storage;
using Orb.Framework.WindowSystem;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Whoever pays gets it, once.</summary>
public class CoinsShopPlay
{
    const string Pack = "coins_2k", Payments = "/payments", Purchases = "/store/purchases";
    const int PackCoins = 2200;

    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / Ledger.Coin;

    /// <summary>With the shop as a window; the pages that fill the screen have plays of their own.</summary>
    static Task<Play> Start(int timeOut = 60) => Play.Start(adjust: o => o with
    {
        Adjust = content
            => (content.Parameters["ENABLE_FULL_SCREEN_SHOP"], content.Parameters["SHOP_DEALS_ENABLE"],
                content.Parameters["PAYMENT_TIMEOUT"]) = ("false", "true", timeOut.ToString()),
    });

    /// <summary>Guests are offered an account first, so this player has one.</summary>
    static async Task<Play> Enter(string name, int timeOut = 60)
    {
        var play = await Start(timeOut);
        play.Enter(name);
        play.SeeLobby();
        await Register(play, name);
        return play;
    }

    static async Task Register(Play play, string name)
    {
        await play.Server.Run(g =>
        {
            g.Accounts.Register(g.Accounts.Find(name)!, null, name + "@example.org", Accounts.HashPassword("secret"));
            return true;
        });
        play.Restart();
        play.SeeLobby();
    }

    static void SeePrices(Play play) => play.Until(() => Service<IIAPManagerMobile>().GetLocalPrice(Pack) != "", "prices");

    [Fact]
    public async Task Everything_on_the_shelves_can_be_bought()
    {
        await using var play = await Enter("Annabel");
        SeePrices(play);
        var before = Coins;
        Service<IShopManagerBase>().ShowShop("openShop");
        foreach (var (tab, price) in new[] { ("Coins", "€4.99"), ("Cards", "€1.99"), ("Membership", "€9.99"), ("Boosters", "€14.99") })
        {
            play.Click(tab);
            play.Click(price);
            play.Click("Pay");
            play.See("Congratulations!");
            play.Click("OK");
            play.SeeNoMore("Congratulations!");
            if (tab == "Membership")
                play.Until(() => Service<ICurrentUserMembershipManager>().CurrentUserMembership.HasFlag(Flags.Vip), "the membership");
        }
        play.Until(() => Coins == before + 6600 + 5000 + 1000, "the coins");
        Assert.Equal(30, Service<IVouchersManager>().TotalVouchersCount);
    }

    [Theory, InlineData(SystemLanguage.German), InlineData(SystemLanguage.Spanish)]
    public async Task Every_word_has_room(SystemLanguage language)
    {
        var (before, texts) = (Device.Current, LocalizationStorage.ReadLanguage(Device.CodeOf(language))!);
        Device.Current = before with { Language = language };
        try
        {
            await using var play = await Start();
            var cut = new HashSet<string>();
            void Look()
            {
                play.Wait(.5);
                cut.UnionWith(play.World.Root.All<Label>().Where(l => l.TextLayout.Shortened).Select(l => l.Text));
            }

            play.Click(texts["LB_PRIVACY_POLICY_ACCEPT"]);
            play.Click(texts["LB_I_NEW_USER"]);
            play.Type("Annabel");
            play.Press(Key.Enter);
            play.SeeLobby();
            await Register(play, "Annabel");
            play.Server.Command("member 1");
            SeePrices(play);
            Service<IShopManagerBase>().ShowShop(ShopTab.Coins);
            foreach (var tab in new[] { "LB_CREDITS", "LB_BINGOCARDS", "LB_DEALS", "LB_MEMBERSHIP" })
            {
                play.Click(texts[tab]);
                Look();
            }
            Service<IIAPManagerMobile>().Purchase("svip_30", -1, true);
            play.See(texts["LB_STORE_PAY"]);
            Look();
            play.Click(texts["LB_STORE_DECLINE"]);
            Look();
            play.Click(texts["LB_OK"]);
            Service<IIAPManagerMobile>().Purchase("svip_30", -1, true);
            play.Click(texts["LB_STORE_PAY"]);
            play.See(texts["LB_CONGRATULATIONS"]);
            Look();
            Assert.Empty(cut);
        }
        finally { Device.Current = before; }
    }

    [Fact]
    public async Task The_store_waits_for_the_player_while_the_connection_is_lost()
    {
        await using var play = await Enter("Annabel");
        SeePrices(play);
        Service<IIAPManagerMobile>().Purchase(Pack, -1, true);
        play.See("Pay");
        play.Server.Command("drop");
        play.Wait(4);
        play.Click("Pay");
        play.See("Congratulations!");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_game_waits_for_the_store_only_once_the_player_has_answered()
    {
        await using var play = await Enter("Annabel", timeOut: 1);
        SeePrices(play);
        Service<IIAPManagerMobile>().Purchase(Pack, -1, true);
        play.See("Pay");
        play.Wait(4);
        Assert.DoesNotContain(play.Texts(), t => t.StartsWith("No answer yet"));
        play.Server.Command($"web-trouble {Purchases} silent");
        play.Click("Pay");
        play.See("No answer yet. If you have paid, your purchase will arrive as soon as we hear back.");
    }

    [Fact]
    public async Task Every_way_leads_to_its_shelf()
    {
        await using var play = await Enter("Annabel");
        SeePrices(play);
        foreach (var (way, shelf) in new (Action, string)[]
            {
                (() => play.Click("Coins"), "€49.99"),
                (() => play.Click("Cards"), "€0.99"),
                (() =>
                {
                    Service<IShopManagerBase>().ShowShopOutOfMoney(100, 2);
                    play.Click("To the shop");
                    play.See("You're out of coins!");
                }, "€49.99"),
                (() => Service<IWindowManager>().Open<WindowMembershipExpiredController>(new WindowMembershipExpiredParameters()),
                    "€19.99"),
            })
        {
            way();
            if (shelf == "€19.99") play.Click("Shop");
            play.See(shelf);
            play.Click("Close");
            play.Until(() => Service<IWindowManager>().GetActiveWindow() == null, "the shop to close");
            play.Wait(.5);
        }
    }

    enum Mishap
    {
        None, Cancelled, Declined, StoreAnswerLost, StoreOutOfReach, PaymentLost, PaymentAnswerLost, PaymentSilent, ConnectionLost,
        ClientKilled, ServerKilled
    }

    /// <summary>
    /// A few of them here; PURCHASES=100 SEED=3 tries that many. Each time the player has paid as often as the store says, and has it all.
    /// </summary>
    [Fact]
    public async Task Nothing_is_lost_or_doubled_whatever_breaks()
    {
        await using var play = await Enter("Annabel", timeOut: 3);
        var random = new Random(int.TryParse(Environment.GetEnvironmentVariable("SEED"), out var seed) ? seed : 1);
        Mishap[] all = int.TryParse(Environment.GetEnvironmentVariable("PURCHASES"), out var count)
            ? [.. Enumerable.Range(0, count).Select(_ => (Mishap)random.Next((int)Mishap.ServerKilled + 1))]
            : [Mishap.Cancelled, Mishap.StoreAnswerLost, Mishap.PaymentLost, Mishap.ClientKilled];
        var (start, paid) = (Coins, 0);
        for (var i = 0; i < all.Length; i++)
        {
            var sure = await Buy(play, all[i], random);
            var what = $"purchase {i}, {all[i]}";
            await Recover(play);
            var bought = 0;
            play.Until(() =>
            {
                var (rows, open) = play.Server.Run(g => (g.Db.Value<int>("SELECT count(*) FROM purchases"),
                    g.Db.Value<int>("SELECT count(*) FROM purchases WHERE credited = 0 OR confirmed = 0"))).Result;
                bought = rows;
                return open == 0;
            }, what + " to be settled");
            if (sure is { } times) Assert.True(bought == paid + times, $"{what}: paid {bought - paid} times");
            else Assert.InRange(bought, paid, paid + 1);
            paid = bought;
            play.Until(() => Coins == start + paid * PackCoins, $"{start + paid * PackCoins} coins after {what}");
            // What arrives late is told, and mustn't be taken for the next one.
            if (all[i] is Mishap.PaymentLost) play.See("Congratulations!");
            play.Wait(1);
            if (play.Sees("Congratulations!")) play.Click("OK");
        }
    }

    /// <summary>How often the player has paid; null when only the store can know.</summary>
    static async Task<int?> Buy(Play play, Mishap mishap, Random random)
    {
        SeePrices(play);
        switch (mishap)
        {
            case Mishap.StoreAnswerLost: play.Server.Command($"web-trouble {Purchases} after"); break;
            case Mishap.StoreOutOfReach: play.Server.Command($"web-trouble {Purchases} before"); break;
            case Mishap.PaymentLost: play.Server.Command($"web-trouble {Payments} before"); break;
            case Mishap.PaymentAnswerLost: play.Server.Command($"web-trouble {Payments} after"); break;
            case Mishap.PaymentSilent: play.Server.Command($"web-trouble {Payments} silent"); break;
        }
        Service<IIAPManagerMobile>().Purchase(Pack, -1, true);
        play.Click(mishap switch { Mishap.Cancelled => "Cancel", Mishap.Declined => "Card is declined", _ => "Pay" });
        switch (mishap)
        {
            case Mishap.Cancelled or Mishap.Declined:
                play.Click("OK");
                return 0;
            case Mishap.None:
                play.See("Congratulations!");
                play.Click("OK");
                return 1;
            case Mishap.StoreAnswerLost or Mishap.StoreOutOfReach:
                play.Wait(1);
                Mend(play);
                play.See("Congratulations!");
                play.Click("OK");
                return 1;
            case Mishap.PaymentLost or Mishap.PaymentAnswerLost or Mishap.PaymentSilent:
                play.Click("OK");
                return 1;
        }
        // At any moment between the tap and the thanks.
        for (var frames = random.Next(40); frames > 0; frames--) play.Wait(.01);
        if (mishap == Mishap.ConnectionLost) play.Server.Command("drop");
        else if (mishap == Mishap.ServerKilled)
        {
            await play.StopServer();
            await play.StartServer();
        }
        return null;
    }

    static void Mend(Play play)
    {
        foreach (var path in new[] { Payments, Purchases }) play.Server.Command($"web-trouble {path} none");
    }

    /// <summary>The next day.</summary>
    static async Task Recover(Play play)
    {
        Mend(play);
        play.Restart();
        play.SeeLobby();
        await Task.CompletedTask;
    }
}
