using System.Collections;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.ActiveItems;
using Orb.Bingo.Friends.Clan;
using Orb.Bingo.Friends.Membership;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Friends.Web;
using Orb.Common.Client.gui;
using Orb.Common.Client.list;
using Orb.Common.Client.list.view;
using Orb.Common.CurrentUser;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.header.buddies;

/// <summary>
/// The friends below their button in the header: first who has asked for friendship, then who is there. Rows that are no players are
/// players of their own, told apart by identity.
/// </summary>
public class FriendTable : SimplePlayerTable<BasicPlayer>
{
    public enum ItemType { incomingRequest, outgoingRequest, buddy }

    public readonly record struct ItemInfo(ItemType type, bool visible);

    readonly Toggle _button;
    readonly HashSet<BasicPlayer> _freshRequests = [];
    bool _editable;

    public FriendTable(ICurrentUserManager currentUserManager, IFriendsManager friendsManager, IFriendsOnlineManager friendsOnlineManager,
        PlayerFactory playerFactory, Toggle button) : base(currentUserManager, friendsManager, friendsOnlineManager, playerFactory)
    {
        _button = button;
        (HeaderRequests, FoldingRequests) = (Row(nameof(HeaderRequests)), Row(nameof(FoldingRequests)));
        (HeaderOpponents, FoldingOpponents) = (Row(nameof(HeaderOpponents)), Row(nameof(FoldingOpponents)));
        (HeaderBuddies, FoldingBuddies) = (Row(nameof(HeaderBuddies)), Row(nameof(FoldingBuddies)));
        (EmptyBuddies, AllFriends) = (Row(nameof(EmptyBuddies)), Row(nameof(AllFriends)));
        View!.SetPresenter(this, button);
        Service<IFriendsClanManager>().FriendClanChanged += (id, _) => Renew(id);
        Service<IFriendsMembershipManager>().FriendMembershipChanged += (id, _) => Renew(id);
        Service<IFriendsActiveItemsManager>().FriendActiveItemUpdatedEvent += (id, _, _) => Renew(id);

        BasicPlayer Row(string name) => playerFactory.Create(-1, name);
    }

    public BasicPlayer HeaderRequests { get; }
    public BasicPlayer HeaderOpponents { get; }
    public BasicPlayer HeaderBuddies { get; }
    public BasicPlayer FoldingRequests { get; }
    public BasicPlayer FoldingOpponents { get; }
    public BasicPlayer FoldingBuddies { get; }
    public BasicPlayer EmptyBuddies { get; }
    public BasicPlayer AllFriends { get; }

    public bool ExpandRequests { get; private set; }
    public bool ExpandOpponents { get; private set; }
    public bool ExpandBuddies { get; private set; }
    public int BuddiesOnline { get; private set; }
    public int BuddiesOffline { get; private set; }
    public int RequestsReceived { get; private set; }
    public int RequestsSent { get; private set; }

    public new FriendTableView? View => (FriendTableView?)view;

    /// <summary>Friends can be removed now.</summary>
    public bool IsEditable
    {
        get => _editable;
        set
        {
            _editable = value;
            UpdateItems();
        }
    }

    void Renew(int friend)
    {
        if (dataSource?.get(friend) is { } player) UpdateItem(player);
    }

    protected override CachedScrollListView CreateView(params object?[] parameters) => FriendTableView.Create();
    protected override IComparer CreateComparator(params object?[] parameters)
        => new BuddyComparator(this, (IFriendsOnlineManager)parameters[2]!);

    // ---- who is shown, and where

    public ItemInfo GetItemInfo(BasicPlayer player)
    {
        if (FriendsManager!.IsIncomingFriendInvite(player.Id))
        {
            _freshRequests.Add(player);
            return new(ItemType.incomingRequest, true);
        }
        _freshRequests.Remove(player);
        if (FriendsManager.IsOutgoingFriendInvite(player.Id)) return new(ItemType.outgoingRequest, ExpandRequests);
        return player.IsBuddy
            ? new(ItemType.buddy, FriendsOnlineManager!.IsOnline(player.Id) || ExpandBuddies)
            : new(ItemType.incomingRequest, true);
    }

    public bool IsFreshRequest(BasicPlayer player) => _freshRequests.Contains(player);

    public bool IsExpanded(object item)
        => item == FoldingRequests ? ExpandRequests : item == FoldingOpponents ? ExpandOpponents : item == FoldingBuddies && ExpandBuddies;

    protected override bool IsItemVisible(BasicPlayer item) => GetItemInfo(item).visible;

