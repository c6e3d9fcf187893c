using Orb.Bingo.Coins;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.ActiveItems;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.Prizes;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Common.Util;
using Orb.Framework.Core.Timers;
using Orb.Game.Kit;

namespace Orb.Bingo.Game;

/// <summary>A countdown of a waiting panel. It takes a timer only while it runs.</summary>
sealed class PanelCountdown(TimerPool _timerPool, WaitingPanelWebView _view)
{
    ITimer? timer;

    public void Start(int seconds)
    {
        _view.SetTime(seconds);
        if (timer == null) (timer = _timerPool.Get()).TimeLeftUpdatedEvent += Show;
        timer.StartTimer(Epoch.Current + seconds, Stop);
    }

    void Show(long left)
    {
        if (left < 0) Stop();
        else _view.SetTime((int)left);
    }

    public void Stop()
    {
        if (timer is not { } old) return;
        timer = null;
        old.TimeLeftUpdatedEvent -= Show;
        _timerPool.Put(old);
    }
}

public class WaitingForNextRoundPanelWeb : WaitingForNextRoundPanelBase
{
    readonly PanelCountdown countdown;

    public WaitingForNextRoundPanelWeb(TimerPool timerPool) => countdown = new(timerPool, (WaitingPanelWebView)view!);

    public void Setup(int seconds) => countdown.Start(seconds);

    public override void Hide()
    {
        base.Hide();
        countdown.Stop();
    }
}

public class WaitingForConsolationRoundPanelWeb : WaitingForConsolationRoundPanelBase
{
    readonly PanelCountdown countdown;

    public WaitingForConsolationRoundPanelWeb(TimerPool timerPool) => countdown = new(timerPool, (WaitingPanelWebView)view!);

    public void Setup(long pot, int seconds)
    {
        Setup(pot);
        countdown.Start(seconds);
    }

    public override void Hide()
    {
        base.Hide();
        countdown.Stop();
    }
}

public class WaitingPanelWebView : WaitingPanelView
{
    ClockLook time = null!;
    [NotCopied] int longest;

    [ViewTemplate("game/WaitingPanel_windows")]
    static Node Build()
    {
        var node = Build<WaitingPanelWebView>(host: false);
        var view = node.Get<WaitingPanelWebView>()!;
        view.time = Kit.Clock(view.Board, "Time").Centred(136, 193, 168);
        return node;
    }

    public void SetTime(int seconds)
    {
        longest = seconds > 0 ? Math.Max(longest, seconds) : 0;
        time.Show(seconds, longest);
    }

    [ViewSample("game/WaitingPanel_windows")]
    static void Sample(Node node)
    {
        var view = node.Get<WaitingPanelWebView>()!;
        view.SetTexts(Text("LB_WAITING_FOR_NEXT_ROUND_TITLE"), Text("LB_WAITING_FOR_NEXT_ROUND_MESSAGE"));
        view.SetTime(14);
    }
}

/// <summary>Too few players are in the room. Each of them has a place, and others are free.</summary>
public class WaitingForPlayersPanelWeb : Presenter<WaitingForPlayersPanelWebView>, IGamePanelComponent
{
    readonly IPlayerListManager _players;
    readonly IPlayerListActiveItemsManager _items;

    public WaitingForPlayersPanelWeb(IPlayerListManager players, IPlayerListActiveItemsManager items, IPlayerListCoinsManager coins)
    {
        (_players, _items) = (players, items);
        view = Env.GetPrefab<WaitingForPlayersPanelWebView>("game/waitingForPlayersPanel/WaitingForPlayersPanel")!;
        view.CoinsOf = id => coins.GetPlayerCoins(id);
        players.PlayerAdded += (player, _) => view.AddPlayer(player);
        players.PlayerRemoved += view.RemovePlayer;
    }

    public event Action? OnHide;
    public string? DefaultThemeBackgroundPath => "game/cardPanel/";

    /// <summary>The player had cards for a round that doesn't take place.</summary>
    public bool PaidBack { get; set; }
    public bool IsVisible => view!.Node.Active;

    public void Show()
    {
        _items.PlayerActiveItemUpdatedEvent -= UpdateFrame;
        _items.PlayerActiveItemUpdatedEvent += UpdateFrame;
        view!.Show(_players.GetPlayers(), PaidBack);
        view.Node.Active = true;
    }

    public void Hide()
    {
        _items.PlayerActiveItemUpdatedEvent -= UpdateFrame;
        view!.Node.Active = false;
        OnHide?.Invoke();
    }

    void UpdateFrame(int player, int type, long item)
    {
        if (type == _items.CommonAvatarFrameTypeId) view!.UpdatePlayerAvatarFrame(player);
    }
}

public class WaitingForPlayersPanelWebView : RectTransformPanel
{
    const int Places = 6, Columns = 3;
    const float Width = 760, Item = 230, ItemHeight = 76, Gap = 11, TextTop = 58, TextHeight = 124, Foot = 22;

