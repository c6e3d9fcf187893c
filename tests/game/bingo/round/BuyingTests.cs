using Orb.Bingo.BuyCards;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Common.Push;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Client;
using R3;

namespace Orb.Game.Tests.Bingo.Round;

/// <summary>A player with some coins in the sale before a round of ten cards at 100 units each.</summary>
public sealed class BuyingTests : IDisposable
{
    readonly ClientStage stage = new(Protocol.STATE_GAME_ROUND_START);
    readonly ReactiveProperty<int> price = new(100);
    long coins = 1000;
    int vouchers, free;
    Flags membership = Flags.Normal;

    public BuyingTests()
    {
        var container = stage.Service<Container>();
        stage.Bind(Fake.Of<ICurrentUserCoinsManager>(("GetCoins", _ => coins)));
        stage.Bind(Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => membership)));
        stage.Bind(Fake.Of<IVouchersManager>(("GetNumOfVouchers", _ => vouchers),
            ("GetVouchersWillBeUsed", a => Math.Min((int)a[0]!, (int)a[1]!))));
        stage.Bind(Fake.Of<IFreeCardsManager>(("GetNumOfFreeCards", _ => free)));
        container.BindInstance(Fake.Of<IGameManager>(("BingoCardPrice", _ => price),
            ("DaubingMode", _ => new ReactiveProperty<DaubingMode>(DaubingMode.Manual)),
            ("ExtraCards", _ => new ReactiveProperty<bool>(false)), ("CardsLeftToBuy", _ => 10))).OnlyFor<BuyCardsManager>();
        foreach (var part in new[]
            {
                typeof(RoundSetup), typeof(BuyCardWindowConfig), typeof(GameUserConfig), typeof(OneSignalConfig), typeof(BuyCardsFactory),
                typeof(BuyCardsManagerMobile), typeof(CBuyCardNotifyHandler), typeof(CBuyCardsNotifyHandler)
            }) container.Bind(part);
        container.Install<Orb.Bingo.Resource.ResourceInstaller>();
        container.BindInert<Orb.Bingo.Room.RuleSet.IRuleSetManager>();
        stage.Service<BuyCardsManagerMobile>();
        foreach (var handler in new[] { typeof(CBuyCardNotifyHandler), typeof(CBuyCardsNotifyHandler) })
            ((IInitializable)container.Resolve(handler)).Initialize();
        stage.Server.Told.Clear();
    }

    public void Dispose() => stage.Dispose();

    string? Told => stage.Server.Told.ConvertAll(m => $"{m.MessageId}: {((Msg.Int)m).Value}").SingleOrDefault();

    [Theory]
    [InlineData(-1, 2, 3, 500, "502: 8")]
    [InlineData(-1, 2, 3, 499, null)]
    [InlineData(4, 2, 0, 400, "502: 4")]
    [InlineData(20, 2, 0, 800, "502: 8")]
    [InlineData(3, 0, 3, 0, "502: 3")]
    [InlineData(0, 0, 0, 1000, null)]
    [InlineData(-1, 10, 0, 1000, null)]
    public void As_many_cards_are_ordered_as_can_be_bought_and_paid(int wanted, int freeCards, int held, long balance, string? order)
    {
        (free, vouchers, coins) = (freeCards, held, balance);
        stage.Service<IBuyCardsManager>().BuyCards(wanted);
        Assert.Equal(order, Told);
        Assert.Equal(order == null && wanted != 0 && freeCards < 10, stage.Calls.Contains("ShowShopOutOfMoney(100, 8)"));
    }

    [Theory]
    [InlineData(0, 100, "501: 6")]
    [InlineData(0, 99, null)]
    [InlineData(1, 0, "501: 6")]
    public void One_card_is_bought_for_its_place(int held, long balance, string? order)
    {
        (vouchers, coins) = (held, balance);
        var signals = stage.Service<ISignalSender>();
        var spent = 0L;
        stage.Service<ISignalSubscriber>().Subscribe<Orb.Bingo.CurrentUser.Coins.CoinsSpentSignal>(s => spent += s.Price);
        var buy = signals.GetSignal<BuyCardSignal>();
        buy.Id = 6;
        signals.Send(buy);
        Assert.Equal((order, order != null && held == 0 ? 100 : 0), (Told, spent));
    }

    [Fact]
    public void Administrators_buy_only_where_they_may()
    {
        (membership, var buying) = (Flags.Admin, stage.Service<IBuyCardsManager>());
        Env.Put("ADMINS_CAN_BUY_CARDS", false);
        buying.BuyCards(1);
        Assert.Null(Told);
        Env.Put("ADMINS_CAN_BUY_CARDS", true);
        buying.BuyCards(1);
        Assert.NotNull(Told);
    }

    [Fact]
    public void The_panel_offers_what_a_purchase_will_cost_and_only_during_the_sale()
    {
        (free, vouchers, price.Value) = (2, 1, 1_000_000);
        stage.Service<IMessageSyncSender>().Send(new SRoundConfigSync { MaxNumOfCardsPlayerCanHave = 6 });
        var panel = stage.Service<BuyCardsManagerMobile>();
        panel.BuyCardsPanelRectTransform.SetParent(stage.World.Root);
        var offers = panel.BuyCardsPanelRectTransform.All<BuyCardItemView>().ToList();
        string[] Says(BuyCardItemView offer) => [.. offer.Node.All<Label>().Select(l => l.Text)];
        // Six cards with two free ones cost as much as four; one of these is paid with a voucher.
        Assert.Equal(["300", "4+2 LB_FREE", "6X"], Says(offers[5]).Order());
        Assert.Equal(offers.ConvertAll(_ => true), offers.ConvertAll(o => o.BuyButton.Interactable));

        stage.Service<IMessageSyncSender>().Send(new SStopShoppingSync());
        Assert.DoesNotContain(offers, o => o.BuyButton.Interactable);
    }

    [Theory]
    [InlineData(4, false, new[] { 1, 2, 3, 4 })]
    [InlineData(7, false, new[] { 1, 2, 4, 5, 7 })]
    [InlineData(12, false, new[] { 1, 2, 4, 5, 8, 10 })]
    [InlineData(12, true, new[] { 1, 2, 4, 8, 10, 12 })]
    public void Offers_grow_with_the_cards_that_one_can_have(int most, bool extra, int[] offers)
        => Assert.Equal(offers, BuyCardsPanelView.Counts(most, extra));

    [Theory]
    [InlineData(10, 0, 3, 1, 2)]
    [InlineData(10, 0, 4, 2, 2)]
    [InlineData(11, 0, 4, 2, 3)]
    [InlineData(10, 4, 3, 1, 1)]
    [InlineData(3, 0, 3, 1, 0)]
    [InlineData(4, 0, 3, 1, 1)]
    [InlineData(10, 0, -1, -1, 0)]
    public void Full_packs_bring_free_cards(int most, int had, int pack, int perPack, int free)
        => Assert.Equal(free, FreeCardsManager.Count(most, had, pack, perPack));
}
