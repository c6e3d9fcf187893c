using Orb.Bingo.Game;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Client.content;

/// <summary>The right column of the game: the chat above the players of the room.</summary>
public class SideHolder : SimplePresenter<SideHolderView>
{
    protected override SideHolderView CreateView(params object?[] parameters) => SideHolderView.Create(this);

    public void AddChat(Node chat) => view!.AddChat(chat);
    public void AddPlayerList(Node table) => view!.AddPlayerList(table);
    public void SetActive(bool active) => view!.Node.Active = active;
    public void UpdateTheme() => view!.UpdateTheme();
}

public class SideHolderView : RectTransformPanel
{
    /// <summary>Of the column; the game takes the rest.</summary>
    public const int Width = 340;
    const string Template = "social/holder_rightside", THEME_BACKGROUND = "SideHolderBackground";

    Node themeContainer = null!, chatContainer = null!, _playerListContainer = null!;
    [NotCopied] Node? _currentBg;
    [NotCopied] int themeTurn;
    [NotCopied] SideHolder _presenter = null!;

    [Inject] readonly GameManagerConfig _config = null!;
    [Inject] readonly AssetBundleThemeGame _theme = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("holder_rightside").Dock(1, 1, 0, 0, Width, ContentPaneWebView.Height - Bingo.Header.HeaderBase.HEIGHT);
        var view = node.Add<SideHolderView>();
        view.themeContainer = Kit.Group(node, "Theme");
        view._playerListContainer = Kit.Sea(node, "playerListStub", 16).At(8, 502, 324, 344);
        view.chatContainer = Kit.Group(node, "Chat").At(8, 22, 324, 468);
        Kit.Sea(view.chatContainer, "Empty", 16);
        return node;
    }

    public static SideHolderView Create(SideHolder presenter)
    {
        var view = Env.GetPrefab<SideHolderView>(Template)!;
        Container.Root!.InjectTree(view.Node);
        view._presenter = presenter;
        return view;
    }

    /// <summary>Both fill their places, 324 × 468 and 324 × 344.</summary>
    internal void AddChat(Node chat)
    {
        chatContainer.DestroyChildren();
        Fill(chatContainer, chat);
    }

    internal void AddPlayerList(Node table) => Fill(_playerListContainer, table);

    /// <summary>So high is the free strip below the players.</summary>
    public const int Foot = 44;

    internal void LeaveFoot(bool free) => _playerListContainer.At(8, 502, 324, free ? 344 - Foot : 344);

    static void Fill(Node place, Node view)
    {
        view.SetParent(place);
        view.Stretch();
    }

    /// <summary>What the room's theme has for the column, else the game's own, which is plain.</summary>
    public void UpdateTheme()
    {
        _currentBg?.Destroy();
        _currentBg = null;
        var turn = ++themeTurn;
        if (!_config.EnableRoomThemeLoad) return;
        _theme.LoadPrefab((found, _) =>
        {
            // A late one may belong to a room that the player has left.
            if (turn != themeTurn || Destroyed) return;
            _currentBg = found?.Clone() ?? Templates.Build("game/" + THEME_BACKGROUND);
            _currentBg?.SetParent(themeContainer);
        }, THEME_BACKGROUND);
    }

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        var view = node.Get<SideHolderView>()!;
        view.AddChat(Kit.Sea(node, "SampleChat", 16));
    }
}
