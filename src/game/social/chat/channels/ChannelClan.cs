using Orb.Common.Clan;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>The player's clan. What happens there is told in its channel.</summary>
public class ChannelClan : Channel
{
    readonly IChatManager _chatManager;
    readonly ClansConfig _clansConfig = Service<ClansConfig>();
    readonly IClansManager _clansManager;

    public ChannelClan(TextPane textPane, string ircChannel, string? icon, IClansManager clansManager, IChatManager chatManager) : base(
        ChatType.CLAN, textPane)
    {
        IrcChannel = ircChannel;
        Icon = icon;
        _clansManager = clansManager;
        _chatManager = chatManager;
    }

    public override string? Icon { get; }
    public override int Index => ChatManagerBase.CLAN_TAB_INDEX;
    public int CurrentMilestone => _clansManager.CurrentMilestone;

    public void Subscribe()
    {
        _clansManager.OnBadgeChanged += OnBadgeChanged;
        _clansManager.OnDescriptionChanged += OnDescriptionChanged;
        _clansManager.MemberLeaveClan += OnMemberLeft;
        _clansManager.OnKickPlayer += OnLeft;
        _clansManager.OnJoinClan += OnJoined;
        _clansManager.OnMilestoneReached += OnMilestone;
        _clansManager.OnMissionFinished += OnMission;
    }

    public void UnSubscribe()
    {
        _clansManager.OnBadgeChanged -= OnBadgeChanged;
        _clansManager.OnDescriptionChanged -= OnDescriptionChanged;
        _clansManager.MemberLeaveClan -= OnMemberLeft;
        _clansManager.OnKickPlayer -= OnLeft;
        _clansManager.OnJoinClan -= OnJoined;
        _clansManager.OnMilestoneReached -= OnMilestone;
        _clansManager.OnMissionFinished -= OnMission;
    }

    void OnBadgeChanged() => Announce(ChatAnnouncementType.CLAN_BADGE_CHANGED, "BADGE");
    void OnDescriptionChanged() => Announce(ChatAnnouncementType.CLAN_DESCRIPTION_CHANGED, "DESCRIPTION");
    void OnMemberLeft(int userId, string userName) => OnLeft(userName);
    void OnLeft(string userName) => Announce(ChatAnnouncementType.CLAN_LEFT, "LEFT", ("<username>", userName));
    void OnJoined(string userName) => Announce(ChatAnnouncementType.CLAN_JOIN, "JOIN", ("<username>", userName));
    void OnMilestone(int milestone, string mission) => AnnounceMission(ChatAnnouncementType.CLAN_MILESTONE_REACHED, "MILESTONE",
        ("<milestone>", milestone.ToString()), ("<mission>", mission));
    void OnMission(string mission) => AnnounceMission(ChatAnnouncementType.CLAN_MISSION_REWARD_READY, "MISSION", ("<mission>", mission));

    void Announce(ChatAnnouncementType type, string text, params (string, string)[] values)
    {
        if (_clansConfig.IsChatAnnouncementsEnabled) Send(type, text, values);
    }

    void AnnounceMission(ChatAnnouncementType type, string text, params (string, string)[] values)
    {
        if (_clansConfig.IsMissionChatAnnouncementsEnabled) Send(type, text, values);
    }

    void Send(ChatAnnouncementType type, string text, (string Name, string Value)[] values) =>
        _chatManager.SendAnnouncement(this, type,
            values.Aggregate(Text("LB_CLAN_CHAT_ANNOUNCEMENTS_" + text), (all, v) => all.Replace(v.Name, v.Value)));
}
