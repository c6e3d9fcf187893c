using Orb.Bingo.Advertisement;
using Orb.Bingo.BoardGame;
using Orb.Bingo.Casino;
using Orb.Bingo.LiveBingo;
using Orb.Common.Banners;
using Orb.Common.CallToAction;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.GlobalEvent;
using Orb.Common.LiveStream;
using Orb.Common.Util;
using Orb.Framework.Core.Extensions;
using Orb.Framework.WindowSystem;
using Orb.Common.WheelOfFortune;
using Orb.Game.Kit;

namespace Orb.Bingo.Lobby;

public class ScreenLobbyMobileView : ScreenLobbyBaseView, IDisposable
{
    /// <summary>What the ways out of the lobby take at its foot.</summary>
    const float DockHeight = 126, BannerGap = 14, SmallestBanner = .67f;

    public Button buttonRoomlist = null!, buttonLiveStream = null!, buttonLiveBingo = null!, buttonMinigames = null!, videoItem = null!;
    public Node dock = null!;
    public GlobalEventButton eventButton = null!;

    /// <summary>The operator's banners.</summary>
    List<Node> _offers = [];

    ButtonAction? _liveBingoButtonAction;
    ILiveStreamManager? _streams;
    ILiveBingoManager? _liveBingo;
    string _liveBingoText = "";
    Delay? _liveBingoEnds;

    internal ScreenLobbyMobile _presenter = null!;

    [ViewTemplate("bingolobby_interface")]
    static Node Build()
    {
        var node = new Node("Lobby").Stretch();
        var view = node.Add<ScreenLobbyMobileView>();
        view.backgroundContainer = Kit.Group(node, "Background");
        view.panelRoomlistContainer = Kit.Group(node, "Rooms").Inside(top: 56);
        view.buttonRoomlist = Kit.Button(node, "", ButtonHue.DarkBlue, size: 17, name: "AllRooms");
        view.buttonRoomlist.Node.Add<KeptFree>();
        view.buttonRoomlist.Node.Dock(.5f, 1, 343, -70, 132, 46);

        view.dock = new Node("Dock", node).Dock(0, 0, 22, 16, 0, 112);
        var row = view.dock.Add<RowLayout>();
        row.Spacing = 10;
        view.dock.Add<FitContent>().Width = Fit.Preferred;
        view.buttonWOF = Templates.Build(WheelOfFortuneButton.Template, view.dock)!.Get<WheelOfFortuneButton>()!;
        BoardGameEntryButton.BuildInLobby(Tile("dice", ButtonHue.Blue, "BoardGame")).VisibleChanged += view.Arrange;
        view.buttonMinigames = Tile("casino", ButtonHue.Red, "Minigames");
        view.buttonMinigames.Node.Add<MinigamesButtonController>();
        view.buttonLiveStream = Tile("stage", ButtonHue.Blue, "LiveStream");
        view.buttonLiveBingo = Tile("live", ButtonHue.Blue, "LiveBingo");
        view.videoItem = Tile("video", ButtonHue.Green, "Video");
        var video = view.videoItem.Node.Add<AdvertisementVideoButtonMobileView>();
        (video.videoBtn, video.Words) = (view.videoItem, "LB_FREE_COINS");
        view.buttonNews = Tile("news", ButtonHue.DarkBlue, "News");
        view.buttonNewsNotification = Kit.Badge(view.buttonNews.Node, "", -8, -6);
        view.bannersContainer = new Node("Banners", node).Dock(1, 0, -22, 16, 708, 112);
        var banners = view.bannersContainer.Add<RowLayout>();
        (banners.Spacing, banners.ChildAlignment) = (BannerGap, Alignment.Left);
        view.bannersContainer.Active = false;
        view.eventButton = GlobalEventButton.Build(view.bannersContainer);
        return node;

        Button Tile(string icon, ButtonHue hue, string name) => Kit.Tile(view.dock, icon, "", hue, name: name).At(0, 0, 104, 112);
    }

    public override void Init(ContentPane contentPane)
    {
        base.Init(contentPane);
        videoItem.Node.Get<AdvertisementVideoButtonMobileView>()!.Init(PlacementName.SHOP);
        buttonLiveStream.SetText(Text("LB_LIVESTREAM_TILE"));
        buttonLiveStream.Clicked += _presenter.ShowLiveStream;
        buttonRoomlist.SetText(Text("LB_ALL_ROOMS"));
        buttonRoomlist.Clicked += _presenter.ShowRoomList;
        buttonMinigames.Clicked += () =>
        {
            if (!Env.IsReconnecting()) _presenter.ShowMiniGamesList();
        };
        buttonLiveBingo.Clicked += () =>
        {
            if (_liveBingoEnds == null) Service<ICallToActionManager>().PerformAction(_liveBingoButtonAction, () => { });
        };
        buttonWOF.Changed += Arrange;
        foreach (var later in (Button[])[buttonMinigames, buttonLiveStream, buttonLiveBingo]) later.SetActive(false);
        eventButton.Changed += Arrange;
        eventButton.Init(Service<IGlobalEventManager>());
        Arrange();
    }

    // ---- live games and streams

    public void Subscribe()
    {
        (_streams, _liveBingo) = (Service<ILiveStreamManager>(), Service<ILiveBingoManager>());
        _streams.OnRegularLiveStreamStart += ShowLiveStream;
        _streams.OnLiveStreamFinished += HideLiveStream;
        _liveBingo.OnAPIUpdated += EnableLiveBingoAPIButton;
        _liveBingo.OnCMUpdated += EnableLiveBingoCMButton;
        _liveBingo.OnStatusChanged += UpdateStatus;
        _liveBingo.OnTimerUpdated += UpdateTimer;
        _liveBingo.ForceUpdate();
    }

