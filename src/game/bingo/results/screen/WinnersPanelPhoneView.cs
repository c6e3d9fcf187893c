using Orb.Bingo.Coins;
using Orb.Bingo.Prizes;
using Orb.Bingo.Winners;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.ResultScreen.Mobile;

/// <summary>A player who has won a prize. Without a clan its name is empty.</summary>
public record WinnerPlayer(string Name, long WinBalance, string Clan, bool YouWon, int Badge = 0)
{
    public string ClanIcon => Orb.Common.Clan.Clan.CLANS_BADGE_PREFIX + Badge;
}

/// <summary>The prizes of the round with their winners. One that several players share leads to the list of them.</summary>
public class WinnersPanelPhoneView : RectTransformPanel
{
    const float Gap = 7, MaxHeight = 92;

    readonly Dictionary<BingoPrizeType, WinnersPrizePhoneView> prizes = [];
    readonly Dictionary<BingoPrizeType, List<WinnerPlayer>> players = [];
    Node list = null!;
    MoreWinnersView moreWinners = null!;

    [ViewTemplate("resultscreen/WinnersPanelPhone")]
    static Node Build()
    {
        var node = new Node("Winners").Stretch();
        var view = node.Add<WinnersPanelPhoneView>();
        view.list = Kit.Group(node, "List");
        view.moreWinners = Templates.Build("resultscreen/MoreWinners", node)!.Get<MoreWinnersView>()!;
        view.moreWinners.Closed += () => view.ShowList(true);
        view.ShowList(true);
        return node;
    }

    void ShowList(bool shown) => (list.Active, moreWinners.Node.Active) = (shown, !shown);

    /// <summary>Makes a row for each prize. Nobody has won them yet.</summary>
    public void SetConfig(IReadOnlyList<BingoPrizeType> types)
    {
        foreach (var row in prizes.Values) row.Node.Destroy();
        prizes.Clear();
        players.Clear();
        foreach (var type in types)
        {
            var row = prizes[type] = WinnersPrizePhoneView.Create(list, type);
            players[type] = [];
            row.ShowWinners += ShowMoreWinners;
            row.SetGameState();
        }
        ShowList(true);
        Arrange();
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Arrange()
    {
        if (prizes.Count == 0) return;
        var height = Math.Min(MaxHeight, (list.Size.Y - Gap * (prizes.Count - 1)) / prizes.Count);
        var y = 0f;
        foreach (var row in prizes.Values)
        {
            row.Node.Place(0, y, list.Size.X, height);
            y += height + Gap;
        }
    }

    /// <summary>A winner of a prize that the round doesn't have is left out.</summary>
    public void AddPlayer(BingoPrizeType type, WinnerPlayer player)
    {
        if (!prizes.TryGetValue(type, out var row)) return;
        players[type].Add(player);
        if (players[type] is [var alone]) row.SetSingleWinnerState(alone);
        else row.SetMoreWinnersState(players[type]);
    }

    public bool ShowsClans { get; set; } = true;
    public int PlayersInRoom { set => moreWinners.Players = value; }

    public void Show(SRoundResultSync result, IReadOnlyList<BingoPrizeType> types, string me)
    {
        SetConfig(types);
        foreach (var p in result.Players)
            AddPlayer(PrizeRows.Of(p.place), new(p.name ?? "", p.gainMoney, p.clanAvatarId < 0 || !ShowsClans ? "" : p.clanName ?? "",
                p.name == me, Math.Max((sbyte)0, p.clanAvatarId)));
    }

    void ShowMoreWinners(BingoPrizeType type)
    {
        if (players[type].Count < 2) return;
        moreWinners.Show(type, prizes[type].PrizeName, players[type]);
        ShowList(false);
    }
}

/// <summary>A prize: what it was worth, and who has it.</summary>
public class WinnersPrizePhoneView : RectTransformPanel
{
    const int Faces = 3;

    BingoPrizeType type = BingoPrizeType.None;
    Still ground = null!;
    Node winner = null!, avatars = null!, star = null!, arrow = null!;
    Label name = null!, winnerName = null!;
    Caption clan = null!, coins = null!;
    Button button = null!;

