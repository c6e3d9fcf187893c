using Orb.Bingo.Coins;
using Orb.Bingo.Prizes;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Pool;
using Orb.Game.Kit;

namespace Orb.Bingo.ResultScreen.Mobile;

/// <summary>Everybody who shares a prize.</summary>
public class MoreWinnersView : RectTransformPanel
{
    const int Most = 50;

    readonly List<WinnerPlayerView> rows = [];
    ComponentExpandablePool<WinnerPlayerView> pool = null!;
    PictureLook prizeIcon = null!;
    Label prizeName = null!, playersLabel = null!;
    Caption coins = null!;
    ScrollView scroll = null!;

    public event Action? Closed;

    [ViewTemplate("resultscreen/MoreWinners")]
    static Node Build()
    {
        var node = new Node("MoreWinners").Stretch();
        var view = node.Add<MoreWinnersView>();
        view.pool = new(WinnerPlayerView.Create);
        var head = new Node("Head", node).Add<Still>().WinnerRow(false);
        head.Node.AnchorMin = new(0, 1);
        head.Node.AnchorMax = new(1, 1);
        (head.Node.Pivot, head.Node.SizeDelta, head.Node.AnchoredPosition) = (new(.5f, 1), new(0, 64), default);
        Kit.IconButton(head.Node, "back", clicked: view.Close, name: "Back").Node.Dock(0, .5f, 9, 0, 46, 46).Add<EscapeKey>();
        view.prizeIcon = Kit.Icon(head.Node, "");
        view.prizeIcon.Node.Dock(0, .5f, 68, 0, 46, 46);
        view.prizeName = Kit.Text(head.Node, "", Fonts.Heading, Hue.Ink, Align.Left, "Name").At(124, 9, 230, 28);
        view.playersLabel = Kit.Text(head.Node, "", Fonts.Small, Hue.InkSoft, Align.Left, "Players").At(124, 36, 230, 20);
        view.coins = Kit.Caption(head.Node, "coin", "", Fonts.Heading, Hue.Ink, Align.Right, 30, 6, "Coins").Inside(300, 0, 18);
        view.scroll = Kit.Scroll(node).Inside(0, 72);
        return node;
    }

    void Close()
    {
        foreach (var row in rows) pool.Put(row);
        rows.Clear();
        Closed?.Invoke();
    }

    /// <summary>How many are in the room.</summary>
    public int Players { set => playersLabel.Text = $"{value} {Text("LB_PLAYERS")}"; }

    public void Show(BingoPrizeType type, string name, IReadOnlyList<WinnerPlayer> players)
    {
        (prizeIcon.Source, prizeName.Text, coins.Text) = ("icons/" + PrizeIcons.Of(type), name,
            CoinsExtensions.MoneyToString(players.Sum(p => p.WinBalance)));
        var most = Env.GetInt("MAX_SHOWING_WINNERS_RESULT_SCREEN", Most);
        foreach (var row in rows) pool.Put(row);
        rows.Clear();
        var shown = players.Where((p, i) => i < most || p.YouWon).ToList();
        // The player finds himself without searching.
        if (shown.Find(p => p.YouWon) is { } me)
        {
            shown.Remove(me);
            shown.Insert(Math.Min(1, shown.Count), me);
        }
        foreach (var player in shown)
        {
            var row = pool.Get()!;
            row.Node.SetParent(scroll.Content);
            row.Show(player, rows.Count);
            rows.Add(row);
        }
        scroll.VerticalPosition = 1;
    }

    [ViewSample("resultscreen/MoreWinners")]
    static void Sample(Node view)
    {
        string[] names = ["Emma", "Felix", "Wim", "Marlene", "Captain_Bo", "Tessa", "Jonas", "Lena", "Otis"];
        Kit.Paper(view.Parent!, "Board").At(376, 148, 573, 588).Index = view.Index;
        view.At(394, 166, 537, 552);
        view.Get<MoreWinnersView>()!.Players = 226;
        view.Get<MoreWinnersView>()!.Show(BingoPrizeType.DiagonalRL, Text("LB_DIAGONAL"),
            [.. names.Select((name, i) => new WinnerPlayer(name, 600_000, i % 3 == 1 ? "Harbour Lights" : "", name == "Marlene"))]);
    }
}

public class WinnerPlayerView : RectTransformPanel
{
    Still ground = null!;
    AvatarLook face = null!;
    Label name = null!;
    Caption clan = null!, coins = null!;

    public static WinnerPlayerView Create()
    {
        var node = new Node("Winner").Place(0, 0, 100, 56);
        node.Add<LayoutItem>().PreferredHeight = 56;
        var view = node.Add<WinnerPlayerView>();
        view.ground = node.Add<Still>();
        view.face = Kit.Avatar(node, "", shadow: false);
        view.face.Node.Dock(0, .5f, 10, 0, 40, 40);
        view.name = Kit.Text(node, "", Fonts.Strong, Hue.Ink, Align.Left, "Name").Inside(62, 0, 300);
        view.clan = Kit.Caption(node, "clan", "", Fonts.Small.At(13.5f), Hue.Ink, Align.Left, 19, 4, "Clan").Inside(220, 0, 130);
        view.coins = Kit.Caption(node, "coin", "", Fonts.Strong, Hue.Ink, Align.Right, 24, 5, "Coins").Inside(320, 0, 14);
        return view;
    }

    public void Show(WinnerPlayer player, int index)
    {
        ground.Row(index, own: player.YouWon);
        face.Show(player.Name);
        name.Text = player.Name;
        clan.Icon = player.ClanIcon;
        clan.Text = player.Clan;
        clan.Node.Active = player.Clan != "";
        coins.Text = CoinsExtensions.MoneyToString(player.WinBalance);
    }
}
