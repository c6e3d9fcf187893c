using Orb.Bingo.Campaigns;
using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Daubers;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.IAP;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.Vouchers;
using Orb.Bingo.Winners;
using Orb.Common.Clan;
using Orb.Common.Client.content;
using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;
using Orb.Common.Gift.Hourly;
using Orb.Common.Promotions;
using Orb.Common.Util;
using Orb.Framework.Clearable;
using Orb.Framework.Missions.Teams;
using R3;
using CommonUser = Orb.Common.CurrentUser.ICurrentUserManager;
using HourlyGift = Orb.Common.Gift.Hourly.HourlyGift;
using Item = Orb.Common.Client.data.list.Item;

namespace Orb.Bingo.Header;

/// <summary>
/// The bar with the player's coins, level and ways to the features. The view is made when the bar is first shown, and each element
/// then follows the services whose state it shows.
/// </summary>
public abstract class HeaderBase : Presenter<HeaderBaseView>, ItemListener, IClearable
{
    public const int HEIGHT = 44;

    readonly Container _container;
    ICollectionsButton _collectionsButton = null!;

    protected HeaderBase(Container container, ICurrentUserMembershipManager membershipManager, ICampaignsManager campaignsManager,
        IHourlyGiftManager hourlyGiftManager)
    {
        _container = container;
        hourlyGiftManager.TimedGiftTriggered += TimedGiftHandler;
        membershipManager.CurrentUserMembershipChanged += UpdateMembership;
        campaignsManager.SaleEnded += OnCampaignSaleEnded;
    }

    public IPlayerInfoComponent? PlayerInfoComponent { get; protected set; }
    public IExperienceComponent? ExperienceComponent { get; private set; }
    public ICoinsComponent? CoinsComponent { get; protected set; }
    public ICardsComponent? CardsComponent { get; protected set; }
    public IMissionsComponent? DailyMissionsComponent { get; private set; }
    public IFriendsComponent? FriendsComponent { get; protected set; }
    public IInventoryComponent? InventoryComponent { get; private set; }
    public IClansComponent? ClansComponent { get; private set; }
    public ITeamsComponent? TeamsComponent { get; private set; }
    public IFlyTargetsComponent? FlyTargetsComponent { get; protected set; }

    // Everything leads to everything here: services are looked up when they are needed.
    protected T Service<T>() => _container.Resolve<T>();

    /// <summary>An element over its part of the view; its services come from the container.</summary>
    protected T Make<T>(object part) => _container.Create<T>(part);

    protected abstract void CreateView();
    public abstract void Hide();

    public void Show()
    {
        if (view == null) Init();
        view!.Show();
    }

    protected virtual void PreInit()
    {
        if (view != null) return;
        CreateView();
        _collectionsButton = Make<CollectionsButton>(view!.collectionsView);
        ExperienceComponent = Make<ExperienceComponent>(view.experienceBarView);
        InventoryComponent = Make<InventoryComponent>(view.inventoryView);
        ClansComponent = Make<ClansComponent>(view.clansView);
        TeamsComponent = Make<TeamsComponent>(view.teamsView);
        DailyMissionsComponent = Make<DailyMissionsComponent>(view.personalDailyMissionsButton);
        Service<CommonUser>().PlayerDataSet += OnPlayerDataSet;
        ListenToPlayer();
    }

    protected virtual void Init()
    {
        PreInit();
        OrbLog.LogWarning(LogType.Header, "PreInit done: " + Service<ICurrentUserMembershipManager>().CurrentUserMembership);
        Service<IMessageSubscriber>().Subscribe<LoginOkSync>(_ => PlayerInfoComponent?.SetAvatar());
        Service<ICurrentUserActiveItemsManager>().ActiveItemUpdatedEvent += (_, _) => PlayerInfoComponent?.SetAvatarFrame();
        PlayerInfoComponent?.SetFrame(Service<ICurrentUserMembershipManager>().CurrentUserMembership);
        PlayerInfoComponent?.SetAvatar();
        PlayerInfoComponent?.SetAvatarFrame();

        if (Service<CollectionsConfig>().Enable) _collectionsButton.Show();
        else _collectionsButton.Hide();
        InitInventory(InventoryComponent!);
        InitClans(ClansComponent!);
        InitCoins();
        InitCards();
        InitFriends(Service<IFriendsManager>(), Service<IFriendsOnlineManager>());
        Service<ITeamMissionsService>().FeatureEnabled.Subscribe(OnTeamsEnableChanged);
        itemChanged(Service<CommonUser>().Me);
        Service<ICurrentUserExperienceManager>().ExperienceChanged += experience => ShowExperience(experience.Level);
    }

    void InitInventory(IInventoryComponent inventory)
    {
        inventory.Show();
        Service<IDaubersManager>().OnUnlockEvent += inventory.UpdateLockState;
        inventory.UpdateLockState();
        inventory.UpdateSale();
    }

    void InitFriends(IFriendsManager friends, IFriendsOnlineManager online)
    {
        online.FriendsOnlineCountChanged += Update;
        friends.FriendAdded += Update;
        friends.FriendRemoved += Update;
        Update(0);

        void Update(int _) => FriendsComponent?.UpdateFriendsOnline(online.FriendsOnlineCount);
    }

