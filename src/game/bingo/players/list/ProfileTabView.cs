using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Client.content.header;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Status.Mobile;
using Orb.Bingo.Game;
using Orb.Bingo.PlayerList.Clan;
using Orb.Bingo.Profile;
using Orb.Bingo.Shop;
using Orb.Bingo.Vouchers;
using Orb.Common.AvatarSquare;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Common.Gift.Hourly;
using Orb.Game.Kit;

namespace Orb.Bingo.PlayerList.Mobile;

/// <summary>The player himself, above the others: who he is, what he has, and the ways to his profile, the shop and his status.</summary>
public class ProfileTabView : Component
{
    public const string Template = "PlayerProfile";

    /// <summary>What one sees of the status: free, away, busy, invisible.</summary>
    static readonly (string Icon, ButtonHue Hue)[] statuses =
        [("check", ButtonHue.Green), ("clock", ButtonHue.Orange), ("minus", ButtonHue.Red), ("eye-off", ButtonHue.Gray)];

    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly ICurrentUserProfileManager _currentUserProfileManager = null!;
    [Inject] readonly ICurrentUserStatusManagerMobile _currentUserStatusManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _currentUserMembershipManager = null!;
    [Inject] readonly ICurrentUserActiveItemsManager _currentUserActiveItemsManager = null!;
    [Inject] readonly ICurrentUserCoinsManager _currentUserCoinsManager = null!;
    [Inject] readonly IPlayerListClanManager _playerListClanManager = null!;
    [Inject] readonly IShopManagerBase _shopManager = null!;
    [Inject] readonly IVouchersManager _vouchersManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly IHourlyGiftManager _hourlyGiftManager = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;

