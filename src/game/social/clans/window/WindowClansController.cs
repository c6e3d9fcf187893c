using System.Collections.ObjectModel;
using System.Collections.Specialized;
using Orb.Common.Clan.ActiveItems;
using Orb.Common.Clan.Membership;
using Orb.Common.Clan.Online;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.Missions;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Clan;

public class WindowClansModel : WindowModel;

/// <summary>Finding a clan, founding one, and the player's own. It follows what the clans' manager tells.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowClansController : WindowController<WindowClansView, WindowClansModel>
{
    public enum States
    {
        Unknown = 0, Join = 1, Create = 2, Members = 3, Missions = 4, Ranking = 5, Chat = 6, Settings = 7, MissionsError = 8,
        JoinPending = 9
    }

    [Inject] readonly IClansManager clansManager = null!;
    [Inject] readonly IClansOnlineManager onlineManager = null!;
    [Inject] readonly IClanMemberMembershipManager membershipManager = null!;
    [Inject] readonly IClanMemberActiveItemsManager itemsManager = null!;
    [Inject] readonly IMissionsManager missionsManager = null!;
    [Inject] readonly ICurrentUserManager currentUserManager = null!;
    [Inject] readonly ClanMemberLook memberLook = null!;
    [Inject] readonly ClanMissionReminders reminders = null!;

    States state, standing;
    bool leaving, outdated;

    /// <summary>The window is on the screen: what happens to the player in his clan, he is told at once.</summary>
    public static bool IsVisible { get; private set; }

    public List<ClanRegionData> Regions { get; private set; } = [];

    protected override void OnApplyView(WindowClansView view)
    {
        Regions = ClanRegions.Read(clansManager.Configs.ClansRegion);
        var region = Regions.Of(Env.GetString("USER_GEOIP_LOCATION"));
        clansManager.UserRegion = region;
        view.Init(clansManager, currentUserManager, missionsManager, memberLook, reminders, Regions, region);
        // In the phone's lobby there is none to go to.
        if (Env.IsWebOrWindows || Features.Pane.IsScreenGameVisible) view.OfferChat();
        view.OnLeaveClan += LeaveClan;
        view.OnTabChanged += SetState;
        view.OnChatWanted += ShowChat;

        clansManager.OnStateChanged += SetState;
        clansManager.OnMyClanUpdated += MyClanUpdated;
        clansManager.OnClanLeaveRequest += LeavingClan;
        clansManager.OnClansListUpdated += view.JoinTab.SetClanItems;
        clansManager.OnClansListFailed += view.JoinTab.OnListFailed;
        clansManager.OnClanLeftOrApply += view.JoinTab.OnShown;
        clansManager.OnClanDataReset += ClanDataReset;
        clansManager.OnClanMemberListUpdated += MembersUpdated;
        clansManager.OnMemberlistCollectionChanged += ListChanged;
        onlineManager.ClanMemberOnlineStatusUpdated += MemberUpdated;
        membershipManager.UserMembershipChanged += MembershipChanged;
        itemsManager.ClanMemberActiveItemUpdatedEvent += ItemChanged;
        missionsManager.OnMissionsChanged += MissionsChanged;
        missionsManager.OnMissionRewardClaimed += view.MissionsTab.RewardClaimed;
    }

    protected override void OnCloseView(WindowClansView view)
    {
        IsVisible = false;
        clansManager.CancelLeavingClan();

        clansManager.OnStateChanged -= SetState;
        clansManager.OnMyClanUpdated -= MyClanUpdated;
        clansManager.OnClanLeaveRequest -= LeavingClan;
        clansManager.OnClansListUpdated -= view.JoinTab.SetClanItems;
        clansManager.OnClansListFailed -= view.JoinTab.OnListFailed;
        clansManager.OnClanLeftOrApply -= view.JoinTab.OnShown;
        clansManager.OnClanDataReset -= ClanDataReset;
        clansManager.OnClanMemberListUpdated -= MembersUpdated;
        clansManager.OnMemberlistCollectionChanged -= ListChanged;
        onlineManager.ClanMemberOnlineStatusUpdated -= MemberUpdated;
        membershipManager.UserMembershipChanged -= MembershipChanged;
        itemsManager.ClanMemberActiveItemUpdatedEvent -= ItemChanged;
        missionsManager.OnMissionsChanged -= MissionsChanged;
        missionsManager.OnMissionRewardClaimed -= view.MissionsTab.RewardClaimed;
    }

    protected override void OnOpen()
    {
        IsVisible = true;
        // Another window has only covered it.
        if (state != States.Unknown) return;
        standing = Standing;
        OrbLog.Log(LogType.Clans, LogLevel.Info, "User has Clan: {0}", clansManager.MyClan != null);
        UpdateClan();
        SetState(standing);
    }

    /// <summary>With what the player begins: without a clan, as an applicant, as a member.</summary>
    States Standing => clansManager.MyClan is not { } clan ? States.Join
        : clan.IsApplicant(currentUserManager.Id) ? States.JoinPending : States.Members;

    public void SetState(States next)
    {
        if (next == state || View is not { } view) return;
        if (next == States.Missions && clansManager.CurrentMission == null) next = States.MissionsError;
        state = next;
        view.SetState(next);
        // Whoever goes elsewhere chooses no successor.
        clansManager.CancelLeavingClan();
    }

    void ShowChat()
    {
        Close();
        Features.Chats.ShowClanChannel();
    }

    // ---- the clan

    /// <summary>Others come and go all the time; only where the player himself stands leads him elsewhere.</summary>
    void MyClanUpdated(Clan clan, States now)
    {
        UpdateSoon();
        if (now == standing) return;
        standing = now;
        SetState(now);
    }

    void ClanDataReset(bool hide)
    {
        standing = States.Join;
        SetState(States.Join);
        UpdateSoon();
        if (hide) Close();
    }

    void MembersUpdated(ObservableCollection<ClanMember> members) => UpdateSoon();
    void ListChanged(object? sender, NotifyCollectionChangedEventArgs e) => UpdateSoon();
    void MemberUpdated(int userId) => UpdateSoon();
    void MembershipChanged(int userId, Bingo.Membership.Membership membership) => UpdateSoon();
    void ItemChanged(int userId, int type, long item) => UpdateSoon();

    void MissionsChanged(HashSet<long> changed)
    {
        if (state == States.MissionsError && clansManager.CurrentMission != null) SetState(States.Missions);
        else UpdateSoon();
    }

    /// <summary>News come by the hundred when a large clan plays: they are shown together.</summary>
    void UpdateSoon()
    {
        if (outdated) return;
        outdated = true;
        Delay.Call(0, () =>
        {
            outdated = false;
            if (IsVisible) UpdateClan();
        });
    }

    void UpdateClan() => View?.SetInfo(clansManager.MyClan);

    // ---- leaving

    void LeaveClan()
    {
        if (leaving) clansManager.CancelLeavingClan();
        else clansManager.LeaveClan();
    }

    /// <summary>The successor is chosen among the members.</summary>
    void LeavingClan(bool on)
    {
        if (on) SetState(States.Members);
        if (leaving == on) return;
        leaving = on;
        View?.SetLeaving(on);
    }
}
