using Orb.Common.AvatarSquare;
using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;

namespace Orb.Common.Clan;

/// <summary>Somebody in a clan, or who waits to be let in.</summary>
public class ClanMember : Orb.Common.Client.data.list.Item
{
    public const sbyte LEADER = 0, COMMONER = 8, APPLICANT = 9, UNKNOWN_RANK = -1;

    readonly ICurrentUserManager _currentUserManager;
    readonly IClansManager _clansManager;

    public ClanMember(ICurrentUserManager currentUserManager, IClansManager clansManager, int userId, long clansmanId, string name,
        sbyte rank, long clanId)
    {
        (_currentUserManager, _clansManager) = (currentUserManager, clansManager);
        UserId = userId;
        ClansmanId = clansmanId;
        Name = name;
        Rank = rank;
        ClanId = clanId;
        UpdateInfo();
    }

    public int UserId { get; }
    public long ClanId { get; }

    /// <summary>The number of this membership: whoever comes back gets another one.</summary>
    public long ClansmanId { get; set; }
    public string Name { get; set; }
    public sbyte Rank { get; set; }

    /// <summary>To the clan's present mission.</summary>
    public long Contribution { get; set; }

    /// <summary>Null until the clan is known.</summary>
    public BasicPlayer? User { get; private set; }

    public void ApplyAvatar(AvatarImageSquare image)
    {
        image.PlayerName = Name;
        User?.ApplyAvatar(image);
    }

    /// <summary>Finds the player, if that wasn't possible yet, and has him shown again.</summary>
    public void UpdateInfo()
    {
        if (_clansManager.GetClan(ClanId) is not { } clan) return;
        if (User == null)
        {
            User = _currentUserManager.IsCurrentPlayer(UserId)
                ? _currentUserManager.Me
                : clan.UserList.get(UserId) ?? new PlayerFactory(_currentUserManager).Create(UserId, Name);
            if (clan.UserList.get(UserId) == null) clan.UserList.add(User);
        }
        clan.FirePlayerChange(UserId);
    }

    public long getId() => UserId;

    // The player himself tells of changes.
    public void addListener(ItemListener? listener) { }
    public void removeListener(ItemListener? listener) { }
}
