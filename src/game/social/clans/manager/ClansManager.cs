using System.Collections.ObjectModel;
using System.Collections.Specialized;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Http;
using Orb.Bingo.PlayerList;
using Orb.Bingo.Shop;
using Orb.Common.CurrentUser;
using Orb.Common.Missions;
using Orb.Common.Room;
using Orb.Framework.Clearable;
using Orb.Framework.Core.AssetDownloading.DownloadTextures;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Clan;

/// <summary>What is known of clans. Requests and their answers stand in files of their own.</summary>
public partial class ClansManager : IClansManager, IClearable
{
    readonly IMissionsManager _missionsManager;
    readonly ICurrentUserManager _currentUserManager;
    readonly IShopManagerBase _shopManager;
    readonly ClansConfig _clansConfig;
    readonly ISignalSender _signalSender;
    readonly ICurrentUserExperienceManager _experienceManager;
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly IWindowManager _windowManager;
    readonly LoaderTextureSystem _textureSystem;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject(Optional = true)] readonly IPlayerListManager? _playerListManager = null;

    /// <summary>In the order in which they became known.</summary>
    readonly List<Clan> _clans = [];

    readonly Dictionary<int, Sprite> _flags = [];

    /// <summary>The number of the race in the server's log that is counted now, and whether its end was told.</summary>
    (long Log, bool Finished) _countedMission = (-1, false);

    public ClansManager(IMissionsManager missionsManager, ICurrentUserManager currentUserManager, IShopManagerBase shopManager,
        ClansConfig clansConfig, ISignalSender signalSender, ClansProxy clansProxy, ICurrentUserExperienceManager experienceManager,
        ICurrentUserMembershipManager membershipManager, IWindowManager windowManager, ISignalSubscriber signalSubscriber,
        LoaderTextureSystem textureSystem, IMessageSubscriber messageSubscriber)
    {
        _missionsManager = missionsManager;
        _currentUserManager = currentUserManager;
        _shopManager = shopManager;
        _clansConfig = clansConfig;
        _signalSender = signalSender;
        _experienceManager = experienceManager;
        _membershipManager = membershipManager;
        _windowManager = windowManager;
        _textureSystem = textureSystem;
        clansProxy.OnGetClanListSucceed += RequestClanListResult;
        clansProxy.OnGetClanListFailed += () => OnClansListFailed?.Invoke();
        messageSubscriber.Subscribe<SClanInfoSync>(ClanInfo);
        messageSubscriber.Subscribe<SClanJoinSync>(JoinClanResult);
        messageSubscriber.Subscribe<SClanKickSync>(KickMemberResult);
        messageSubscriber.Subscribe<SClanLeaveSync>(LeaveClanResult);
        messageSubscriber.Subscribe<SClanCreateSync>(CreateClanResult);
        messageSubscriber.Subscribe<SClanRenameSync>(RenameClanResult);
        messageSubscriber.Subscribe<SClanDisbandSync>(DisbandClanResult);
        messageSubscriber.Subscribe<SClanSetRankSync>(SetMemberRankResult);
        messageSubscriber.Subscribe<SClanSetSettingsSync>(SetClanSettingsResult);
        messageSubscriber.Subscribe<SClanJoinApprovalSync>(JoinClanApproveResult);
        messageSubscriber.Subscribe<SUpdateClanMemberSync>(UpdateClanMember);
        signalSubscriber.Subscribe<ShowUnlockDialogSignal>(_ => TryShowUnlockDialog());
        missionsManager.OnMissionsChanged += _ => MissionUpdated();
    }

    public event Action<string, sbyte>? OnKickByPlayer;
    public event Action<object?, NotifyCollectionChangedEventArgs>? OnMemberlistCollectionChanged;
    public event Action<WindowClansController.States>? OnStateChanged;
    public event Action<bool>? OnClanDataReset, OnClanLeaveRequest;
    public event Action<List<ClanApiDto>>? OnClansListUpdated;
    public event Action? OnClansListFailed, OnClanLeftOrApply, OnUnlockEvent, OnBadgeChanged, OnDescriptionChanged, OnClanIngameReset;
    public event Action<Clan, WindowClansController.States>? OnMyClanUpdated;
    public event Action<Clan>? OnClanInfoSet, ClanUpdated;
    public event Action<ObservableCollection<ClanMember>>? OnClanMemberListUpdated;
    public event Action<int, string>? MemberLeaveClan, OnMilestoneReached;
    public event Action<string>? OnJoinClan, OnMissionFinished, OnKickPlayer;

    // ---- questions

    public bool Enabled => _clansConfig.EnableClans && _clansConfig.EnableClansClient
        || _clansConfig.EnableClansAdminOnly && _membershipManager.CurrentUserMembership.HasFlag(Flags.Admin);
    public bool IsLockedByLevel => _experienceManager.GetLevelExperienceData().Level < _clansConfig.ClanJoinMinLevel;
    public bool IsLockedForCreation => _experienceManager.GetLevelExperienceData().Level < _clansConfig.ClanCreateMinLevel;
    public ClansConfig Configs => _clansConfig;
    public Clan? MyClan { get; private set; }
    public ClanRegionData? UserRegion { get; set; }
    public int CurrentMilestone { get; private set; }
    public MissionController? CurrentMission => _missionsManager.GetClanMissionController();
    public bool IsCurrentUserLeader => MyClan?.ClanLeader is { } leader && _currentUserManager.IsCurrentPlayer(leader.UserId);
    bool IsOwnApplicant => MyClan?.IsApplicant(_currentUserManager.Id) == true;

    public Clan? GetClan(long clanId) => _clans.Find(c => c.Id == clanId);
    public Clan? GetClanByUser(int userId) => _clans.Find(c => c.GameId is 0 or Protocol.GAME_ID_BINGO && c.HasUser(userId));
    public bool IsClanMember(int userId) => MyClan?.HasUser(userId) == true;
    public bool IsApplicant(long userId) => _clans.Exists(c => c.IsApplicant(userId));

    public async Task<Sprite?> GetRegionIcon(int regionId)
    {
        if (_flags.TryGetValue(regionId, out var known) || _clansConfig.UrlClanRegionFlag == "") return known;
        var flag = await _textureSystem.Download(_clansConfig.UrlClanRegionFlag.Replace("<region_id>", $"{regionId}").AddHttps());
        return flag.Data == null ? null : _flags[regionId] = flag.Data;
    }

    string Text(string key) => _localizationManager.GetTextValue(key);

    /// <summary>Names come from players: they show exactly their own characters.</summary>
    string Text(string key, string placeholder, string? name) => Text(key).Replace(placeholder, Chat.ChatMarkup.Escape(name ?? ""));

    // ---- what the server tells of clans

    /// <summary>The whole clan of the player, or that he has none. Who left while the connection was lost isn't in it any more.</summary>
    void ClanInfo(SClanInfoSync message)
    {
        _windowManager.CloseWindows(WindowLayer.System);
        if (MyClan is { } known && known.Id != message.Clan?.id) ForgetMyClan();
        if (message.Clan is not { } record) return;
        var people = (record.clansmen ?? []).Select(m => m.userId).ToHashSet();
        foreach (var member in GetClan(record.id)?.MemberList.Where(m => !people.Contains(m.UserId)).ToList() ?? [])
            GetClan(record.id)!.RemoveMember(member.UserId);
        AddOrUpdateClan(record);
    }

    void UpdateClanMember(SUpdateClanMemberSync m)
    {
        if (m.ClanId >= 1 && m.ServerId == Protocol.GAME_ID_BINGO)
            AddOrUpdateClan(new()
            {
                id = m.ClanId, avatarId = m.ClanAvatarId, name = m.ClanName, gameId = m.ClanGameId, locationId = -1,
                clansmen = [new() { userId = m.UserId, name = m.Name, rank = ClanMember.UNKNOWN_RANK }],
            });
        else if ((m.ClanId == -1 || m.ServerId is not (-1 or Protocol.GAME_ID_BINGO)) && GetClanByUser(m.UserId) is { } clan)
        {
            clan.RemoveMember(m.UserId);
            ClanUpdated?.Invoke(clan);
        }
    }

    /// <summary>A record that says nothing but whose it is.</summary>
    static com.orbalt.common.nio.cmd.data.Clan Partial(long clanId, params Clansman[] clansmen)
        => new() { id = clanId, avatarId = -1, clansmen = clansmen };

    /// <summary>Takes over what a record says. The clan in which the player stands is his own.</summary>
    Clan? AddOrUpdateClan(com.orbalt.common.nio.cmd.data.Clan record)
    {
        if (record.id < 1) return null;
        var changed = false;
        if (GetClan(record.id) is not { } clan)
        {
            _clans.Add(clan = new(_playerListManager) { Id = record.id });
            changed = true;
        }
        Take(record.avatarId >= 0, clan.AvatarId, record.avatarId, v => clan.AvatarId = v);
        Take(record.gameId > 0, clan.GameId, record.gameId, v => clan.GameId = v);
        Take(record.description != null, clan.Description, record.description, v => clan.Description = v);
        // The region of all the world has the number 0, which partial records have, too.
        Take(record.locationId > 0 || record is { locationId: 0, type: not null }, clan.LocationId, record.locationId,
            v => clan.LocationId = v);
        Take(!string.IsNullOrEmpty(record.name), clan.Name, record.name, v => clan.Name = v!);
        Take(record.type != null, clan.Privacy, record.type, v => clan.Privacy = v);
        foreach (var person in record.clansmen ?? [])
        {
            if (clan.GetMember(person) is { } member)
            {
                Take(person.id >= 1, member.ClansmanId, person.id, v => member.ClansmanId = v);
                Take(!string.IsNullOrEmpty(person.name), member.Name, person.name, v => member.Name = v!);
                Take(person.rank != ClanMember.UNKNOWN_RANK, member.Rank, person.rank, v => member.Rank = v);
                member.UpdateInfo();
            }
            else if (person.userId >= 0)
            {
                clan.MemberList.Add(new(_currentUserManager, this, person.userId, person.id, person.name ?? "", person.rank, clan.Id));
                changed = true;
            }
        }
        if (changed) ClanUpdated?.Invoke(clan);
        if (clan.HasUser(_currentUserManager.Id)) SetMyClan(clan);
        return clan;

        void Take<T>(bool given, T before, T now, Action<T> set)
        {
            if (!given || EqualityComparer<T>.Default.Equals(before, now)) return;
            set(now);
            changed = true;
        }
    }

    void SetMyClan(Clan clan)
    {
        if (MyClan != clan)
        {
            if (MyClan != null) MyClan.MemberList.CollectionChanged -= OnMemberList;
            clan.MemberList.CollectionChanged += OnMemberList;
            MyClan = clan;
            OrbLog.Log(LogType.Clans, LogLevel.Info, "MyClan Update: {0}", $"{clan.Id} {clan.Name}");
        }
        OnMyClanUpdated?.Invoke(clan, IsOwnApplicant ? WindowClansController.States.JoinPending : WindowClansController.States.Members);
        OnClanInfoSet?.Invoke(clan);
        OnClanMemberListUpdated?.Invoke(clan.MemberList);
    }

    void OnMemberList(object? sender, NotifyCollectionChangedEventArgs e) => OnMemberlistCollectionChanged?.Invoke(sender, e);

    // ---- the list of clans

    public void RequestClanList(string filter)
    {
        if (!Enabled) return;
        var request = _signalSender.GetSignal<ClanListRequest>();
        request.Filter = filter;
        _signalSender.Send(request);
    }

    /// <summary>The player's own goes first.</summary>
    void RequestClanListResult(ClanListResponse response)
    {
        if (!Enabled) return;
        var clans = response.Clans ?? [];
        if (MyClan is { } own)
        {
            clans.RemoveAll(c => c.Id == own.Id);
            clans.Insert(0, new()
            {
                Id = own.Id, Name = own.Name, Description = own.Description, AvatarId = own.AvatarId, LocationId = own.LocationId,
                Privacy = own.Privacy, ClansmenAmount = own.MemberList.Count,
            });
        }
        OnClansListUpdated?.Invoke(clans);
    }

    // ---- the race

    void MissionUpdated()
    {
        if (CurrentMission is not { } mission) return;
        var (reached, log) = (mission.NumberOfCompletedSubmissions, mission.GetMainMissionLogId());
        if (_countedMission.Log != log) (_countedMission, CurrentMilestone) = ((log, false), reached);
        if (reached > CurrentMilestone) OnMilestoneReached?.Invoke(reached, mission.Name);
        CurrentMilestone = reached;
        if (!mission.IsFinishedOrCompleted || !mission.CanClaimReward() || _countedMission.Finished) return;
        _countedMission.Finished = true;
        OnMissionFinished?.Invoke(mission.Name);
    }

    // ---- levels

    public void OnGameLoaded()
    {
        _experienceManager.LevelUp -= LevelUp;
        if (IsLockedByLevel) _experienceManager.LevelUp += LevelUp;
        OnUnlockEvent?.Invoke();
    }

    void LevelUp(int level)
    {
        if (IsLockedByLevel) return;
        _experienceManager.LevelUp -= LevelUp;
        OnUnlockEvent?.Invoke();
    }

    void TryShowUnlockDialog()
    {
        // Who has a clan looks for none.
        if (!Enabled || MyClan != null) return;
        Offer(_clansConfig.ClanJoinMinLevel, "LB_CLANS_JOIN_UNLOCKED_INFO", WindowClansController.States.Unknown);
        Offer(_clansConfig.ClanCreateMinLevel, "LB_CLANS_CREATE_UNLOCKED_INFO", WindowClansController.States.Create);
    }

    void Offer(int level, string info, WindowClansController.States state)
    {
        if (level < 2 || level != _experienceManager.GetLastClaimedLevel()) return;
        _windowManager.DeferredOpen<WindowFeatureUnlockPopupController>(parameters: new WindowFeatureUnlockParameters
        {
            Info = Text(info), Title = Text("LB_FEATURE_UNLOCKED"), ButtonConfirmText = Text("LB_FEATURE_SHOW"),
            OnConfirm = () => ShowClanDialog(state),
        });
    }

    // ---- the end

    /// <summary>The player is out, whoever wanted it.</summary>
    void ForgetMyClan()
    {
        ResetClanData(hideDialog: false);
        OnClanIngameReset?.Invoke();
    }

    void ResetClanData(bool hideDialog)
    {
        _clans.Clear();
        // Other missions have nothing to do with the clan.
        while (CurrentMission is { } race) _missionsManager.DeleteMission(race);
        (_countedMission, CurrentMilestone) = ((-1, false), 0);
        if (MyClan is not { } clan) return;
        clan.MemberList.CollectionChanged -= OnMemberList;
        MyClan = null;
        OrbLog.Log(LogType.Clans, LogLevel.Info, "MyClan reset");
        OnClanDataReset?.Invoke(hideDialog);
    }

    /// <summary>The next player starts over.</summary>
    public void Clear()
    {
        ResetClanData(hideDialog: false);
        (_askedClanId, _pendingClanId, _kickedBy) = (-1, -1, null);
        _experienceManager.LevelUp -= LevelUp;
    }
}
