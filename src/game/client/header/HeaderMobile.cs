using Orb.Bingo.Campaigns;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Common.Client.content.header;
using Orb.Common.Gift.Hourly;
using Orb.Common.Guest.Registration;

namespace Orb.Bingo.Header;

public class HeaderMobile(
    Container container,
    ICurrentUserMembershipManager membershipManager,
    ICampaignsManager campaignsManager,
    IHourlyGiftManager hourlyGiftManager)
    : HeaderBase(container, membershipManager, campaignsManager, hourlyGiftManager)
{
    public SettingsComponentMobile? SettingsComponent { get; private set; }
    public GiftTimer? Gift { get; private set; }
    public bool InGame => Service<ScreenGameBase>().IsVisible;

    protected override void CreateView() => view = HeaderViewMobile.Create(this);
    public override void Hide() => view?.Hide();
    public void UpdateGiftTimer() => Service<IHourlyGiftManager>().UpdateTimer();

    protected override void PreInit()
    {
        if (view != null) return;
        base.PreInit();
        var mobile = GetView<HeaderViewMobile>()!;
        CoinsComponent = Make<CoinsComponent>(mobile.coinsView);
        PlayerInfoComponent = Make<PlayerInfoComponentMobile>(mobile.playerInfoView);
        CardsComponent = Make<CardsComponentMobile>(mobile.cardsView);
        FriendsComponent = Make<FriendsComponentMobile>(mobile.friendsView);
        FlyTargetsComponent = Make<FlyTargetsComponent>(mobile.flyTargetView);
        SettingsComponent = Make<SettingsComponentMobile>(mobile.settingsView);
        Gift?.Dispose();
        Gift = new(mobile.timedGift, Service<ICurrentUserMembershipManager>(), Service<IHourlyGiftManager>(),
            Service<IGuestRegistrationManager>(), withSeconds: true);
        // The server may have told the time before.
        UpdateGiftTimer();
    }
}
