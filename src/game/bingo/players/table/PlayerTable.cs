using System.Collections;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Ignore;
using Orb.Bingo.Layout;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Status;
using Orb.Bingo.Room;
using Orb.Common.Chat;
using Orb.Common.Client.list.view;
using Orb.Common.CurrentUser;
using Orb.Common.Room;

namespace Orb.Common.Client.list;

/// <summary>
/// The players of a room. While the player at this machine sits in a game, those in the game stand first, then those who
/// watch it, then the rest, each group below a heading.
/// </summary>
public class PlayerTable : SimplePlayerTable<BasicPlayer>, IPlayerTable, IPlayerOrder
{
    public const string STATUS = "status", NAME = "name", LEVEL = "level", AMOUNT = "amount";

    const double SortPause = 1;

    readonly Dictionary<string, AbstractColumnComparator> columns;
    bool inlobbySeparatorVisible = true;
    int oldGameId = -1, playersNumber = -1;
    Delay? sorting;
    string oldRoomName = "";

    public PlayerTable(ICurrentUserManager currentUser, IFriendsManager friends, IFriendsOnlineManager friendsOnline, PlayerFactory players,
        IPlayerListStatusManager status,
        IPlayerListManager list, IPlayerListExperienceManager experience, IPlayerListCoinsManager coins) : base(currentUser, friends,
        friendsOnline, players, status, coins)
    {
        (PlayerListStatusManager, PlayerListExperienceManager, PlayerListCoinsManager) = (status, experience, coins);
        IngameSeparator = Separator(1, "LB_IN_GAME");
        SnoopersSeparator = Separator(2, "LB_SNOOPERS");
        InlobbySeparator = Separator(3, "LB_IN_LOBBY");
        columns = new()
        {
            [STATUS] = new StatusComparator(this, true, status),
            [NAME] = new NameComparator(this, true, status, coins),
            [LEVEL] = new LevelCompareManager(this, true, experience),
            [AMOUNT] = new BalanceComparator(this, false, status, coins),
        };
        foreach (var column in columns.Keys) TableView.InitSortButton(column, () => SortBy(column));
        list.PlayersCountChanged += SetOnlinePlayers;
        coins.PlayerCoinsAmountChanged += (_, _) => SortSoon();
        TableView.SetSortBy(AMOUNT, false);

        BasicPlayer Separator(int id, string text) => players.Create(id, Text(text));
    }

    public BasicPlayer IngameSeparator { get; }
    public BasicPlayer SnoopersSeparator { get; }
    public BasicPlayer InlobbySeparator { get; }
    public IPlayerListStatusManager PlayerListStatusManager { get; }
    public IPlayerListExperienceManager PlayerListExperienceManager { get; }
    public IPlayerListCoinsManager PlayerListCoinsManager { get; }

    IPlayerTableView TableView => (IPlayerTableView)view!;

    protected override CachedScrollListView CreateView(params object?[] parameters)
        => Env.IsWebOrWindows ? PlayerTableViewWeb.Create()
            : LayoutManager.IsTablet ? PlayerTableViewTablet.Create()
            : PlayerTableViewPhone.Create();

    protected override IComparer CreateComparator(params object?[] parameters) => new BalanceComparator(this, false,
        (IPlayerListStatusManager)parameters[4]!, (IPlayerListCoinsManager)parameters[5]!);

    public void SetVisible(bool visible) => view!.Node.Active = visible;
    public void SetPlayersFilter(string mask) => UpdateData(mask, p => p.Name);

    /// <summary>Sorts by a column; by the same one again in the other direction.</summary>
    public void SortBy(string column)
    {
        var order = columns[column];
        if (Processor.getComparator() == order) order.Ascending = !order.Ascending;
        Processor.SetComparator(order);
        Repaint();
        TableView.SetSortBy(column, order.Ascending);
    }

    /// <summary>A round changes everybody's coins at once. Rows don't move away under the pointer.</summary>
    public void SortSoon()
    {
        if (sorting is { Pending: true }) return;
        sorting = Delay.Call(SortPause, () =>
        {
            if (!view.Exists()) return;
            if (view!.Node.Contains(World.Current.Input.Position)) SortSoon();
            else Processor.ResortItems(true);
        });
    }

    // ---- headings and title

    public bool IsSeparator(object player) => player == IngameSeparator || player == SnoopersSeparator || player == InlobbySeparator;