    public void Dispose()
    {
        if (_streams == null || _liveBingo == null) return;
        _streams.OnRegularLiveStreamStart -= ShowLiveStream;
        _streams.OnLiveStreamFinished -= HideLiveStream;
        _liveBingo.OnAPIUpdated -= EnableLiveBingoAPIButton;
        _liveBingo.OnCMUpdated -= EnableLiveBingoCMButton;
        _liveBingo.OnStatusChanged -= UpdateStatus;
        _liveBingo.OnTimerUpdated -= UpdateTimer;
        (_streams, _liveBingo) = (null, null);
    }

    protected override void OnDestroy() => Dispose();

    void ShowLiveStream() => Put(buttonLiveStream, true);
    void HideLiveStream() => Put(buttonLiveStream, false);

    void EnableLiveBingoAPIButton(LiveBingoResponse response) => InitLiveBingoButton(new() { openLiveBingo = "true" });
    void EnableLiveBingoCMButton(LiveBingoFeature feature) => InitLiveBingoButton(feature.CallToAction?.buttonAction);

    /// <summary>The first announcement counts.</summary>
    void InitLiveBingoButton(ButtonAction? action)
    {
        if (_liveBingoButtonAction != null) return;
        _liveBingoButtonAction = action;
        UpdateTimer(-1);
        PutLiveBingo(true);
    }

    /// <summary>Mostly the next game is known at once: until then the button keeps its place, so that its neighbours don't move.</summary>
    void PutLiveBingo(bool visible)
    {
        _liveBingoEnds?.Cancel();
        _liveBingoEnds = visible || !buttonLiveBingo.Node.Active ? null : Delay.Call(2, () =>
        {
            if (!Destroyed) Put(buttonLiveBingo, false);
        });
        if (visible) Put(buttonLiveBingo, true);
    }

    void UpdateStatus(string status)
    {
        if (status is "inactive" or "precountdown" or "countdown" or "live" or "started") PutLiveBingo(status != "inactive");
        if (status is "precountdown" or "live" or "started") UpdateTimer(-1);
    }

    /// <param name="seconds">Below 1: none.</param>
    void UpdateTimer(int seconds)
    {
        var text = seconds < 1 ? Text("LB_LIVE") : LiveButton.FormatTime(seconds);
        if (text != _liveBingoText) buttonLiveBingo.SetText(_liveBingoText = text);
    }

    // ---- the foot of the screen

    /// <param name="minLevel">Below it the button tells when the games open.</param>
    public void ShowCasinoButton(bool enabled, int level, int minLevel)
    {
        var open = level >= minLevel;
        buttonMinigames.SetText(open ? Text("LB_CASINO_CASINO_TITLE") : $"{Text("LB_CARD_STATE_LOCKED")} {minLevel}");
        Put(buttonMinigames, enabled);
        buttonMinigames.Node.Get<MinigamesButtonController>()!.SetUnlocked(open);
    }

    public override void SetBanners(IReadOnlyList<BannerController> banners)
    {
        base.SetBanners(banners);
        _offers = [.. banners.Select(b => b.View.Node)];
        Arrange();
    }

    void Put(Button button, bool visible)
    {
        if (button.Node.Active == visible) return;
        button.SetActive(visible);
        Arrange();
    }

    /// <summary>With nothing at the foot of the screen, the rooms take its place.</summary>
    void Arrange()
    {
        FitBanners();
        bannersContainer.Active = bannersContainer.Children.Any(c => c.Active);
        panelRoomlistContainer.Inside(top: 56, bottom: bannersContainer.Active || dock.Children.Any(c => c.Active) ? DockHeight : 30);
    }

    protected override void OnRectChanged() => FitBanners();

    /// <summary>
    /// Where there is little room beside the tiles, the banners are smaller. Those that nobody could read any more wait for more room;
    /// the event's is always there.
    /// </summary>
    void FitBanners()
    {
        var free = Node.Width - 2 * 22 - dock.Children.Count(c => c.Active) * 114;
        var width = eventButton.Node.Active ? eventButton.Node.Width : 0;
        foreach (var banner in _offers.Where(b => b.Exists()))
        {
            var with = width + (width > 0 ? BannerGap : 0) + banner.Width;
            banner.Active = width == 0 || with * SmallestBanner <= free;
            if (banner.Active) width = with;
        }
        bannersContainer.Width = width;
        bannersContainer.Scale = new(Math.Clamp(free / Math.Max(1, width), SmallestBanner, 1));
    }

    [ViewSample("bingolobby_interface")]
    static void Sample(Node node)
    {
        var view = node.Get<ScreenLobbyMobileView>()!;
        Templates.Build("Background", view.backgroundContainer);
        Templates.FillSample("Carousel/RoomListCarousel", Templates.Build("Carousel/RoomListCarousel", view.panelRoomlistContainer)!);
        view.buttonRoomlist.SetText(Text("LB_ALL_ROOMS"));
        foreach (var (button, key) in new[]
            {
                (view.buttonLiveStream, "LB_LIVESTREAM_TILE"), (view.videoItem, "LB_FREE_COINS"),
                (view.buttonNews, "LB_NEWS_NEWS_BUTTON")
            }) button.SetText(Text(key));
        view.buttonWOF.Node.Active = false;
        view.buttonLiveBingo.SetActive(false);
        view.buttonNewsNotification.Text = "3";
        view.ShowCasinoButton(true, 4, 5);
        view.Arrange();
    }
}
