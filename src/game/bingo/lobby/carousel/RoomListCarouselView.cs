using System.Collections;
using Orb.Bingo.Room.RuleSet;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

public class RoomListCarouselView : RectTransformPanel, IDisposable
{
    public Toggle toggleAuto = null!, toggleManual = null!, toggleModeMania = null!, toggleNinetyBall = null!;
    public Button toggleFavorites = null!, modeManiaBackButton = null!;
    public RoomListToggleItem _roomListToggleItem = null!;
    public Label modeTitle = null!;
    public Node _middleContainer = null!, _modeButtonsContainer = null!, _backButtonContainer = null!;

    [Inject] readonly RoomListConfig _config = null!;

    public event Action? OnFavoritesClicked, BackButtonClicked;
    public event Action<RoomListTab>? ToggleChanged;

    public Node MiddleContainer => _middleContainer;

    [ViewTemplate("Carousel/RoomListCarousel")]
    static Node Build()
    {
        var node = new Node("RoomListCarousel").Stretch();
        var view = node.Add<RoomListCarouselView>();
        view._middleContainer = Kit.Group(node, "Middle").Inside(top: 62, bottom: 12);

        // The lobby puts one more button beside them.
        view._modeButtonsContainer = new Node("Tabs", node).Dock(.5f, 1, -71, -14, 676, 46);
        var tabs = Kit.Tabs(view._modeButtonsContainer, TabKind.Pill).At(0, 0, 620, 46);
        view.toggleManual = tabs.Add("LB_MANUAL");
        view.toggleAuto = tabs.Add("LB_AUTOMATIC");
        view.toggleModeMania = tabs.Add("LB_MODE_MANIA");
        view.toggleNinetyBall = tabs.Add("LB_NINETY_BALL");
        view.toggleFavorites = Kit.IconButton(view._modeButtonsContainer, "star", fill: .68f, name: "Favorites").At(630, 0, 46, 46);
        view._roomListToggleItem = RoomListToggleItem.Build(view.toggleAuto);

        view._backButtonContainer = new Node("Back", node).Dock(.5f, 1, -71, -14, 676, 46);
        view.modeManiaBackButton =
            Kit.Button(view._backButtonContainer, "", ButtonHue.DarkBlue, icon: "back", size: 17, name: "BackToModes").At(0, 0, 182, 46);
        view.modeTitle =
            Kit.Text(Kit.Sea(view._backButtonContainer, "Mode", 23, .95f).At(192, 0, 484, 46), "", Fonts.Subtitle, Hue.SunLight)
                .Inside(20, 0, 20);
        return node;
    }

    protected override void OnWake()
    {
        toggleAuto.Changed += ToggleAutoChangedHandler;
        toggleManual.Changed += ToggleManualChangedHandler;
        toggleModeMania.Changed += ToggleModeManiaChangedHandler;
        toggleNinetyBall.Changed += ToggleNinetyBallChangedHandler;
        modeManiaBackButton.Clicked += () => BackButtonClicked?.Invoke();
        toggleAuto.SetText(Text("LB_AUTOMATIC"));
        toggleManual.SetText(Text("LB_MANUAL"));
        toggleModeMania.SetText(Text("LB_MODE_MANIA"));
        toggleNinetyBall.SetText(Text("LB_NINETY_BALL"));
        modeManiaBackButton.SetText(Text("LB_MODE_MANIA"));
        // Seen alone, it has no settings.
        toggleModeMania.Node.Active = _config?.EnableModeManiaTab ?? true;
        toggleNinetyBall.Node.Active = _config?.EnableNinetyBallTab ?? true;
        ShowModeButtonsContainer();
    }
    void ToggleManualChangedHandler(bool on) => Choose(on, RoomListTab.Manual);
    void ToggleAutoChangedHandler(bool on) => Choose(on, RoomListTab.Auto);
    void ToggleModeManiaChangedHandler(bool on) => Choose(on, RoomListTab.ModeMania);
    void ToggleNinetyBallChangedHandler(bool on) => Choose(on, RoomListTab.NinetyBall);
    void Choose(bool on, RoomListTab tab)
    {
        if (on) ToggleChanged?.Invoke(tab);
    }

    /// <summary>Moves the tabs without telling anybody.</summary>
    public void SetTab(RoomListTab tab)
    {
        if (tab is RoomListTab.None or RoomListTab.Favorites) return;
        toggleAuto.SetWithoutEvent(tab == RoomListTab.Auto);
        toggleManual.SetWithoutEvent(tab == RoomListTab.Manual);
        toggleModeMania.SetWithoutEvent(tab == RoomListTab.ModeMania);
        toggleNinetyBall.SetWithoutEvent(tab == RoomListTab.NinetyBall);
    }

    public void ShowModeButtonsContainer() => (_modeButtonsContainer.Active, _backButtonContainer.Active) = (true, false);

    public void ShowBackContainer(GameMode gameMode)
    {
        (_modeButtonsContainer.Active, _backButtonContainer.Active) = (false, true);
        modeTitle.Text = Text(gameMode switch
        {
            GameMode.Millionaire => "LB_MODE_MILLIONAIRE",
            GameMode.Turbo => "LB_MODE_TURBO",
            GameMode.SinglePrize => "LB_MODE_SINGLE_PRIZE",
            GameMode.NinetyBall => "LB_NINETY_BALL",
            _ => "LB_MODE_MANIA"
        });
    }

    public void ShowFavorites() => toggleFavorites.Clicked += FavoritesClicked;
    public void HideFavorites() => toggleFavorites.Node.Active = false;
    void FavoritesClicked() => OnFavoritesClicked?.Invoke();

    public IEnumerator UnlockToggleAuto() => _roomListToggleItem.UnlockToggleAuto();

    public void Dispose()
    {
        if (!Destroyed) Node.Destroy();
    }

    [ViewSample("Carousel/RoomListCarousel")]
    static void Sample(Node node)
    {
        var view = node.Get<RoomListCarouselView>()!;
        view.SetTab(RoomListTab.Manual);
        Templates.FillSample("Carousel/Scroll/ScrollContainer", Templates.Build("Carousel/Scroll/ScrollContainer", view.MiddleContainer)!);
    }
}
