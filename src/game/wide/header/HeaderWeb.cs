using Orb.Bingo.Campaigns;
using Orb.Bingo.Client.content;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Gift.Hourly;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Header;

/// <summary>The bar along the upper edge of the wide pane. It is there for good; menus hang from it.</summary>
public class HeaderWeb(
    Container container,
    ICurrentUserMembershipManager membershipManager,
    ICampaignsManager campaignsManager,
    IHourlyGiftManager hourlyGiftManager)
    : HeaderBase(container, membershipManager, campaignsManager, hourlyGiftManager)
{
    [Inject] readonly ContentPaneWeb _contentPaneWeb = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly ScreenGameBase _screenGameBase = null!;

    /// <summary>Only beside the game.</summary>
    public IMiniGamesComponent? MiniGamesComponent { get; private set; }
    public SoundsComponentWeb? SoundsComponent { get; private set; }
    public FullScreenComponentWeb? FullScreenComponent { get; private set; }
    public RoomsComponentWeb? RoomComponent { get; private set; }

    protected override void CreateView()
    {
        var made = Env.GetPrefab<HeaderViewWeb>("Header")!;
        made.Get<Canvas>()!.Sort("Screen", 0);
        Container.Root!.InjectTree(made.Node);
        _contentPaneWeb.GetContentPaneWebView().Node.AddChild(made);
        view = made;
    }

    protected override void PreInit()
    {
        if (view != null) return;
        base.PreInit();
        var wide = GetView<HeaderViewWeb>()!;
        PlayerInfoComponent = Make<PlayerInfoComponentWeb>(wide.playerInfoView);
        CoinsComponent = Make<CoinsComponentWeb>(wide.coinsView);
        CardsComponent = Make<CardsComponentWeb>(wide.cardsView);
        FriendsComponent = Make<FriendsComponentWeb>(wide.friendsView);
        FlyTargetsComponent = Make<FlyTargetsComponentWeb>(wide.flyTargetView);
        MiniGamesComponent = Make<MiniGamesComponent>(wide.minigamesView);
        SoundsComponent = Make<SoundsComponentWeb>(wide.soundView);
        FullScreenComponent = Make<FullScreenComponentWeb>(wide.fullScreenView);
        RoomComponent = Make<RoomsComponentWeb>(wide.roomView);
        wide.TooltipsContainerView.Init();
        MiniGamesComponent.Hide();
        _signalSubscriber.Subscribe<ScreenChangeSignal>(signal => ShowMiniGames(signal.ScreenType == typeof(ScreenGameWeb)));
    }

    void ShowMiniGames(bool inGame)
    {
        if (inGame) MiniGamesComponent!.TryShow(_currentUserExperienceManager.GetLevelExperienceData().Level);
        else MiniGamesComponent!.Hide();
    }

    protected override void Init()
    {
        base.Init();
        _currentUserExperienceManager.LevelUp += _ => ShowMiniGames(_screenGameBase.IsVisible);
    }

    /// <summary>Above the window that fills the screen, whose way out it is.</summary>
    public void Rise(bool above) => view!.Get<Canvas>()!.Sort("Screen", above ? 1000 : 0);

    public override void Hide() { }
}
