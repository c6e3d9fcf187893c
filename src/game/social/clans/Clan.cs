using System.Collections.ObjectModel;
using Orb.Bingo.PlayerList;
using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;
using Privacies = com.orbalt.common.nio.cmd.data.Clan.Type;

namespace Orb.Common.Clan;

/// <summary>A clan as far as the client has heard of it. Of the player's own one it knows everybody, applicants included.</summary>
public class Clan(IPlayerListManager? playerListManager = null)
{
    public const string CLANS_BADGE_PREFIX = "clans_badge_";

    public long Id { get; set; }

    /// <summary>0 counts as this game.</summary>
    public int GameId { get; set; }
    public string Name { get; set; } = "";
    public string? Description { get; set; }

    /// <summary>The number of its badge.</summary>
    public sbyte AvatarId { get; set; }

    /// <summary>The picture of its badge.</summary>
    public string AvatarImage => CLANS_BADGE_PREFIX + AvatarId;

    /// <summary>The region's number.</summary>
    public int LocationId { get; set; }

    /// <summary>Null while the server hasn't said.</summary>
    public Privacies? Privacy { get; set; }

    /// <summary>In the order in which they became known.</summary>
    public ObservableCollection<ClanMember> MemberList { get; } = [];
    public PlayerList<BasicPlayer> UserList { get; } = new();

    public int ApplicantsAmount => MemberList.Count(m => m.Rank == ClanMember.APPLICANT);
    public ClanMember? ClanLeader => MemberList.FirstOrDefault(m => m.Rank == ClanMember.LEADER);

    public ClanMember? GetMember(long userId) => MemberList.FirstOrDefault(m => m.UserId == userId);
    public bool HasUser(long userId) => GetMember(userId) != null;

    /// <summary>He has asked to join and got no answer yet.</summary>
    public bool IsApplicant(long userId) => GetMember(userId)?.Rank == ClanMember.APPLICANT;

    /// <summary>By the user, or else by the membership.</summary>
    public ClanMember? GetMember(Clansman record) => (record.userId > 0 ? GetMember(record.userId) : null) ?? GetClansman(record.id);

    public ClanMember? GetClansman(long clansmanId) => clansmanId < 1 ? null : MemberList.FirstOrDefault(m => m.ClansmanId == clansmanId);
    public bool HasClansman(long clansmanId) => GetClansman(clansmanId) != null;

    /// <summary>-1 for an unknown membership.</summary>
    public long GetUserId(long clansmanId) => GetClansman(clansmanId)?.UserId ?? -1;
    public string? GetClansmanName(long clansmanId) => GetClansman(clansmanId)?.Name;

    public void RemoveMember(int userId)
    {
        if (GetMember(userId) is not { } member) return;
        MemberList.Remove(member);
        var player = UserList.get(userId);
        if (player != null) UserList.remove(userId);
        FirePlayerChange(userId, player);
    }

    public void RemoveAllMembers()
    {
        foreach (var member in MemberList.ToList()) RemoveMember(member.UserId);
    }

    /// <summary>Whoever shows the player shows his clan again.</summary>
    public void FirePlayerChange(int userId) => FirePlayerChange(userId, UserList.get(userId));

    void FirePlayerChange(int userId, BasicPlayer? known) => (playerListManager?.GetById(userId) ?? known)?.FireOnChange();
}