    protected override void UpdateSeparators(bool fromRepaint)
    {
        if (dataSource == null) return;
        var (received, sent, online, offline) = (0, 0, 0, 0);
        // Who was answered elsewhere, or has thought better of it, isn't in the list any more.
        _freshRequests.RemoveWhere(p => dataSource.get(p.Id) != p);
        foreach (var player in dataSource.getItems())
        {
            if (player.Name == "") continue;
            switch (GetItemInfo(player).type)
            {
                case ItemType.incomingRequest: received++; break;
                case ItemType.outgoingRequest: sent++; break;
                default:
                    if (FriendsOnlineManager!.IsOnline(player.Id)) online++;
                    else offline++;
                    break;
            }
        }
        RequestsReceived = received;
        RequestsSent = sent;
        BuddiesOnline = online;
        BuddiesOffline = offline;
        SetSeparator(HeaderRequests, received + sent > 0, true);
        SetSeparator(FoldingRequests, _freshRequests.Count < received + sent, true);
        SetSeparator(HeaderBuddies, true, true);
        SetSeparator(FoldingBuddies, offline > 0, true);
        SetSeparator(EmptyBuddies, received + sent + online + offline == 0, false);
        SetSeparator(AllFriends, true, false);
    }

    public void ToggleRequests()
    {
        ExpandRequests = !ExpandRequests;
        UpdateData();
    }

    public void ToggleOpponents()
    {
        ExpandOpponents = !ExpandOpponents;
        UpdateData();
    }

    public void ToggleBuddies()
    {
        ExpandBuddies = !ExpandBuddies;
        UpdateData();
    }

    // ---- opening and closing

    public void ToggleVisible(bool visible)
    {
        if (visible) ToggleShowAction();
        else ToggleHideAction();
    }

    public void ToggleShowAction()
    {
        if (View!.IsVisible) return;
        View.Show(_button.Node);
        Repaint();
    }

    public void ToggleHideAction()
    {
        if (!View!.IsVisible) return;
        View.Hide();
        IsEditable = false;
    }

    /// <summary>The button's owner closes the table.</summary>
    public void TriggerToggleHide() => _button.On = false;

    public void OnClickedOutside()
    {
        if (View!.IsVisible) TriggerToggleHide();
    }

    // ---- what the rows do

    public void AcceptBuddy(BasicPlayer player) => FriendsManager!.AcceptDeclineFriendRequest(player.Id, true);

    public void DeclineBuddy(BasicPlayer player, bool sent)
    {
        if (sent) FriendsManager!.CancelOutgoingFriendInvite(player.Id);
        else FriendsManager!.AcceptDeclineFriendRequest(player.Id, false);
    }

    public void AddBuddy(BasicPlayer player) => FriendsManager!.AddFriend(player.Id);

    public void AddBuddy()
    {
        Windows.Open<WindowAddFriendController>();
        TriggerToggleHide();
    }

    public void OpenPrivateChat(BasicPlayer player) => Chats.OpenPrivateChannel(player.Name);

    public void Remove(BasicPlayer player) => Ask(Text("LB_REMOVE_BUDDY_TITLE"),
        UIUtils.insert(Text("LB_REMOVE_BUDDY_CONTENT"), player.Name), () => FriendsManager!.RemoveFriend(player.Id));

    /// <summary>Follows a friend to where he plays.</summary>
    public void ChangeRoom(BasicPlayer player)
    {
        var place = FriendsOnlineManager!.OnlineInformation(player.Id);
        RoomJump.Ask(place.GameId, place.Port, player.Room);
        TriggerToggleHide();
    }

    void Ask(string title, string question, Action yes)
    {
        RoomJump.Ask(title, question, yes);
        TriggerToggleHide();
    }
}

/// <summary>The order of the sections; within them who matters most to the player stands first.</summary>
public class BuddyComparator(FriendTable table, IFriendsOnlineManager online) : IComparer
{
    public int Compare(object? x, object? y)
    {
        var (a, b) = ((BasicPlayer)x!, (BasicPlayer)y!);
        var priority = Priority(a);
        if (priority != Priority(b)) return priority - Priority(b);
        if (priority is not (1 or 7) || a == table.EmptyBuddies || b == table.EmptyBuddies) return 0;
        return priority == 7
            ? First(online.IsOnline(a.Id), online.IsOnline(b.Id)) ?? First(a.IsEmployee, b.IsEmployee) ?? First(a.IsAdmin, b.IsAdmin)
            ?? AbstractColumnComparator.ByName(a, b)
            : First(table.IsFreshRequest(a), table.IsFreshRequest(b)) ?? AbstractColumnComparator.ByName(a, b);
    }

    static int? First(bool a, bool b) => a == b ? null : a ? -1 : 1;

    int Priority(BasicPlayer row) =>
        row == table.HeaderRequests ? 0 :
        row == table.FoldingRequests ? 2 :
        row == table.HeaderOpponents ? 3 :
        row == table.FoldingOpponents ? 5 :
        row == table.HeaderBuddies ? 6 :
        row == table.EmptyBuddies ? 7 :
        row == table.FoldingBuddies ? 8 :
        row == table.AllFriends ? 9 :
        table.GetItemInfo(row).type == FriendTable.ItemType.buddy ? 7 : 1;
}
