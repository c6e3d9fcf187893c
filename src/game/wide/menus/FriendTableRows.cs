using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.ActiveItems;
using Orb.Bingo.Friends.Clan;
using Orb.Bingo.Friends.Membership;
using Orb.Bingo.Friends.Online;
using Orb.Common.AvatarSquare;
using Orb.Common.Clan;
using Orb.Common.Client.list.view;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.header.buddies;

/// <summary>A player with his picture, name and clan, and a second line.</summary>
public abstract class PlayerRow : FriendTableRow
{
    const float RowHeight = 52;

    /// <summary>Of a button with a word.</summary>
    protected const float ActionWidth = 100;

    protected AvatarImageSquare avatar = null!;
    protected AvatarFrameView avatarFrame = null!;
    protected UTimer avatarTimer = null!;
    protected Label playerName = null!, secondLine = null!;
    protected Still clanIcon = null!, ground = null!;
    protected Button rowButton = null!;
    AvatarLook face = null!;

    protected BasicPlayer? Player { get; private set; }

    protected static T BuildPlayer<T>(string name) where T : PlayerRow, new()
    {
        var row = Build<T>(name, RowHeight);
        row.rowButton = Kit.Group(row.Node, "Row").Add<Button>();
        row.ground = row.rowButton.Node.Add<Still>();
        row.ground.HitTarget = true;
        row.ground.Show(static (c, r) => c.Round(r, 11, Hue.Paper200.A(.85f)), 0, "friend row");
        row.face = Kit.Avatar(row.Node, "", shadow: false).Centred(30, RowHeight / 2 + 2, 38);
        (row.avatar, row.avatarFrame) = (row.face.Node.Add<AvatarImageSquare>(), row.face.Node.Add<AvatarFrameView>());
        row.avatarTimer = new Node("Timer", row.Node) { Active = false }.Add<UTimer>();
        row.playerName = Kit.Text(row.Node, "", Fonts.Strong, Hue.Ink, Align.Left, "Name").Inside(62, 5, 130, 25);
        row.secondLine = Kit.Text(row.Node, "", Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Second").Inside(62, 27, 147, 5);
        row.clanIcon = Kit.Crest(row.Node, 0, "Clan").Centred(70, 16, 20);
        return row;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        rowButton.Clicked = () =>
        {
            if (Player != null) presenter.OpenPrivateChat(Player);
        };
        avatarTimer.SetDelay(1);
        avatarTimer.Clear();
        avatarTimer.ActionPerformedWeak += LoadAvatar;
    }

    public override void UpdateInfo(object item)
    {
        var player = (BasicPlayer)item;
        playerName.Text = player.Name;
        ShowClan(player);
        if (player == Player)
        {
            if (!avatarTimer.Started) ShowFrame(player);
            return;
        }
        Player = player;
        // Who rushes through a long list doesn't fetch all its pictures.
        var pictures = Service<IAvatarSquareManager>();
        if (pictures.IsVirgin || pictures.IsCached(player.Name)) LoadAvatar();
        else avatarTimer.Restart();
    }

    void LoadAvatar()
    {
        avatarTimer.StopTimer();
        if (Player == null)
        {
            avatar.PlayerName = null;
            avatarFrame.Clear();
            return;
        }
        Player.ApplyAvatar(avatar);
        ShowFrame(Player);
    }

    protected virtual void ShowFrame(BasicPlayer player) => avatarFrame.SetFrame(player);

    protected void ShowPresence(bool online)
    {
        face.Online = online;
        face.Alpha = online ? 1 : .55f;
    }

    protected void ShowClan(BasicPlayer player)
    {
        var clan = Service<IFriendsClanManager>().GetFriendClan(player.Id);
        var shown = clan.ClanId > 0 && Service<ClansConfig>().EnableOtherPlayerClanIcon;
        clanIcon.Node.Active = shown;
        if (!shown) return;
        int badge = clan.ClanAvatarId;
        clanIcon.Show((c, r) => Crest.Draw(c, r.MidX, r.MidY, r.Width, badge), 6, ("crest", badge));
        clanIcon.Centred(76 + Math.Min(Kit.Measure(player.Name, playerName.Style), Node.Size.X - 192), 16, 20);
    }

    protected void On(Button button, Action<BasicPlayer> act) => button.Clicked = () =>
    {
        if (Player != null) act(Player);
    };

    public override void Reset()
    {
        base.Reset();
        Player = null;
        LoadAvatar();
    }
}

/// <summary>Somebody who has asked, or was asked, for friendship.</summary>
public class ItemRequestView : PlayerRow
{
    Button accept = null!, decline = null!;
    bool _isSent;

