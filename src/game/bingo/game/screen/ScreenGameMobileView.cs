using Orb.Bingo.Coins;
using Orb.Bingo.Window.Waiting;
using Orb.Common.Chat;
using Orb.Common.Game;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Game;

/// <summary>
/// Two columns: the round on the left, tabs on the right. Most of it are empty places, which the features fill; their sizes stand
/// in the folder's README.
/// </summary>
public class ScreenGameMobileView : GamePanelBaseView
{
    Label price = null!, daubing = null!;
    Node tall = null!;

    public Node LeaveRoomContainer { get; private set; } = null!;
    public Node TubeContainer { get; private set; } = null!;
    public Node AutoBuyContainer { get; private set; } = null!;
    public Node LayoutSelectorContainer { get; private set; } = null!;
    public Node PrizesContainer { get; private set; } = null!;
    public Node RoundIntroContainer { get; private set; } = null!;
    public Node CardsContainer => _container;
    public Node OverlayContainer { get; private set; } = null!;
    public SidePanel SidePanel { get; private set; } = null!;
    public PlayerBar PlayerBar { get; private set; } = null!;

    [ViewTemplate("game/GamePanel")]
    static Node Build()
    {
        var node = new Node("GamePanel").Stretch();
        var view = node.Add<ScreenGameMobileView>();
        Node Place(string name, float x, float y, float width, float height) => Kit.Group(node, name).At(x, y, width, height);

        view._themeContainer = Kit.Group(node, "Theme");
        view.LeaveRoomContainer = Place("LeaveRoom", 12, 10, 56, 56);
        view.BuildRoomSign(node);
        view.TubeContainer = Place("Tube", 238, 8, 580, 62);
        view.AutoBuyContainer = Place("AutoBuy", 830, 10, 56, 56);
        view.LayoutSelectorContainer = Place("LayoutSelector", 896, 10, 56, 56);
        view.PrizesContainer = Place("Prizes", 12, 80, 940, 54);
        view.RoundIntroContainer = Place("RoundIntro", 12, 76, 940, 66);
        view._container = Place("Panels", 12, 152, 940, 590);
        view.tall = Place("TallPanels", 12, 84, 940, 658);

        view.PlayerBar = PlayerBar.Build(node);
        view.SidePanel = SidePanel.Build(Place("SidePanel", 964, 64, 360, 678));
        view.OverlayContainer = Kit.Group(node, "Overlay");
        return node;
    }

    void BuildRoomSign(Node node)
    {
        var sign = Kit.Sign(node, "Room", bolts: false).At(80, 11, 146, 54);
        Kit.Icon(sign, "coin").Centred(28, 27, 34);
        price = Kit.Text(sign, "", Fonts.Amount.At(23), Hue.SunLight, Align.Left, "Price").At(50, 7, 86, 25);
        daubing = Kit.Text(sign, "", Fonts.Small.At(14), Hue.Sea200, Align.Left, "Daubing").At(50, 30, 88, 17);
    }

    /// <summary>Shows what a card costs here, and who daubs it.</summary>
    public void ShowRoom(int cardPrice, DaubingMode mode)
    {
        price.Text = CoinsExtensions.MoneyToString(cardPrice);
        daubing.Text =
            Text(mode == DaubingMode.AutoScratch
                ? "LB_ROOMLIST_AUTO_HEADER"
                : "LB_ROOMLIST_MANU_HEADER");
    }

    /// <summary>Takes a panel that also covers the place of the prizes.</summary>
    public void AddTallPanel(Node panel) => AddPanel(panel, tall);

    /// <summary>The prizes give way to tall panels.</summary>
    public void ArrangePrizes() => PrizesContainer.Active = !tall.Children.Any(p => p.Active);

    /// <param name="share">What remains of the height for the chat.</param>
    public void ShowAboveChat(Node? show, float share)
    {
        foreach (var chat in SidePanel.Node.All<ChatViewBase>(inactive: true)) chat.SetLiveStreamSize(share);
        if (show == null) return;
        show.SetParent(SidePanel.Node);
        show.At(10, 60, SidePanel.Node.Width - 20, (SidePanel.Node.Height - 50) * (1 - share) - 12);
    }

    [ViewTemplate("game/LoadingScreen")]
    static Node BuildLoadingScreen()
    {
        var node = new Node("LoadingScreen").Stretch();
        Kit.Dim(node);
        HoppingLetters.Build(node);
        Kit.Text(node, "", Fonts.Title, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 3)).At(267, 430, 800, 40)
            .Localize("LB_RECEIVING_ROOM_INFO");
        return node;
    }

    /// <summary>A round with six cards, and the players beside them.</summary>
    [ViewSample("game/GamePanel")]
    static void Sample(Node node)
    {
        var view = node.Get<ScreenGameMobileView>()!;
        view.ShowRoom(1_000_000, DaubingMode.Manual);
        view.PlayerBar.Node.GetInChildren<PillLook>()!.Text = "47,950";
        (view.PlayerBar.Node.GetInChildren<LevelLook>()!.Level, view.PlayerBar.Node.GetInChildren<LevelLook>()!.Bar.Value) = (24, .6f);
        foreach (var (template, place) in new[]
            {
                ("Prefabs/mobile/LeaveRoomButton", view.LeaveRoomContainer), ("game/AutoBuySelection", view.AutoBuyContainer),
                ("game/LayoutSelector", view.LayoutSelectorContainer)
            })
            Templates.Build(template, place);
        foreach (var (template, place) in new[]
            { ("Classic/0/PrizePanel_Manual", view.PrizesContainer), ("Common/Classic/GridCardLayout", view.CardsContainer) })
            Fill(template, place).Stretch();
        var tube = Templates.Build("BallTube", view.TubeContainer)!;
        SampleRound.Services().InjectTree(tube);
        tube.Get<Balls.Tube.BallsTubeView>()!.AddLastDrawnBalls([12, 63, 0, 38, 51]);
        // Headers are made before they are seen.
        view.SidePanel.Node.Active = false;
        view.SidePanel.Fill([new SampleTab()]);
        view.SidePanel.Node.Active = true;
    }

    static Node Fill(string template, Node place)
    {
        var part = Templates.Build(template, place)!;
        Templates.FillSample(template, part);
        return part;
    }

    sealed class SampleTab : ISidePanelFeature, IGamePanelTab
    {
        public TabType Tab => TabType.PlayerList;
        public void SetActive(bool enabled) { }

        public IGamePanelTab CreateTab(GamePanelHeaderView header, Node container)
        {
            Fill("PlayerProfile", container).At(10, 14, 340, 134);
            Fill("PlayerList", container).Inside(10, 157, 10, 98);
            Fill("RoomInfo", container).Dock(.5f, 0, 0, 10, 340, 80);
            return this;
        }
    }
}
