using System.Collections.ObjectModel;
using System.Collections.Specialized;
using Orb.Common.Missions;
using Privacies = com.orbalt.common.nio.cmd.data.Clan.Type;

namespace Orb.Common.Clan;

/// <summary>The player's clan, others as far as they are known, and all that one can do with them. What the server answers changes them.</summary>
public interface IClansManager : IMissionsListener
{
    /// <summary>The player was put out: by whom, and the badge of the clan.</summary>
    event Action<string, sbyte>? OnKickByPlayer;

    /// <summary>Somebody has come into the player's clan, or has gone.</summary>
    event Action<object?, NotifyCollectionChangedEventArgs>? OnMemberlistCollectionChanged;

    /// <summary>The clans' window is to show this.</summary>
    event Action<WindowClansController.States>? OnStateChanged;

    /// <summary>The player has no clan any more; true when the window is to close.</summary>
    event Action<bool>? OnClanDataReset;

    /// <summary>The leader has to choose his successor, or needn't any more.</summary>
    event Action<bool>? OnClanLeaveRequest;
    event Action<List<ClanApiDto>>? OnClansListUpdated;
    event Action? OnClansListFailed;
    event Action? OnClanLeftOrApply;

    /// <summary>Something of the player's clan is new; with what the window shows of it: an application or the members.</summary>
    event Action<Clan, WindowClansController.States>? OnMyClanUpdated;
    event Action<Clan>? OnClanInfoSet, ClanUpdated;
    event Action<ObservableCollection<ClanMember>>? OnClanMemberListUpdated;
    event Action? OnUnlockEvent, OnBadgeChanged, OnDescriptionChanged;

    /// <summary>Of those who belonged to the player's clan, with id and name.</summary>
    event Action<int, string>? MemberLeaveClan;
    event Action<string>? OnJoinClan, OnMissionFinished, OnKickPlayer;
    event Action<int, string>? OnMilestoneReached;

    /// <summary>The player is out of his clan, and everything about it is forgotten.</summary>
    event Action? OnClanIngameReset;

    bool Enabled { get; }
    bool IsLockedByLevel { get; }
    bool IsLockedForCreation { get; }
    ClansConfig Configs { get; }
    bool IsCurrentUserLeader { get; }

    /// <summary>The player's own, if he has one. Also one to which he has applied.</summary>
    Clan? MyClan { get; }
    ClanRegionData? UserRegion { set; }

    /// <summary>How many the clan has reached in its current mission.</summary>
    int CurrentMilestone { get; }

    void OnGameLoaded();

    /// <summary>Of any clan.</summary>
    bool IsApplicant(long userId);

    /// <summary>Of the player's clan, applicants included.</summary>
    bool IsClanMember(int userId);
    Clan? GetClan(long clanId);
    Clan? GetClanByUser(int userId);

    void ShowClanDialog(WindowClansController.States state);

    /// <param name="filter">Empty for the largest clans.</param>
    void RequestClanList(string filter);

    /// <param name="done">What is wrong with the text, or its signature and the time of it.</param>
    void ValidateClanName(string name, Action<string?, string?, int> done);

    /// <param name="clanId">-1 for a clan that is to be founded.</param>
    void ValidateClanDescription(long clanId, string description, Action<string?, string?, int> done);
    void ShowDefaultConfirmationOverlay(string message, Action? confirm, Action? decline = null);
    void CreateClan(string name, string? nameHash, int nameTimestamp, string description, string? descriptionHash, int descriptionTimestamp,
        int region, sbyte badge, Privacies privacy);
    void JoinClan(long clanId, string clanName);
    void JoinClanApprove(ClanMember member, bool approved);
    void KickMember(ClanMember member);
    void LeaveClan();

    /// <summary>Takes an application back; too late, it changes nothing.</summary>
    void CancelApplication(long clanId);

    /// <summary>The leader leaves, and this member leads the clan.</summary>
    void ConfirmLeavingClan(ClanMember successor);
    void CancelLeavingClan();

    /// <summary>The flag of a region; null when there is none.</summary>
    Task<Sprite?> GetRegionIcon(int regionId);
}