    [ViewTemplate(FriendTableView.Folder + "friends_item_request_windows")]
    static Node Build()
    {
        var row = BuildPlayer<ItemRequestView>("friends_item_request");
        row.accept = Kit.Button(row.Node, "", Kit.SmallGreen, size: 15, name: "Accept");
        row.accept.Node.Dock(1, .5f, -45, 0, ActionWidth, 40);
        row.accept.Caption().Localize("LB_ACCEPT");
        row.decline = Kit.IconButton(row.Node, "close", ButtonHue.Red, name: "Decline");
        row.decline.Node.Dock(1, .5f, -4, 0, 38, 38);
        return row.Node;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        On(accept, player => Answer(() => presenter.AcceptBuddy(player)));
        On(decline, player => Answer(() => presenter.DeclineBuddy(player, _isSent)));
    }

    void Answer(Action answer)
    {
        accept.Node.Active = decline.Node.Active = false;
        answer();
    }

    public override void UpdateInfo(object item)
    {
        var another = item != Player;
        base.UpdateInfo(item);
        if (!another) return;
        _isSent = presenter.GetItemInfo(Player!).type == FriendTable.ItemType.outgoingRequest;
        (accept.Node.Active, decline.Node.Active) = (!_isSent, true);
        secondLine.Text = Text(_isSent ? "LB_SENT" : "LB_REQUEST_RECEIVED");
    }
}

/// <summary>Somebody with whom the player could become friends.</summary>
public class ItemOpponentView : PlayerRow
{
    Button addBuddy = null!;

    [ViewTemplate(FriendTableView.Folder + "friends_item_lastplayed_windows")]
    static Node Build()
    {
        var row = BuildPlayer<ItemOpponentView>("friends_item_lastplayed");
        row.addBuddy = Kit.IconButton(row.Node, "plus", Kit.SmallGreen, name: "Add");
        row.addBuddy.Node.Dock(1, .5f, -4, 0, 38, 38);
        return row.Node;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        On(addBuddy, player =>
        {
            presenter.AddBuddy(player);
            addBuddy.Node.Active = false;
        });
    }

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        addBuddy.Node.Active = !Service<IFriendsManager>().IsFriend(Player!.Id);
    }
}

/// <summary>A friend, where he plays, and the way to him.</summary>
public abstract class ItemFriendView<T> : PlayerRow where T : class, IRoom
{
    protected Button changeRoom = null!, remove = null!;
    Picture currentGame = null!;

    protected static IRoomsManager<T> RoomsManager => Service<IRoomsManager<T>>();

    protected static TRow BuildFriend<TRow>() where TRow : ItemFriendView<T>, new()
    {
        var row = BuildPlayer<TRow>("friends_item_online");
        row.currentGame = new Node("Game", row.Node).Add<Picture>().Centred(71, 36, 18);
        row.changeRoom = Kit.Button(row.Node, "", Kit.SmallGreen, size: 15, name: "Join");
        row.changeRoom.Node.Dock(1, .5f, -4, 0, ActionWidth, 40);
        row.changeRoom.Caption().Localize("LB_JOIN");
        row.remove = Kit.IconButton(row.Node, "trash", ButtonHue.Red, name: "Remove");
        row.remove.Node.Dock(1, .5f, -4, 0, 38, 38);
        return row;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        changeRoom.Clicked = ChangeRoom;
        On(remove, presenter.Remove);
    }

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        var (player, online) = (Player!, Service<IFriendsOnlineManager>());
        var here = online.IsOnline(player.Id);
        var place = online.OnlineInformation(player.Id);
        ShowPresence(here);
        currentGame.Node.Active = here;
        currentGame.Sprite = GameSigns.Of(place.GameId);
        secondLine.Text = here ? player.Room : Text("LB_OFFLINE");
        secondLine.Inside(here ? 84 : 62, 27, ActionWidth + 8, 5);
        remove.Node.Active = presenter.IsEditable;
        changeRoom.Node.Active = here && !presenter.IsEditable && Players.GetByName(player.Name) == null
            && CanSetChangeRoomButtonVisible(RoomsManager.GetRoom(place.Port));
    }

    protected override void ShowFrame(BasicPlayer player)
    {
        var items = Service<IFriendsActiveItemsManager>();
        avatarFrame.SetFrame(Service<IFriendsMembershipManager>().GetFriendMembership(player.Id),
            items.GetFriendActiveItemByTypeId(player.Id, items.CommonAvatarFrameTypeId));
    }

    protected virtual bool CanSetChangeRoomButtonVisible(T? room)
        => room != null && room.Port != RoomsManager.CurrentPort && RoomsManager.IsRoomVisible(room);

    protected virtual void ChangeRoom()
    {
        if (Player != null) presenter.ChangeRoom(Player);
    }
}
