using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Coins;
using Orb.Bingo.ContextMenu;
using Orb.Common.AvatarSquare;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.PlayerList.Mobile;

/// <summary>One player: picture, name, clan and coins. A press opens his menu, and the row stays marked as long as that is open.</summary>
public class PlayerListItemView : ListItemView<PlayerListItemModel, PlayerListItemView>, IMenuTarget
{
    const float Width = 338, Height = 57;

    Still mark = null!;
    AvatarImageSquare avatar = null!;
    AvatarFrameView avatarFrame = null!;
    Label playerName = null!;
    Caption playerCoins = null!, clan = null!;
    [NotCopied] IDisposable? subscriptions;

    public static PlayerListItemView Build()
    {
        var node = new Node("PlayerListItem") { SizeDelta = new(Width, Height) };
        var row = node.Add<PlayerListItemView>();
        node.Add<HitArea>();
        Kit.Row(node, 0, dark: true, name: "Ground").Inside();
        var look = Kit.Avatar(node, "", shadow: false).At(10, 6, 46, 46).Node;
        (row.avatar, row.avatarFrame) = (look.Add<AvatarImageSquare>(), look.Add<AvatarFrameView>());
        row.playerName = Kit.Text(node, "", Fonts.Strong, Hue.Cream, Align.Left, "Name");
        row.clan = Kit.Caption(node, "clan", "", Fonts.Small.At(13.5f), Hue.CreamSoft, Align.Left, 18, 4, "Clan").Inside(66, 31, 130, 5);
        row.playerCoins = Kit.Caption(node, "coin", "", Fonts.Strong, Hue.SunLight, Align.Right, 23, 5, "Coins").Inside(200, 0, 13);
        row.mark = Kit.Piece(node, "Mark", static (c, r) => c.Rim(r, 12, 2.5f, Hue.SunLight, Hue.Sun), 0, "picked");
        row.MarkAsTarget(false);
        return row;
    }

    public void MarkAsTarget(bool on) => mark.Node.Active = on;

    protected override void OnInit(PlayerListItemModel model)
    {
        // The row is as wide as the list.
        (Node.AnchorMin, Node.AnchorMax, Node.SizeDelta) = (new(0, 1), new(1, 1), new(0, Height));
        MarkAsTarget(false);
        playerName.Text = model.Player.Name;
        model.Player.ApplyAvatar(avatar);
        subscriptions?.Dispose();
        subscriptions = Disposable.Combine(
            model.CoinsCount.Subscribe(coins => playerCoins.Text = CoinsExtensions.MoneyToString(coins)),
            model.ClanAvatarId.Subscribe(badge => clan.Icon = Orb.Common.Clan.Clan.CLANS_BADGE_PREFIX + Math.Max((sbyte)0, badge)),
            model.ClanName.CombineLatest(model.ClanId, (name, id) => id > 0 ? name ?? "" : "").Subscribe(UpdateClan),
            model.Membership.CombineLatest(model.AvatarFrameId, (membership, frame) => (membership, frame))
                .Subscribe(look => UpdateLook(look.membership, look.frame)));
    }

    public override bool CanSelect => true;

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        Model.OnButtonAction(Node);
    }

    protected override void OnDestroy() => subscriptions?.Dispose();

    void UpdateClan(string name)
    {
        clan.Node.Active = name != "";
        clan.Text = name;
        playerName.Inside(66, name == "" ? 0 : 4, 130, name == "" ? 0 : 26);
    }

    void UpdateLook(Flags membership, long frame)
    {
        avatarFrame.SetFrame(membership, frame);
        playerName.Ink = membership.ToRank() == Rank.Plain ? Hue.Cream : Hue.SunLight;
    }

    internal static PlayerListItemView Sample(int place, string name, long coins, string clan = "", Flags membership = Flags.None)
    {
        var row = Build();
        var model = new PlayerListItemModel(new(place, name));
        model.CoinsCount.Value = coins;
        model.ClanId.Value = clan == "" ? 0 : 1;
        model.ClanName.Value = clan;
        model.Membership.Value = membership;
        row.Init(model);
        row.avatar.PlayerName = name;
        return row;
    }
}