    public void SetInLobbySeparatorVisible(bool visible) => inlobbySeparatorVisible = visible;

    public override void itemChanged(BasicPlayer? item, bool repaint)
    {
        base.itemChanged(item, repaint);
        UpdateSeparators(false);
    }

    protected override void UpdateSeparators(bool fromRepaint)
    {
        var game = CurrentUserManager?.GameId ?? -1;
        var shown = game != -1 && separatorsVisible;
        var changed = game != oldGameId;
        oldGameId = game;
        var headings = 0;
        foreach (var (heading, visible) in new[]
            { (IngameSeparator, shown), (SnoopersSeparator, shown), (InlobbySeparator, shown && inlobbySeparatorVisible) })
        {
            if (visible) headings++;
            if (Processor.IsKnownPrototype(heading) == visible) continue;
            SetSeparator(heading, visible, false);
            changed = true;
        }
        if (changed) Processor.ResortItems(!fromRepaint);

        var room = Container.Root?.TryResolve<IRoomsManager<IBingoRoom>>()?.GetCurrentRoom()?.Name ?? "";
        if (GetItemsCount() - headings == playersNumber && room == oldRoomName) return;
        oldRoomName = room;
        SetOnlinePlayers(GetItemsCount() - headings);
    }

    void SetOnlinePlayers(int count) => TableView.SetRoomNameAndPlayersNumber(playersNumber = count, oldRoomName);

    // ---- order

    public virtual int CompareBasic(BasicPlayer player1, BasicPlayer player2)
        => Group(player1) - Group(player2) is not 0 and var order ? order : CompareStatus(player1, player2);

    /// <summary>A heading's number is one below that of its group.</summary>
    int Group(BasicPlayer player)
    {
        if (player == IngameSeparator) return 0;
        if (player == SnoopersSeparator) return 2;
        if (player == InlobbySeparator) return 4;
        if (CurrentUserManager?.GameId is not { } game || game == -1 || player.GameId != game) return 5;
        return PlayerListStatusManager.GetUserStatus(player.Id) == Protocol.STATUS_SNOOPER ? 3 : 1;
    }

    /// <summary>Staff first, then members, guests last; among those who share a rank, the next one decides.</summary>
    public static int CompareStatus(BasicPlayer player1, BasicPlayer player2) => Rank(player2) - Rank(player1);

    static int Rank(BasicPlayer p) => (p.IsEmployee ? 64 : 0) + (p.IsAdmin ? 32 : 0) + (p.IsSVip ? p.IsAspirant ? 16 : 24 : 0)
        + (p.IsVip ? p.IsAspirant ? 4 : 6 : 0) + (p.IsGuest ? 0 : 1);

    public int CompareBalanceAndName(BasicPlayer player1, BasicPlayer player2) =>
        PlayerListCoinsManager.GetPlayerCoins(player1.Id).CompareTo(PlayerListCoinsManager.GetPlayerCoins(player2.Id)) is not 0
            and var order
            ? order
            : AbstractColumnComparator.ByName(player1, player2);

    // ---- for the rows

    public BasicPlayer? Own => CurrentUserManager is { } user ? dataSource?.get(user.Id) : null;
    public bool IsCurrentPlayer(BasicPlayer player) => CurrentUserManager?.IsCurrentPlayer(player.Id) == true;
    public bool IsFriend(BasicPlayer player) => FriendsManager?.IsFriend(player.Id) == true;
    public bool IsIgnoring(BasicPlayer player) => IgnoreManager?.IsIgnored(player.Id, "", IgnoreType.All) == true;
    public void StartChat(BasicPlayer player) => Container.Root?.TryResolve<IChatManager>()?.OpenPrivateChannel(player.Name);

    public void ToggleBuddy(BasicPlayer player)
    {
        if (FriendsManager is not { } friends) return;
        if (friends.GetFriend(player.Id) != null && friends.IsOutgoingFriendInvite(player.Id))
            friends.CancelOutgoingFriendInvite(player.Id);
        else if (friends.IsFriend(player.Id)) friends.RemoveFriend(player.Id);
        else friends.AddFriend(player.Id);
    }

    public void ToggleIgnore(BasicPlayer player)
    {
        if (IsIgnoring(player)) IgnoreManager!.StopIgnoring(player.Id, player.Name, IgnoreType.All);
        else IgnoreManager?.StartIgnoring(player.Id, player.Name, IgnoreType.All);
    }
}
