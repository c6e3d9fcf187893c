using System.Numerics;
using Orb.Bingo.Coins;
using Orb.Bingo.Daubers;
using Orb.Bingo.Experience;
using Orb.Bingo.Ignore;
using Orb.Bingo.PlayerList.Clan;
using Orb.Bingo.PlayerList.Membership;
using Orb.Bingo.Profile;
using Orb.Bingo.Profile.Web;
using Orb.Common.Client.content;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using orbalt.client.list.view;
using SkiaSharp;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.list.view;

/// <summary>A player in the table. The pointer on him opens his card, a press a private talk.</summary>
public class PlayerTableItemViewWeb : CachedScrollItemView
{
    internal const string Template = "social/playerlist/item_playerlist_web";
    const int AUTO_OPEN_DELAY_MSEC = 150, AUTO_CLOSE_DELAY_MSEC = 250;

    /// <summary>From this many coins on, and the colour.</summary>
    static readonly (long From, SKColor Tone)[] skins =
    [
        (200_000_000, new(255, 211, 6)), (50_000_000, new(246, 248, 51)), (10_000_000, new(113, 213, 228)),
        (5_000_000, new(135, 255, 240)), (2_500_000, new(215, 234, 251)), (long.MinValue, new(136, 221, 121)),
    ];

    Still ground = null!, playerLevelBack = null!, playerAmountBack = null!;
    Node dauber = null!;
    MultiImage statusIcon = null!;
    SpecIconImage playerSpecIcon = null!;
    Label playerName = null!, playerLevel = null!, playerCoins = null!;
    PictureLook clanIcon = null!;
    [NotCopied] BasicPlayer? _player;
    [NotCopied] PlayerTable? _presenter;
    [NotCopied] Delay? opening;

    static IPlayerListClanManager Clans => Service<IPlayerListClanManager>();
    static IPlayerListMembershipManager Memberships => Service<IPlayerListMembershipManager>();
    static IIgnoreManager Ignored => Service<IIgnoreManager>();

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("item_playerlist");
        node.Add<LayoutItem>().MinHeight = 32;
        var row = node.Add<PlayerTableItemViewWeb>();
        row.ground = Kit.Piece(node, "Ground", static (_, _) => { });
        row.ground.HitTarget = true;
        node.Add<Button>();
        node.Add<PointerEnterExitDispatcher>();
        row.dauber = new Node("Dauber", node).Place(4, 3, 26, 26);
        row.dauber.Add<Picture>().KeepAspect = true;
        row.statusIcon = new Node("Status", node).Place(6, 5, 22, 22).Add<MultiImage>();
        row.statusIcon.sprites = PlayerStatusSigns.All;
        row.playerSpecIcon = new Node("Membership", node).Place(37, 6, 20, 20).Add<SpecIconImage>();
        row.playerName = Kit.Text(node, "", Fonts.Label, Hue.Cream, Align.Left, "Name");
        row.clanIcon = Kit.Icon(node, "clan", name: "Clan").Centred(167, 16, 21);
        (row.playerLevelBack, row.playerLevel) = Plate("Level", 180, 33, Align.Center);
        (row.playerAmountBack, row.playerCoins) = Plate("Coins", 216, 76, Align.Right);
        return node;

