using System.Globalization;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.PlayerList;
using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;
using Color = Orb.Common.Util.support.Color;

namespace Orb.Common.Client.data.game;

/// <summary>One table of the game server: its settings, its seats and who may join.</summary>
public class BasicGame(
    ICurrentUserManager _currentUserManager,
    ICurrentUserMembershipManager _currentUserMembershipManager,
    IPlayerListManager _playerListManager,
    int id) : ChangingItem
{
    public sealed record GameTilePaint(string Background, Color fgTop, Color fgCenter, Color fgCenter2, Color avatarBorder);

    const int Empty = -1, WatchableStatus = 4;

    bool rated, hasVipOptions, noSnoopers, vipsOnly, superVipsOnly, noGuests, creatorApproval, invitesOnly, visibleToAll, disablePerks,
        queueMode;
    int statusId, typeId;
    long gsid = -1, startTime;
    string score = "", creator = "";
    int[] players = [];

    public override long getId() => id;

    public int getStatusId() => statusId;
    public long getGsid() => gsid;
    public string getCreator() => creator;
    public string getScore() => score;
    public int getTypeId() => typeId;
    public string getType() => "Unknown";
    public bool isRated() => rated;
    public bool isVipsOnly() => vipsOnly;
    public bool isSuperVipsOnly() => superVipsOnly;
    public bool isVisibleToAll() => visibleToAll;
    public bool isQueueMode() => queueMode;
    public int getMaxPlayers() => players.Length;
    public virtual int getJoinPrice() => 0;
    public int getJoinPriceForTracker() => getJoinPrice();

    /// <summary>Whose seat it is; -1 is nobody's.</summary>
    public int getPlayerUID(int position) => position >= 0 && position < players.Length ? players[position] : Empty;
    public BasicPlayer? GetPlayer(int position)
        => position >= 0 && position < players.Length ? _playerListManager.GetById(players[position]) : null;
    public bool hasEmptyPlace() => _playerListManager.GetPlayersCount() < players.Length;

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
    public virtual void SetStartTime() => startTime = Now;

    /// <summary>Seconds since the round began.</summary>
    public int getDuration() => (int)((Now - startTime) / 1000);

    /// <summary>Whether the current player may watch here.</summary>
    public virtual bool isSnoopAllowed() => IsFree && statusId == WatchableStatus && (!noSnoopers || Is(Flags.Admin));

    /// <summary>Whether the current player may sit down here.</summary>
    public virtual bool isJoinAllowed() => IsFree && visibleToAll && !invitesOnly && !(superVipsOnly && !Is(Flags.SVip | Flags.Admin))
        && !(vipsOnly && !Is(Flags.Vip | Flags.Admin))
        && !(noGuests && Is(Flags.Guest)) && !players.Contains(_currentUserManager.Id) && players.Contains(Empty);

    static bool IsFree => Env.GetClient().StateId == Protocol.STATE_FREE;
    bool Is(Flags anyOf) => (_currentUserMembershipManager.CurrentUserMembership & anyOf) != 0;

    public void setRated(bool v) => Set(ref rated, v);
    public void setHasVipOptions(bool v) => Set(ref hasVipOptions, v);
    public void setNoSnoopers(bool v) => Set(ref noSnoopers, v);
    public void setVipsOnly(bool v) => Set(ref vipsOnly, v);
    public void setSuperVipsOnly(bool v) => Set(ref superVipsOnly, v);
    public void setNoGuests(bool v) => Set(ref noGuests, v);
    public void setCreatorApproval(bool v) => Set(ref creatorApproval, v);
    public void setInvitesOnly(bool v) => Set(ref invitesOnly, v);
    public void setVisibleToAll(bool v) => Set(ref visibleToAll, v);
    public void setDisablePerks(bool v) => Set(ref disablePerks, v);
    public void setQueueMode(bool v) => Set(ref queueMode, v);
    public void setStatusId(int v) => Set(ref statusId, v);
    public virtual void setTypeId(int v) => Set(ref typeId, v);
    public void setGsid(long v) => Set(ref gsid, v);
    public void setScore(string v) => Set(ref score, v);
    public void setCreator(string v) => Set(ref creator, v);

    /// <summary>Another number of seats empties them all.</summary>
    public void setMaxPlayers(int size)
    {
        if (size == players.Length) return;
        players = new int[size];
        Array.Fill(players, Empty);
        FireOnChange();
    }

    /// <param name="seat">"position:player:…"</param>
    public virtual void setPlayer(string seat)
    {
        var numbers = seat.Split(':').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        if (numbers.Length < 3) throw new FormatException($"\"{seat}\" is no seat.");
        if (numbers[0] >= 0 && numbers[0] < players.Length) Set(ref players[numbers[0]], numbers[1]);
    }

    /// <summary>Takes over everything that the server says of the table; listeners hear of it once.</summary>
    public void setData(SAddGame m)
    {
        LockUpdates();
        try { setDataImpl(m); }
        finally { UnlockUpdates(); }
    }

    protected virtual void setDataImpl(SAddGame m)
    {
        setGsid(m.gsid);
        setStatusId(m.status);
        setCreator(m.creator ?? "");
        setMaxPlayers(m.maxPlayers);
        setTypeId(m.ruleVariant);
        Action<bool>[] bits =
        [
            setVisibleToAll, setQueueMode, setRated, setHasVipOptions, setNoSnoopers, setVipsOnly, setSuperVipsOnly, setNoGuests,
            setCreatorApproval, setInvitesOnly, setDisablePerks
        ];
        for (var i = 0; i < bits.Length; i++) bits[i]((m.settings >> i & 1) != 0);
        foreach (var seat in m.players ?? [])
            if (seat != null)
                setPlayer(seat);
    }
}