    public event Action<BingoPrizeType>? ShowWinners;
    public string PrizeName => name.Text;

    /// <summary>Of the first winner's picture. The prizes of ninety balls have longer names.</summary>
    float Middle => type is BingoPrizeType.NinetyBall1Line or BingoPrizeType.NinetyBall2Line or BingoPrizeType.NinetyBall3Line ? 206 : 188;

    public static WinnersPrizePhoneView Create(Node parent, BingoPrizeType type)
    {
        var node = new Node("Prize_" + type, parent).Stretch();
        var view = node.Add<WinnersPrizePhoneView>();
        view.type = type;
        view.ground = node.Add<Still>();
        view.ground.HitTarget = true;
        view.button = node.Add<Button>();
        view.button.Clicked += () => view.ShowWinners?.Invoke(type);
        Kit.Icon(node, PrizeIcons.Of(type)).Node.Dock(0, .5f, 11, 0, 46, 46);
        view.name = Kit.Text(node, new PrizesLocalizationManager(LocalizationManager.Instance).GetNonClassicBingoPrizeName(type, false),
            Fonts.Heading.At(19), Hue.Ink, Align.Left, "Name");
        view.name.Node.Dock(0, .5f, 66, 0, view.Middle - 102, 30);
        view.winner = Kit.Group(node, "Winner");
        view.avatars = Kit.Group(view.winner, "Avatars");
        view.winnerName = Kit.Text(view.winner, "", Fonts.Strong, Hue.Ink, Align.Left, "Name");
        view.clan = Kit.Caption(view.winner, "clan", "", Fonts.Small.At(13.5f), Hue.InkSoft, Align.Left, 19, 4, "Clan");
        view.coins = Kit.Caption(node, "coin", "", Fonts.Heading, Hue.Ink, Align.Right, 30, 6, "Coins").Inside(360, 0, 40);
        view.star = Kit.Icon(node, "star", name: "Star").Node.Dock(1, .5f, -6, 0, 28, 28);
        view.arrow = Kit.Icon(node, "next", name: "More").Node.Dock(1, .5f, -7, 0, 26, 26);
        return view;
    }

    void Show(bool won, bool mine, bool several, long amount)
    {
        ground.WinnerRow(mine);
        winner.Active = won;
        star.Active = mine && !several;
        arrow.Active = several;
        button.Interactable = several;
        coins.Text = CoinsExtensions.MoneyToString(amount);
        clan.Ink = mine ? Hue.Hex(0x5A3A10) : Hue.InkSoft;
        foreach (var old in avatars.Children.ToArray()) old.Destroy();
    }

    /// <summary>Nobody has won it.</summary>
    public void SetGameState() => Show(false, false, false, 0);

    public void SetSingleWinnerState(WinnerPlayer player)
    {
        Show(true, player.YouWon, false, player.WinBalance);
        Face(player, 0, 46);
        winnerName.Text = player.Name;
        clan.Icon = player.ClanIcon;
        clan.Text = player.Clan;
        clan.Node.Active = player.Clan != "";
        var half = clan.Node.Active ? 11 : 0;
        winnerName.Node.Dock(0, .5f, Middle + 32, half, 154, 24);
        clan.Node.Dock(0, .5f, Middle + 32, -14, 154, 22);
    }

    public void SetMoreWinnersState(IReadOnlyList<WinnerPlayer> players)
    {
        Show(true, players.Any(p => p.YouWon), true, players.Sum(p => p.WinBalance));
        for (var i = Math.Min(Faces, players.Count) - 1; i >= 0; i--) Face(players[i], i * 26, 44);
        (winnerName.Text, clan.Node.Active) = ($"{players.Count} {LocalizationManager.Instance.InSentence(Text("LB_WINNERS"))}", false);
        winnerName.Node.Dock(0, .5f, Middle + 84, 0, 104, 24);
    }

    void Face(WinnerPlayer player, float right, float size)
    {
        var face = Kit.Avatar(avatars, "", shadow: false);
        face.Node.Dock(0, .5f, Middle - size / 2 + right, 0, size, size);
        face.Show(player.Name);
    }
}