        (Still, Label) Plate(string name, float x, float width, Align align)
        {
            var label = Kit.Plate(node, skins[^1].Tone, align, name);
            return (label.Node.Parent!.Get<Still>()!.At(x, 4, width, 24), label);
        }
    }

    // ---- life

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        if (_presenter != null) return;
        _presenter = parent.GetPresenter<PlayerTable>();
        Get<Button>()!.Clicked = () =>
        {
            if (_player != null && !_presenter.IsCurrentPlayer(_player)) _presenter.StartChat(_player);
        };
        var pointer = Get<PointerEnterExitDispatcher>()!;
        pointer.OnEnter += _ => OnEnter();
        pointer.OnExit += _ => OnExit();
        Clans.PlayerClanChanged += OnClan;
        _presenter.PlayerListCoinsManager.PlayerCoinsAmountChanged += OnCoins;
        _presenter.PlayerListStatusManager.UserStatusChanged += OnStatus;
        _presenter.PlayerListExperienceManager.PlayerExperienceChanged += OnExperience;
        Memberships.UserMembershipChanged += OnMembership;
        Ignored.StartIgnore += OnIgnore;
        Ignored.StopIgnore += OnIgnore;
        Ignored.StopIgnoreAll += OnStopIgnoreAll;
    }

    protected override void OnDestroy()
    {
        opening?.Cancel();
        if (_presenter == null) return;
        Clans.PlayerClanChanged -= OnClan;
        _presenter.PlayerListCoinsManager.PlayerCoinsAmountChanged -= OnCoins;
        _presenter.PlayerListStatusManager.UserStatusChanged -= OnStatus;
        _presenter.PlayerListExperienceManager.PlayerExperienceChanged -= OnExperience;
        Memberships.UserMembershipChanged -= OnMembership;
        Ignored.StartIgnore -= OnIgnore;
        Ignored.StopIgnore -= OnIgnore;
        Ignored.StopIgnoreAll -= OnStopIgnoreAll;
    }

    public override void Reset()
    {
        base.Reset();
        opening?.Cancel();
        _player = null;
    }

    // ---- the player

    void OnClan(int id, PlayerListClan clan) => Refresh(id);
    void OnCoins(int id, long coins) => Refresh(id);
    void OnStatus(int id, int status) => Refresh(id);
    void OnExperience(long id, LevelExperienceData level) => Refresh(id);
    void OnMembership(int id, Flags membership) => Refresh(id);
    void OnIgnore(IgnoredPlayer player, IgnoreType changes) => Refresh(player.UserId);
    void OnStopIgnoreAll(int limit) => Refresh(_player?.Id ?? 0);

    void Refresh(long id)
    {
        if (_player != null && _player.Id == id) UpdateInfo(_player);
    }

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        if (item is not BasicPlayer player || _presenter == null) return;
        _player = player;
        var (id, table) = (player.Id, _presenter);
        var membership = Memberships.GetUserMembership(id);
        Show(player.Name, table.IsCurrentPlayer(player), membership != Flags.None ? membership : player.Membership,
            table.PlayerListExperienceManager.GetLevelExperienceData(id).Level,
            table.PlayerListCoinsManager.GetPlayerCoins(id),
            Clans.GetPlayerClan(id) is { ClanId: > 0, ClanAvatarId: var badge } ? badge : null);
        var (status, ignored) = (table.PlayerListStatusManager.GetUserStatus(id), table.IsIgnoring(player));
        var daubs = !ignored && table.PlayerListStatusManager.IsStatusDauber(status);
        (dauber.Active, statusIcon.Node.Active) = (daubs, !daubs);
        if (daubs) Service<IDaubersManager>().SetDauberImage(status, dauber, DauberSize.None);
        else statusIcon.ShowStatus(status, ignored);
    }

    void Show(string name, bool own, Flags membership, int level, long coins, int? badge)
    {
        ground.Show((c, r) => Desktop.Seat(c, r, own), 2, ("seat", own));
        playerSpecIcon.ApplyMembership(membership);
        clanIcon.Node.Active = badge != null;
        clanIcon.Source = $"icons/{Orb.Common.Clan.Clan.CLANS_BADGE_PREFIX}{badge ?? 0}";
        var left = playerSpecIcon.Node.Active ? 60 : 38;
        (playerName.Text, playerName.Ink) = (name, own ? Hue.Ink : Hue.Cream);
        playerName.At(left, 0, (badge != null ? 155 : 176) - left, 32);
        (playerLevel.Text, playerCoins.Text) = ($"{level}", CoinsExtensions.MoneyToString(coins));
        var tone = skins.First(s => coins >= s.From).Tone;
        playerLevelBack.Plate(tone);
        playerAmountBack.Plate(tone);
    }

    // ---- his card

    static PlayerListProfileManager? Cards => Service<IPlayerListProfileManager>() as PlayerListProfileManager;

    void OnEnter()
    {
        opening?.Cancel();
        opening = Delay.Call(AUTO_OPEN_DELAY_MSEC / 1000.0, OpenCard);
    }

    void OpenCard()
    {
        if (_player == null || !Node.ActiveInTree || Pane.GetView<ContentPaneWebView>() is not { } pane) return;
        var menus = pane.MenuPanel.Node;
        var corner = menus.ToLocal(Node.ToWorld(new(Node.Rect.Left, Node.Rect.Top)));
        Cards?.Show(_player, new Vector2(corner.X - menus.Rect.Left - 8, menus.Rect.Top - corner.Y), right: false);
    }

    void OnExit()
    {
        opening?.Cancel();
        Cards?.RequestClose(AUTO_CLOSE_DELAY_MSEC);
    }

    /// <summary>The room that the pictures show.</summary>
    internal static IEnumerable<Node> Samples()
    {
        foreach (var (name, membership, level, coins, badge) in new (string, Flags, int, int, int?)[]
            {
                ("Captain_Bo", Flags.SVip, 61, 1_204_800, 4), ("Tessa", Flags.Vip, 38, 96_150, 4),
                ("Marlene", Flags.Vip, 24, 48_250, 4), ("Jonas", Flags.Normal, 17, 12_725, null),
                ("Wim", Flags.Normal, 9, 840, 11), ("Hanna", Flags.Normal, 12, 431, null),
                ("Seagull_1984", Flags.Vip, 104, 120, 7),
            })
        {
            var row = Build().Get<PlayerTableItemViewWeb>()!;
            row.Show(name, name == "Marlene", membership, level, coins * 10_000L, badge);
            row.dauber.Active = false;
            row.statusIcon.ShowStatus(Protocol.STATUS_PLAYING, ignored: false);
            yield return row.Node;
        }
    }
}
