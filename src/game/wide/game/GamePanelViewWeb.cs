using Orb.Bingo.Layout;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Game.Kit;

namespace Orb.Bingo.Game;

/// <summary>The round: all around the cards lies the lotto pane, and above both what needs the whole place for a while.</summary>
public class GamePanelViewWeb : GamePanelBaseView
{
    const float Left = 12, Top = 189, Width = 1002, Height = 657;

    /// <summary>Of the panels beside the side games.</summary>
    const float NarrowWidth = 464;

    Node lotto = null!, fullScreen = null!, sideGames = null!;
    [NotCopied] SideHolderView? column;

    /// <summary>Reaches over the right column, too.</summary>
    public Node BallsOverviewContainer { get; private set; } = null!;

    /// <summary>Over the mascot, and behind the results.</summary>
    public Node LiveStreamLayer { get; private set; } = null!;

    [ViewTemplate("game/ScreenGame_windows")]
    static Node Build()
    {
        var node = new Node("ScreenGame").Stretch();
        var view = node.Add<GamePanelViewWeb>();
        view._themeContainer = Kit.Group(node, "Theme");
        view.lotto = Kit.Group(node, "Lotto");
        view._container = Kit.Group(node, "Panels").At(Left, Top, Width, Height);
        view.LiveStreamLayer = Kit.Group(node, "LiveStream");
        view.fullScreen = Kit.Group(node, "FullScreen");
        view.sideGames = Kit.Group(node, "SideGames");
        view.BallsOverviewContainer = Kit.Group(node, "BallsOverview");
        return node;
    }

    public static GamePanelViewWeb Create(Container container)
    {
        var view = Env.GetPrefab<GamePanelViewWeb>("game/ScreenGame")!;
        container.InjectTree(view.Node);
        return view;
    }

    /// <summary>Leaves the right column free.</summary>
    public void SetOffset(int offset)
    {
        Node.Stretch(right: offset);
        _themeContainer.Stretch(right: -offset);
        BallsOverviewContainer.Stretch(right: -offset);
        sideGames.Stretch(right: -offset);
    }

    public void AddLottoPane(Node pane) => pane.SetParent(lotto);

    /// <summary>Nothing of it looks out from behind a panel that has its place.</summary>
    public void ShowLottoPane(bool shown) => lotto.Active = shown;

    /// <summary>In place of the cards. Where it hasn't the width that it needs, it gets smaller.</summary>
    public void AddWaitingPanel(Node panel, float width)
    {
        AddPanel(panel);
        ScaledBox.On(panel, width, Height);
    }

    /// <summary>Takes a panel that covers the lotto pane as well.</summary>
    public void AddFullScreenPanel(Node panel) => AddPanel(panel, fullScreen);

    /// <summary>Over the mascot and the last cards.</summary>
    public void AddStaffChat(Node chat) => chat.SetParent(Node);

    /// <summary>Beside the round, and as high.</summary>
    public void AddSideHolder(SideHolder holder)
    {
        column = holder.View!;
        column.Node.SetParent(Node);
        column.Node.AnchoredPosition = new(SideHolderView.Width, 0);
        BallsOverviewContainer.Index = Node.Children.Count - 1;
    }

    /// <summary>Their window lies over all but the cards and the balls, which the player can still look up.</summary>
    public void AddSideGames(Node window)
    {
        window.SetParent(sideGames);
        foreach (var layer in (Node[])[sideGames, BallsOverviewContainer]) layer.Index = Node.Children.Count - 1;
    }

    /// <summary>The cards draw together beside the open window; its bar, when it is put aside, has a place below the players.</summary>
    public void MakeRoom(bool forWindow, bool forBar)
    {
        _container.At(Left, Top, forWindow ? NarrowWidth : Width, Height);
        column?.LeaveFoot(forBar);
    }
}