    AvatarImageSquare avatar = null!;
    AvatarFrameView avatarFrame = null!;
    Button avatarButton = null!, statusButton = null!, collect = null!;
    Node nameRow = null!;
    Label playerLevel = null!, playerName = null!;
    SpecIconImage specIcon = null!;
    Caption clanInfo = null!, playerVoucherBalance = null!, giftTimer = null!;
    PillLook coins = null!;
    BingoCoinBalance bingoCoinBalance = null!;
    [NotCopied] Action? leave;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("PlayerProfile") { SizeDelta = new(340, 134) };
        var view = node.Add<ProfileTabView>();
        Kit.Paper(node, "Ground");
        var look = Kit.Avatar(node, "").At(12, 10, 70, 70);
        look.HitTarget = true;
        (view.avatar, view.avatarFrame, view.avatarButton) =
            (look.Node.Add<AvatarImageSquare>(), look.Node.Add<AvatarFrameView>(), look.Node.Add<Button>());
        view.statusButton = Kit.IconButton(node, "check", ButtonHue.Green, round: true, fill: .74f, name: "Status").Centred(80, 74, 28);
        var star = Kit.Piece(node, "Level", static (c, r) => Orb.Game.Kit.Recipes.Header.LevelStar(c, r), 3, "level").Node;
        star.Dock(1, 1, -6, -8, 58, 58);
        view.playerLevel = Kit.Text(star, "", Fonts.Button.At(22), ButtonHue.Orange.Text).Inside(6, 0, 6);
        var name = view.nameRow = Kit.Group(node, "Name").Inside(104, 12, 64, 94);
        var row = name.Add<RowLayout>();
        (row.Spacing, row.ControlWidth, row.ChildAlignment) = (8, true, Alignment.Left);
        view.playerName = Kit.Text(name, "", Fonts.Heading, Hue.Ink, Align.Left);
        view.playerName.LeastScale = .6f;
        view.specIcon = new Node("Mark", name) { SizeDelta = new(28) }.Add<SpecIconImage>();
        view.clanInfo = Kit.Caption(node, "clan", "", Fonts.Label, Hue.InkSoft, Align.Left, 24, 6, "Clan").Inside(104, 46, 64, 64);
        view.coins = Kit.Pill(node, "coin", "", () => view._shopManager.ShowShop(ShopTab.Coins), 17, "Coins").At(12, 92, 146, 32);
        view.bingoCoinBalance = view.coins.Node.Add<BingoCoinBalance>();
        (view.bingoCoinBalance.txtCoins, view.bingoCoinBalance.ForceRemoveCents) = (view.coins.Label, true);
        view.playerVoucherBalance =
            Kit.Caption(node, "ticket", "x0", Fonts.Strong, Hue.Ink, Align.Left, 30, 4, "Vouchers").At(165, 92, 64, 32);
        view.giftTimer = Kit.Caption(node, "gift", "", Fonts.Strong.At(15), Hue.Ink, Align.Left, 28, 4, "Next gift").At(231, 92, 104, 32);
        view.collect = Kit.Button(node, "", ButtonHue.Green, () => view._hourlyGiftManager.CollectTimedGift(), size: 14, name: "Collect")
            .At(230, 91, 100, 34);
        view.collect.Node.Active = false;
        return node;
    }

    /// <summary>Shows what is, and what becomes of it.</summary>
    public void Follow()
    {
        avatarButton.Clicked += _currentUserProfileManager.ShowProfile;
        statusButton.Clicked += _currentUserStatusManager.OpenChangeStatusWindow;

        _currentUserExperienceManager.LevelUp += OnLevelUp;
        _currentUserStatusManager.CurrentUserPersonalStatusChanged += SetStatusIcon;
        _currentUserCoinsManager.CoinsAmountChanged += bingoCoinBalance.SetCoins;
        _currentUserMembershipManager.CurrentUserMembershipChanged += SetMembership;
        _currentUserActiveItemsManager.ActiveItemUpdatedEvent += OnActiveItem;
        _currentUserManager.PlayerDataSet += SetUserInfo;
        _playerListClanManager.PlayerClanChanged += OnClan;
        _vouchersManager.OnVouchersChanged += UpdateVouchersAmount;
        _gameManager.RoundConfigured += UpdateVouchersAmount;
        _messageSubscriber.Subscribe<SJoinSuccessfulSync>(OnJoined);
        _hourlyGiftManager.GiftTimeLeft += SetGiftTime;
        _hourlyGiftManager.UpdateTimer();

        collect.Caption().Text = Text("LB_COLLECT");
        SetUserInfo();
        SetStatusIcon(_currentUserStatusManager.GetCurrentUserPersonalStatus());
        UpdateVouchersAmount();
        leave = () =>
        {
            _currentUserExperienceManager.LevelUp -= OnLevelUp;
            _currentUserStatusManager.CurrentUserPersonalStatusChanged -= SetStatusIcon;
            _currentUserCoinsManager.CoinsAmountChanged -= bingoCoinBalance.SetCoins;
            _currentUserMembershipManager.CurrentUserMembershipChanged -= SetMembership;
            _currentUserActiveItemsManager.ActiveItemUpdatedEvent -= OnActiveItem;
            _currentUserManager.PlayerDataSet -= SetUserInfo;
            _playerListClanManager.PlayerClanChanged -= OnClan;
            _vouchersManager.OnVouchersChanged -= UpdateVouchersAmount;
            _gameManager.RoundConfigured -= UpdateVouchersAmount;
            _messageSubscriber.Unsubscribe<SJoinSuccessfulSync>(OnJoined);
            _hourlyGiftManager.GiftTimeLeft -= SetGiftTime;
        };
    }

    protected override void OnDestroy() => leave?.Invoke();

    void SetUserInfo()
    {
        var me = _currentUserManager.Me;
        me.ApplyAvatar(avatar);
        me.ApplyIcon(specIcon);
        SetMembership(_currentUserMembershipManager.CurrentUserMembership);
        avatarFrame.SetAvatarFrame(
            _currentUserActiveItemsManager.GetActiveItemByTypeId(_currentUserActiveItemsManager.CommonAvatarFrameTypeId));
        playerName.Text = me.Name;
        bingoCoinBalance.SetCoins(_currentUserCoinsManager.GetCoins());
        OnLevelUp(_currentUserExperienceManager.GetLevelExperienceData().Level);
        OnClan(me.Id, _playerListClanManager.GetPlayerClan(me.Id));
    }

    void SetMembership(Flags membership) => avatarFrame.SetMembershipFrame(membership);
    void OnActiveItem(int type, long item)
    {
        if (type == _currentUserActiveItemsManager.CommonAvatarFrameTypeId) avatarFrame.SetAvatarFrame(item);
    }
    void OnLevelUp(int level) => playerLevel.Text = level.ToString();
    void OnJoined(SJoinSuccessfulSync m) => UpdateVouchersAmount();
    void UpdateVouchersAmount() => playerVoucherBalance.Text =
        "x" + _vouchersManager.GetNumOfVouchers(_gameManager.DaubingMode?.Value ?? DaubingMode.None,
            _gameManager.BingoCardPrice?.Value ?? 0);

    /// <summary>Guests get no gifts: there is no time to tell.</summary>
    void SetGiftTime(string hours, string minutes, string seconds)
    {
        giftTimer.Text = $"{hours}:{minutes}:{seconds}";
        collect.Node.Active = giftTimer.Text == "00:00:00" && _hourlyGiftManager.GiftNeedsToBeClaimed;
        giftTimer.Node.Active = char.IsDigit(hours, 0) && !collect.Node.Active;
    }

    void OnClan(int id, PlayerListClan clan)
    {
        if (!_currentUserManager.IsCurrentPlayer(id)) return;
        var member = clanInfo.Node.Active = clan.ClanId > 0;
        nameRow.Inside(104, member ? 12 : 26, 64, member ? 94 : 80);
        if (member) clanInfo.Icon = Orb.Common.Clan.Clan.CLANS_BADGE_PREFIX + clan.ClanAvatarId;
        clanInfo.Text = clan.ClanName ?? "";
    }

    void SetStatusIcon(int status)
    {
        var (icon, hue) =
            statuses[status is >= Protocol.STATUS_AWAY and <= Protocol.STATUS_INVISIBLE ? status - Protocol.STATUS_AWAY + 1 : 0];
        statusButton.Node.Get<ButtonLook>()!.Colour = hue;
        statusButton.Node.GetInChildren<PictureLook>()!.Source = "icons/" + icon;
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<ProfileTabView>()!;
        view.avatar.PlayerName = "Marlene";
        view.playerName.Text = "Marlene";
        view.playerLevel.Text = "24";
        view.clanInfo.Text = "Harbour Lights";
        view.avatarFrame.SetMembershipFrame(Flags.Vip);
        view.specIcon.ApplyMembership(Flags.Vip);
        (view.coins.Text, view.playerVoucherBalance.Text, view.giftTimer.Text) = ("47,950", "x2", "0:24:04");
    }
}