    void InitClans(IClansComponent clans)
    {
        var manager = Service<IClansManager>();
        if (!manager.Enabled)
        {
            clans.Hide();
            return;
        }
        clans.Show();
        manager.OnUnlockEvent += clans.UpdateLockState;
        clans.UpdateLockState();
    }

    void InitCoins()
    {
        if (CoinsComponent is not { } coins) return;
        var (sales, promotions) = (Service<IIAPSaleManager>(), Service<IPromotionsManager>());
        sales.SaleUpdated += coins.UpdateSale;
        promotions.OnPromotionSet += coins.OnSetPromotion;
        promotions.OnTimedPromotionSet += coins.OnSetPromotionTimer;
        coins.UpdateSale(OrbaltPurchaseType.Coins, sales.GetCurrentSale(OrbaltPurchaseType.Coins));
        Service<ICampaignsManager>().FeaturesUpdated += OnCampaigns;
    }

    /// <summary>Only a campaign makes a sale, and it may become known after the prices.</summary>
    void OnCampaigns(IReadOnlyList<Campaign> all, IReadOnlyList<Feature> features)
    {
        var (sales, campaigns) = (Service<IIAPSaleManager>(), Service<ICampaignsManager>());
        if (campaigns.IsSaleActive(SaleFeatureType.Coins) && sales.GetCurrentSale(OrbaltPurchaseType.Coins) is > 0 and var coins)
            CoinsComponent?.UpdateSale(OrbaltPurchaseType.Coins, coins);
        if (campaigns.IsSaleActive(SaleFeatureType.Cards) && sales.GetCurrentSale(OrbaltPurchaseType.BingoCards) is > 0 and var cards)
            CardsComponent?.UpdateSale(OrbaltPurchaseType.BingoCards, cards);
    }

    void InitCards()
    {
        if (CardsComponent is not { } cards) return;
        if (!cards.IsEnable)
        {
            cards.Hide();
            return;
        }
        cards.Show();
        var sales = Service<IIAPSaleManager>();
        sales.SaleUpdated += cards.UpdateSale;
        cards.UpdateSale(OrbaltPurchaseType.BingoCards, sales.GetCurrentSale(OrbaltPurchaseType.BingoCards));
        Service<IVouchersManager>().OnVouchersChanged += cards.UpdateVouchers;
        cards.UpdateVouchers();
    }

    /// <summary>Offers were made to the player who signs out.</summary>
    public void Clear() => CoinsComponent?.Clear();

    /// <summary>Stops following sales, offers and free cards.</summary>
    public virtual void Discard()
    {
        var sales = Service<IIAPSaleManager>();
        if (CoinsComponent is { } coins)
        {
            sales.SaleUpdated -= coins.UpdateSale;
            Service<IPromotionsManager>().OnPromotionSet -= coins.OnSetPromotion;
            Service<IPromotionsManager>().OnTimedPromotionSet -= coins.OnSetPromotionTimer;
            Service<ICampaignsManager>().FeaturesUpdated -= OnCampaigns;
        }
        if (CardsComponent is not { IsEnable: true } cards) return;
        sales.SaleUpdated -= cards.UpdateSale;
        Service<IVouchersManager>().OnVouchersChanged -= cards.UpdateVouchers;
    }

    // ---- the player's record

    public virtual void OnPostLoad() => ListenToPlayer();

    void ListenToPlayer()
    {
        Service<CommonUser>().RemoveListener(this);
        Service<CommonUser>().AddListener(this);
    }

    void OnPlayerDataSet()
    {
        ListenToPlayer();
        itemChanged(Service<CommonUser>().Me);
    }

    public virtual void itemChanged(Item? item)
    {
        if (item is not BasicPlayer player || view == null) return;
        // Outside of a room nobody but the player himself is known.
        var level = Service<IPlayerListExperienceManager>().GetLevelExperienceData(player.Id).Level;
        if (level == 0) level = Service<ICurrentUserExperienceManager>().GetLevelExperienceData().Level;
        ShowExperience(level);
        ClansComponent!.UpdateLockState();
    }

    void ShowExperience(int level)
    {
        ExperienceComponent!.SetLevel(level);
        TeamsComponent!.UpdateLockState();
        ExperienceComponent.SetProgress(Service<ICurrentUserExperienceManager>().GetPercentToNextLevel());
    }

    // ---- news

    void UpdateMembership(Orb.Bingo.Membership.Membership membership) => PlayerInfoComponent?.SetFrame(membership);

    void OnTeamsEnableChanged(bool teamsEnabled)
    {
        if (teamsEnabled) TeamsComponent!.Show();
        else TeamsComponent!.Hide();
    }

    void OnCampaignSaleEnded(SaleFeatureType feature)
    {
        if (feature == SaleFeatureType.Cards) CardsComponent?.DisableSale();
        else if (feature == SaleFeatureType.Coins) CoinsComponent?.DisableSale();
    }

    /// <summary>In a room, the room itself shows the gift.</summary>
    void TimedGiftHandler(HourlyGift gift)
    {
        if (!Service<ContentPane>().IsScreenGameVisible)
            CoinsComponent?.SetCoinsWithAnimation(BingoPrizeType.Horizontal, gift.Credits, gift.PlayerBalance, false);
    }
}
