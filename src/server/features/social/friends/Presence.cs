namespace Orb.Server;

/// <summary>Who plays now, and where. Those who know him hear when that changes, wherever they are themselves.</summary>
public sealed class Presence(Game game) : Feature(game)
{
    /// <summary>Whoever goes to another room, or restores his connection, isn't away meanwhile.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(5);
    const int Nowhere = -1;

    /// <summary>No record: whoever comes back to the same room begins another one.</summary>
    sealed class Stay(Room room, long since)
    {
        public readonly Room Room = room;
        public readonly long Since = since;
    }

    readonly Dictionary<int, Stay> present = [];
    readonly Dictionary<int, long> lastSeen = [];

    Friends Friends => Game.Feature<Friends>();

    /// <summary>All who may know where somebody is: his friends, and those who belong to his clan.</summary>
    IEnumerable<int> Circle(int id) => Friends.FriendsOf(id).Union(Mates(id));

    IEnumerable<int> Mates(int id)
        => Game.Feature<Crews>().Of(id)?.People.Where(m => m.Belongs && m.UserId != id).Select(m => m.UserId) ?? [];

    /// <summary>Of whom he hears in turn; those who have only applied to a clan hear nothing of it.</summary>
    IEnumerable<int> Known(int id) => Circle(id).Concat(Game.Feature<Crews>().SignOf(id) is { } clan
        ? Game.Feature<Crews>().Find(clan.Id)!.People.Select(m => m.UserId).Where(other => other != id)
        : []);

    /// <summary>Everything that the client shows of friends, before it shows anything.</summary>
    public override void Loaded(Player player)
    {
        var friends = Friends.Of(player.Id);
        player.Send(new SBuddyList
        {
            addList = [.. friends.Select(f => new SBuddyList.Add { uid = f.Id, name = f.Name, attributes = f.State })],
            updateList = [.. friends.Select(f => f.Id).Union(Known(player.Id)).Select(id => Entry(Describe(id, IsKnown(player.Id, id))))],
            ignoreList = Game.Feature<IgnoreLists>().Of(player.Id),
        });
    }

    public void Came(Occupant who, Room room)
    {
        present[who.Id] = new(room, present.GetValueOrDefault(who.Id)?.Since ?? Clock.Seconds);
        Changed(who.Id);
    }

    public void Went(Occupant who)
    {
        if (!present.TryGetValue(who.Id, out var stay)) return;
        Game.Thread.After(patience, () =>
        {
            if (present.GetValueOrDefault(who.Id) != stay) return;
            present.Remove(who.Id);
            lastSeen[who.Id] = Clock.Seconds;
            Changed(who.Id);
        });
    }

    /// <summary>Something of him is new: where he is, his name, his picture, what he says of himself.</summary>
    public void Changed(int id)
    {
        byte[]? frame = null;
        foreach (int other in Circle(id))
            if (Game.Players.GetValueOrDefault(other) is { Loaded: true } player)
                player.Connection.Send(frame ??= Frames.Write(Describe(id, true)));
    }

    /// <summary>Tells one player about another, though perhaps not where he is.</summary>
    public void Tell(int account, int about) => Game.Players.GetValueOrDefault(account)?.Send(Describe(about, IsKnown(account, about)));

    bool IsKnown(int account, int about) => Circle(about).Contains(account);

    SUpdateBuddy Describe(int id, bool known)
    {
        var stay = known && !Game.Feature<PlayerList>().IsInvisible(id) ? present.GetValueOrDefault(id) : null;
        var news = new SUpdateBuddy
        {
            buddyId = id, online = stay != null, serverID = stay == null ? Nowhere : Protocol.GAME_ID_BINGO, port = stay?.Room.Port ?? 0,
            room = stay?.Room.Data.Name ?? "", onlineSince = stay?.Since ?? Nowhere, offlineSince = known ? lastSeen.GetValueOrDefault(id) : 0,
            clanId = -1, clanGameId = Protocol.GAME_ID_BINGO,
        };
        if (Game.Feature<Crews>().SignOf(id) is { } clan)
            (news.clanId, news.clanName, news.clanAvatarId) = (clan.Id, clan.Name, clan.Badge);
        // -1 would take an applicant out of the clan that he waits for.
        else if (Game.Feature<Crews>().Of(id) != null) news.clanId = 0;
        if (Game.Feature<Bots>().Find(id)?.Describe() is { } bot)
        {
            news.name = bot.name;
            news.vip = bot.vip;
            news.specIcon = bot.icon;
            news.statusMsg = bot.personalStatusMsg;
            news.avatarVersion = bot.avatarVersion;
            news.activeGameItems = bot.activeGameItems;
        }
        else if (Accounts.Find(id) is { } account)
        {
            news.name = account.Name;
            news.vip = account.Vip;
            news.specIcon = account.Icon;
            news.statusMsg = account.StatusText;
            (news.admin, news.employee) = (account.Staff.HasFlag(Staff.Admin), account.Staff.HasFlag(Staff.Employee));
            (news.avatarVersion, news.activeGameItems) = (Game.Feature<Avatars>().Version(account), Game.Feature<Items>().Shown(account));
        }
        return news;
    }

    static SBuddyList.Update Entry(SUpdateBuddy u) => new()
    {
        buddyId = u.buddyId, name = u.name, online = u.online, serverID = u.serverID, port = u.port, room = u.room,
        onlineSince = u.onlineSince, offlineSince = u.offlineSince, vip = u.vip, specIcon = u.specIcon, admin = u.admin, employee = u.employee,
        statusMsg = u.statusMsg, avatarVersion = u.avatarVersion, activeGameItems = u.activeGameItems, clanId = u.clanId,
        clanName = u.clanName, clanAvatarId = u.clanAvatarId, clanGameId = u.clanGameId,
    };
}
