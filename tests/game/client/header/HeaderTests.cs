using Orb.Bingo.Campaigns;
using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Daubers;
using Orb.Bingo.Header;
using Orb.Bingo.IAP;
using Orb.Bingo.Missions.Daily;
using Orb.Bingo.Missions.Teams;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Framework.Missions.Daily;
using Orb.Framework.Missions.Teams;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Ui;

public sealed class HeaderTests : IDisposable
{
    readonly ClientStage stage = new();
    readonly Purse purse = new();
    readonly Sales sales = new();

    public HeaderTests()
    {
        stage.Bind<ICurrentUserCoinsManager>(purse);
        stage.Bind<IVouchersManager>(purse);
        stage.Bind<ICampaignsManager>(sales);
        stage.Bind<IIAPSaleManager>(sales);
        foreach (var settings in new[]
            {
                typeof(DaubersConfig), typeof(CollectionsConfig), typeof(CollectionsUserConfig), typeof(DailyMissionsConfig),
                typeof(DailyMissionsUserConfig)
            })
            stage.Service<Container>().Bind(settings);
        var missions = stage.Service<Container>();
        missions.BindInert<IDailyMissionsManager>();
        missions.BindInert<IDailyMissionServiceModel>();
        missions.BindInert<ITeamsManager>();
        missions.BindInert<ITeamMissionsService>();
        missions.BindInert<IPlayerMissionServiceModel>();
        missions.BindInert<ITeamProgressMissionServiceModel>();
        missions.BindInert<Orb.Common.Promotions.IPromotionsManager>();
        stage.Service<Container>().Install<Orb.Bingo.MainMenu.MainMenuInstaller>();
        Orb.Common.Client.Env.Put("ENABLE_OPEN_CARDSHOP_BUTTONS", true);
    }

    public void Dispose() => stage.Dispose();

    HeaderMobile Header
    {
        get
        {
            var header = stage.Service<HeaderMobile>();
            header.Show();
            return header;
        }
    }
    HeaderViewMobile View => (HeaderViewMobile)Header.View!;

    void Run(double seconds)
    {
        for (var t = 0.0; t < seconds; t += .05) stage.World.Step(.05);
    }

    sealed class Purse : ICurrentUserCoinsManager, IVouchersManager
    {
        public long Coins = 1_000_000;
        public int Cards;
        public event Action<long>? CoinsAmountChanged;
        public event Action? OnVouchersChanged;
        public long GetCoins() => Coins;
        public int TotalVouchersCount => Cards;
        public IReadOnlyDictionary<string, Dictionary<long, int>> GetAllVouchers { get; } = new Dictionary<string, Dictionary<long, int>>();
        public int GetNumOfVouchers(Orb.Bingo.Game.DaubingMode daubingMode, long cardPrice) => Cards;
        public int GetVouchersWillBeUsed(int vouchers, int cardsCount) => Math.Min(vouchers, cardsCount);
        public void ShowVoucher(System.Numerics.Vector2 position) { }
        public void Earn(long coins)
        {
            Coins += coins;
            CoinsAmountChanged?.Invoke(Coins);
        }
        public void Find(int cards)
        {
            Cards += cards;
            OnVouchersChanged?.Invoke();
        }
        public void Clear() { }
        public void Dispose() { }
    }

    sealed class Sales : ICampaignsManager, IIAPSaleManager
    {
        public void Clear() { }
        public void Dispose() { }
        public bool Active;
        public event Action<SaleFeatureType>? SaleEnded;
        public event Action<OrbaltPurchaseType, int>? SaleUpdated;
        public bool IsSaleActive(SaleFeatureType feature) => Active;
        public void UpdateCampaigns(bool forced) { }
        public event Action<IReadOnlyList<Campaign>, IReadOnlyList<Orb.Bingo.Campaigns.Feature>>? FeaturesUpdated { add { } remove { } }
        public void ShowLatestData() { }
        public long GetSaleCampaignEndTime(SaleFeatureType feature) => 0;
        public int GetCurrentSale(OrbaltPurchaseType type) => 0;
        public void Set(OrbaltPurchaseType type, int percent) => SaleUpdated?.Invoke(type, percent);
        public void End(SaleFeatureType feature) => SaleEnded?.Invoke(feature);
    }

    [Fact]
    public void It_is_built_once_and_only_when_it_is_shown()
    {
        var header = stage.Service<HeaderMobile>();
        header.Hide();
        Assert.Null(header.View);
        header.Show();
        var view = header.View;
        header.Hide();
        Assert.False(view!.Node.Active);
        header.Show();
        Assert.Same(view, header.View);
        Assert.Equal((true, 2001), (view.Node.Active, view.Node.Get<Canvas>()!.Order));
    }

    [Fact]
    public void Coins_count_up_when_they_come_and_are_gone_at_once_when_they_go()
    {
        var label = View.coinsView.coinsBalance.txtCoins;
        Assert.Equal("100", label.Text);
        Run(.1);
        purse.Earn(9_000_000);
        Run(.3);
        Assert.InRange(int.Parse(label.Text, System.Globalization.NumberStyles.AllowThousands), 101, 999);
        Run(1);
        Assert.Equal("1,000", label.Text);
        purse.Earn(-5_000_000);
        Assert.Equal("500", label.Text);
    }

    [Fact]
    public void A_sale_takes_the_place_of_the_plus()
    {
        var (coins, cards) = (View.coinsView, View.cardsView);
        (bool, bool, bool, bool) Offers() => (coins.buyButton.Node.Active, coins.saleButton.Node.Active, cards.buyButton.Node.Active,
            cards.saleButton.Node.Active);

        sales.Set(OrbaltPurchaseType.Coins, 50);
        Assert.Equal((true, false, true, false), Offers());
        sales.Active = true;
        sales.Set(OrbaltPurchaseType.Coins, 50);
        sales.Set(OrbaltPurchaseType.BingoCards, 25);
        Assert.Equal((false, true, false, true), Offers());
        Assert.Equal(("LB_DEPOSIT_SALE", "+25%"),
            (Orb.Game.Kit.Kit.Caption(coins.saleButton).Text, Orb.Game.Kit.Kit.Caption(cards.saleButton).Text));
        sales.End(SaleFeatureType.Diamonds);
        sales.End(SaleFeatureType.Coins);
        Assert.Equal((true, false, false, true), Offers());
        sales.Set(OrbaltPurchaseType.BingoCards, 0);
        Assert.Equal((true, false, true, false), Offers());

        Header.Discard();
        sales.Set(OrbaltPurchaseType.Coins, 50);
        Assert.True(coins.buyButton.Node.Active);
    }

    [Fact]
    public void Free_cards_are_counted()
    {
        purse.Find(3);
        Assert.Equal("x 3", View.cardsView.cardsText.Text);
        purse.Find(2);
        Assert.Equal("x 5", View.cardsView.cardsText.Text);
    }
}