    readonly WaitingPanePlayerItem[] items = new WaitingPanePlayerItem[Places];
    Node board = null!;
    Label text = null!;

    /// <summary>What a player has.</summary>
    internal Func<int, long> CoinsOf { get; set; } = static _ => 0;

    [ViewTemplate("game/waitingForPlayersPanel/WaitingForPlayersPanel_windows")]
    static Node Build()
    {
        var node = new Node("WaitingForPlayersPanel").Stretch();
        var view = node.Add<WaitingForPlayersPanelWebView>();
        var board = view.board = Kit.Stall(node);
        Kit.Title(board, Text("LB_TITLE_PLEASE_WAIT"), 520, 300).Node.Parent!.AnchoredPosition = new(0, 16);
        view.text = Kit.Paragraph(board, "", Fonts.Heading, Hue.Ink, Align.Center).At(30, TextTop, Width - 60, TextHeight);
        view.text.Upright = Upright.Middle;
        for (var i = 0; i < Places; i++) view.items[i] = WaitingPanePlayerItem.Build(board);
        return node;
    }

    public void Show(IEnumerable<BasicPlayer> players, bool paidBack)
    {
        var needed = Math.Min(Places, WaitingForPlayersPanelMobile.PlayersNeeded);
        text.Text = WaitingForPlayersPanelMobile.Explain(paidBack);
        Arrange(needed);
        var present = players.Take(Places).ToArray();
        for (var i = 0; i < Places; i++)
        {
            items[i].Node.Active = i < needed;
            items[i].SetPlayer(present.ElementAtOrDefault(i), CoinsOf);
        }
    }

    /// <summary>The places stand in the middle of a board that has no room for more.</summary>
    void Arrange(int places)
    {
        var (rows, columns) = ((places + Columns - 1) / Columns, Math.Min(Columns, places));
        var left = (Width - columns * (Item + Gap) + Gap) / 2;
        for (var i = 0; i < Places; i++)
            items[i].At(left + i % Columns * (Item + Gap), TextTop + TextHeight + i / Columns * (ItemHeight + Gap), Item, ItemHeight);
        board.Dock(.5f, .5f, 0, 0, Width, TextTop + TextHeight + rows * (ItemHeight + Gap) + Foot);
    }

    public void AddPlayer(BasicPlayer player)
    {
        if (Array.Exists(items, i => i.Player?.Id == player.Id)) return;
        Array.Find(items, i => i.Player == null)?.SetPlayer(player, CoinsOf);
    }

    public void RemovePlayer(long id) => Find(id)?.SetPlayer(null, CoinsOf);
    public void UpdatePlayerAvatarFrame(int id)
    {
        if (Find(id) is { } item) item.SetPlayer(item.Player, CoinsOf);
    }
    WaitingPanePlayerItem? Find(long id) => Array.Find(items, i => i.Player?.Id == id);

    [ViewSample("game/waitingForPlayersPanel/WaitingForPlayersPanel_windows")]
    static void Sample(Node node)
    {
        Env.Put("MINIMUM_PLAYERS_TO_START_GAME", 4);
        node.Get<WaitingForPlayersPanelWebView>()!.Show([new BasicPlayer(name: "Tessa"), new BasicPlayer(name: "Captain_Bo")],
            paidBack: true);
    }
}

/// <summary>One place, with the player who has taken it.</summary>
public class WaitingPanePlayerItem : RectTransformPanel
{
    Still background = null!;
    Node contentObject = null!;
    Label playerName = null!;
    Caption amount = null!;
    AvatarLook avatar = null!;

    public BasicPlayer? Player { get; private set; }

    internal static WaitingPanePlayerItem Build(Node parent)
    {
        var item = new Node("Place", parent).Add<WaitingPanePlayerItem>();
        item.background = Kit.Piece(item.Node, "Ground", static (_, _) => { });
        item.contentObject = Kit.Group(item.Node, "Player");
        item.avatar = Kit.Avatar(item.contentObject, "").At(10, 10, 54, 54);
        item.playerName = Kit.Text(item.contentObject, "", Fonts.Strong, Hue.Ink, Align.Left, "Name").At(76, 12, 146, 26);
        item.amount = Kit.Caption(item.contentObject, "coin", "", Fonts.Label, Hue.InkSoft, Align.Left, 20, 5, "Coins").At(76, 38, 146, 24);
        return item;
    }

    public void SetPlayer(BasicPlayer? player, Func<int, long> coinsOf)
    {
        Player = player;
        contentObject.Active = player != null;
        var taken = player != null;
        background.Show((c, r) =>
        {
            if (taken) Orb.Game.Kit.Recipes.Panel.Paper(c, r, 14);
            else Orb.Game.Kit.Recipes.Panel.Well(c, r, 14, Hue.Paper300);
        }, 12, ("waiting place", taken));
        if (player == null) return;
        avatar.Show(player);
        playerName.Text = player.Name;
        amount.Text = CoinsExtensions.MoneyToString(coinsOf(player.Id));
    }
}
