using System.Collections.Specialized;
using Orb.Bingo.Friends;
using Orb.Bingo.PlayerList;
using Orb.Framework.Clearable;

namespace Orb.Common.Clan.Online;

/// <summary>Where a member plays, and since when.</summary>
public readonly record struct OnlineInformation(int GameId, int Port, long OnlineSince, long OfflineSince)
{
    public bool Online => OnlineSince >= 0;
}

/// <summary>Which members of the player's clan are playing now.</summary>
public interface IClansOnlineManager : IClearable, IDisposable
{
    /// <summary>Heard with each news of a member, whether anything is new or not.</summary>
    event Action<int>? ClanMemberOnlineStatusUpdated;
    event Action<int>? ClanMembersOnlineCountChanged;
    bool IsOnline(int userId);
}

public class ClansOnlineManager : PlayerAttribute<ClanMemberOnlineSync, OnlineInformation>, IClansOnlineManager
{
    readonly IClansManager _clansManager;

    public ClansOnlineManager(IClansManager clansManager, IMessageSubscriber messageSubscriber) : base(messageSubscriber)
    {
        _clansManager = clansManager;
        _clansManager.OnMemberlistCollectionChanged += OnMembers;
        _clansManager.OnClanLeftOrApply += Clear;
    }

    public event Action<int>? ClanMemberOnlineStatusUpdated, ClanMembersOnlineCountChanged;

    /// <summary>With the player himself.</summary>
    public int OnlineMembersAmount => All.Values.Count(m => m.Online) + 1;
    public bool IsOnline(int userId) => Knows(userId, out var member) && member.Online;

    public override void Dispose()
    {
        base.Dispose();
        _clansManager.OnMemberlistCollectionChanged -= OnMembers;
        _clansManager.OnClanLeftOrApply -= Clear;
    }

    protected override void OnMessage(ClanMemberOnlineSync m)
    {
        var (id, now) = (m.UserId, new OnlineInformation(m.GameId, m.Port, m.OnlineSince, m.OfflineSince));
        if (!_clansManager.IsClanMember(id)) return;
        Store(id, now);
        ClanMemberOnlineStatusUpdated?.Invoke(id);
        ClanMembersOnlineCountChanged?.Invoke(OnlineMembersAmount);
    }

    void OnMembers(object? sender, NotifyCollectionChangedEventArgs e)
    {
        foreach (var member in e.OldItems?.OfType<ClanMember>() ?? []) Forget(member.UserId);
    }
}

public class ClanMemberOnlineSync : Message, IBuddyNewsSync
{
    public int UserId, GameId, Port;

    /// <summary>Below 0 for somebody who isn't there.</summary>
    public long OnlineSince;
    public long OfflineSince;

    public void Take(SUpdateBuddy u)
    {
        UserId = u.buddyId;
        GameId = u.serverID;
        Port = u.port;
        OnlineSince = u.onlineSince;
        OfflineSince = u.offlineSince;
    }
}

public class SClanMemberListHandler : BuddyListHandler<ClanMemberOnlineSync>;

public class SUpdateClanMemberHandler : UpdateBuddyHandler<ClanMemberOnlineSync>;

public class ClansOnlineInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ClansOnlineManager>();
}
