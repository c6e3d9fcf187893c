using Orb.Bingo.Header;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Mobile;
using Orb.Common.Client;
using Orb.Common.Client.content;

namespace Orb.Bingo.Lobby;

public class ScreenLobbyMobile : ScreenLobbyBase
{
    [Inject] readonly IRoomListCarouselFactory _roomListCarouselFactory = null!;
    [Inject] readonly IRoomsGroupManager _roomsGroupManager = null!;
    [Inject] readonly Container _container = null!;

    RoomListCarouselController? roomListCarouselController;

    /// <summary>It lives while the lobby is shown.</summary>
    public RoomListCarouselController RoomListCarouselController => roomListCarouselController ??= _roomListCarouselFactory.CreateRoomListCarousel(view!.PanelRoomListContainer);

    protected override ScreenLobbyBaseView CreateView(ContentPane contentPane) => Env.GetPrefab<ScreenLobbyBaseView>("bingolobby_interface", onlyLoad: true)!;

    /// <summary>This background needs no download.</summary>
    public override Task WaitUntilBackgroundSet(int timeout) => Task.CompletedTask;

    public override void Show()
    {
        base.Show();
        _container.Resolve<HeaderBase>().Show();
        UpdatePanelRoomList();
        _ = RoomListCarouselController;
    }

    public override void Hide()
    {
        base.Hide();
        _container.Resolve<HeaderBase>().Hide();
        roomListCarouselController?.Dispose();
        roomListCarouselController = null;
    }

    public override void UpdatePanelRoomList()
    {
        _roomsGroupManager.ClearRoomLists();
        if (IsVisible) RoomListCarouselController.SetCurrentTab();
    }

    public override void SetTab(RoomListTab tab) { if (IsVisible) RoomListCarouselController.SetTab(tab); }
}
