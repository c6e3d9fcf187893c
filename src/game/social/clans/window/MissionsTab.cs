using Orb.Bingo.Coins;
using Orb.Bingo.Timer;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.Missions;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;

namespace Orb.Common.Clan;

/// <summary>The race that the clan sails together: how far the boat has come, what that brings, and who has rowed how much.</summary>
public class ClanDialogMissionsView : Component
{
    const float Width = 864;

    /// <summary>Seconds for the answer to a claim.</summary>
    const double Patience = 10;

    readonly List<ClanDialogMissionsMilestoneView> milestones = [];
    readonly Dictionary<int, ClanMissionItemModel> known = [];
    CourseLook course = null!;
    Label missionDescription = null!, timerTitle = null!, timer = null!, reward = null!;
    Button collect = null!;
    MissionTabController missionTabController = null!;
    IClansManager clansManager = null!;
    ICurrentUserManager currentUserManager = null!;
    IMissionsManager missionsManager = null!;
    ClanMemberLook look = null!;
    ClanMissionReminders reminders = null!;
    MissionController? _currentMission;
    bool claiming;
    double untilTick;

    public static ClanDialogMissionsView Build(Node on)
    {
        var tab = on.Add<ClanDialogMissionsView>();
        tab.course = Kit.Course(on).At(9, 8, Width - 18, 176);
        var sign = Kit.Sea(tab.course.Node, "Goal", 14, .82f).At(12, 12, 208, 152);
        Kit.Text(sign, "", Fonts.Strong, Hue.SunLight, name: "Title").At(10, 16, 188, 24).Localize("LB_CLANS_MISSIONS_GOAL");
        tab.missionDescription = Kit.Paragraph(sign, "", Fonts.Heading.At(19), Hue.Cream, Align.Center, "Description").At(12, 42, 184, 98);
        tab.missionDescription.Upright = Upright.Middle;

        var pay = Kit.Row(on, 0, 54, own: true, name: "Reward").At(9, 192, Width - 18, 54).Node;
        var soft = Hue.Hex(0x5A3A10);
        Kit.Icon(pay, "clock").Centred(32, 27, 36);
        tab.timerTitle = Kit.Text(pay, "", Fonts.Small.At(14), soft, Align.Left, "Ends in").At(60, 6, 230, 20);
        tab.timer = Kit.Text(pay, "", Fonts.Button, Hue.Ink, Align.Left, "Time").At(60, 25, 230, 24);
        Kit.Icon(pay, "chest").Centred(336, 27, 42);
        Kit.Text(pay, "", Fonts.Small.At(14), soft, Align.Left, "Reward so far").At(366, 6, 260, 20).Localize("LB_CLANS_MISSIONS_REWARD");
        Kit.Icon(pay, "coin").Centred(377, 37, 21);
        tab.reward = Kit.Text(pay, "", Fonts.Button, Hue.Ink, Align.Left, "Coins").At(394, 25, 220, 24);
        tab.collect = Kit.Button(pay, "", size: 18, name: "Collect").At(Width - 18 - 184, 5, 172, 46);

        var tip = Kit.Piece(on, "Tip", static (c, r) => c.Round(r, 12, Hue.Sea600, Hue.Sea700), 0, "clan tip")
            .At(9, 254, Width - 18, 36).Node;
        Kit.Text(tip, "", Fonts.Label.At(16), Hue.Cream, Align.Left).Inside(16, 0, 60)
            .Localize("LB_CLANS_MISSION_CONTRIBUTION_MULTIPLIERS_TIP1");
        Kit.IconButton(tip, "info", ButtonHue.DarkBlue, static () => Features.Windows.Open<WindowClansContributionBonusController>(),
            round: true, fill: .8f, name: "Multipliers").Centred(Width - 18 - 24, 19, 32);

        var list = Kit.Group(on, "Members").Inside(9, 296, 8, 8);
        tab.missionTabController = list.Add<MissionTabController>();
        tab.missionTabController.ScrollRect = Kit.ScrollWindow<ScrollView>(list);
        (tab.missionTabController.Spacing, tab.missionTabController.Padding) = (4, new(0, 0, 2, 4));
        return tab;
    }

    public void Init(IClansManager clans, ICurrentUserManager user, IMissionsManager missions, ClanMemberLook memberLook,
        ClanMissionReminders missionReminders)
    {
        clansManager = clans;
        currentUserManager = user;
        missionsManager = missions;
        look = memberLook;
        reminders = missionReminders;
        timerTitle.Text = Text("LB_CLANS_MISSIONS_END_TIMER");
        collect.SetText(Text("LB_CLANS_MISSIONS_COLLECT"));
        collect.Clicked = ClaimMissionReward;
        missionTabController.Init(look, currentUserManager);
    }

    public void OnShown()
    {
        UpdateMissions();
        missionTabController.ScrollPosition = System.Numerics.Vector2.One;
    }

    /// <summary>Without a mission the last one stays on the screen.</summary>
    public void UpdateMissions()
    {
        if (!Node.ActiveInTree) return;
        while ((_currentMission = clansManager.CurrentMission) is { IsFinishedOrCompleted: true } over && !over.CanClaimReward())
            missionsManager.DeleteMission(over);
        if (_currentMission is not { } mission) return;
        missionDescription.Text = mission.Name;
        collect.Interactable = mission.IsFinishedOrCompleted && !claiming;

        var submissions = mission.GetSubmissions();
        if (milestones.Count != submissions.Count)
        {
            milestones.Clear();
            course.SetMarks(submissions.Count);
            for (var i = 0; i < submissions.Count; i++) milestones.Add(course.Mark(i).Add<ClanDialogMissionsMilestoneView>().Build());
        }
        var target = 0L;
        for (var i = 0; i < submissions.Count; i++)
            milestones[i].Show(submissions[i].GetRewardValue(), target += submissions[i].GetTargetValue(), submissions[i].IsCompleted,
                last: i + 1 == submissions.Count || !submissions[i + 1].IsCompleted);
        var reached = mission.NumberOfCompletedSubmissions;
        course.Value = reached + (reached < submissions.Count ? submissions[reached].GetProgress() : 0);
        var coins = reached > 0 ? submissions[reached - 1].GetRewardValue() : 0;
        reward.Text = CoinsExtensions.MoneyToString(coins);
        ShowTime();
        ShowMembers(mission, coins);
    }

    void ShowMembers(MissionController mission, long coins)
    {
        var members = (clansManager.MyClan?.MemberList ?? []).Where(m => m.Rank != ClanMember.APPLICANT).ToList();
        foreach (var member in members)
        {
            member.Contribution = mission.GetContribution(member.ClansmanId);
            if (member.Contribution > 0 && currentUserManager.IsCurrentPlayer(member.UserId)) reminders.Update(mission, coins);
        }
        var rows = members.OrderByDescending(m => m.Contribution).ThenBy(look.IsOnline).ThenBy(m => m.Name, StringComparer.CurrentCulture)
            .Select((m, i) =>
            {
                if (!known.TryGetValue(m.UserId, out var row) || row.Member != m) known[m.UserId] = row = new(m);
                row.Index = i;
                return row;
            });
        missionTabController.Refill([.. rows]);
    }

    // ---- the time

    protected override void OnUpdate()
    {
        if ((untilTick -= Clock.Delta) <= 0) ShowTime();
    }

    void ShowTime()
    {
        untilTick = 1;
        var left = _currentMission?.GetRemainingTime() ?? 0;
        timerTitle.Node.Active = left > 0;
        timer.At(60, left > 0 ? 25 : 0, 230, left > 0 ? 24 : 54);
        timer.Text = left > 0 ? left.ConvertToNotatedTime() : Text("LB_CLANS_MISSIONS_CALCULATION_REWARD");
    }

    // ---- the reward

    void ClaimMissionReward()
    {
        if (_currentMission?.GetReward() is not { } waiting) return;
        claiming = true;
        collect.Interactable = false;
        Env.GetClient().AddMsg(new CMissionClaimReward(waiting.id, false));
        reminders.CancelUnclaimed(_currentMission);
        // An answer that was lost gives the button back; the server pays once.
        Delay.Call(Patience, () =>
        {
            if (!claiming || Destroyed) return;
            claiming = false;
            UpdateMissions();
        });
    }

    /// <summary>The server has answered a claim, perhaps one of another feature.</summary>
    public void RewardClaimed(bool success)
    {
        if (!claiming) return;
        claiming = false;
        if (!success)
            Features.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
            {
                Content = Text("LB_CLANS_ERROR_EXPIRED_REWARD_CLAIMED"), Width = 600,
                Buttons = [new() { Label = Text("LB_OK") }],
            });
        if (_currentMission != null) missionsManager.DeleteMission(_currentMission);
        UpdateMissions();
    }
}

/// <summary>One goal of the race: what it pays, its mark in the sea, and all that must be won for it.</summary>
public class ClanDialogMissionsMilestoneView : Component
{
    const float Width = CourseLook.MarkWidth;

    Still buoy = null!, sign = null!;
    Caption count = null!;
    Label target = null!;

    public ClanDialogMissionsMilestoneView Build()
    {
        buoy = Kit.Buoy(Node, false).At(Width / 2 - 26, 84, 52, 54);
        sign = Kit.Piece(Node, "Pay", static (_, _) => { }).At(10, 32, Width - 20, 32);
        count = Kit.Caption(sign.Node, "coin", "", Fonts.Strong, Hue.Cream).Inside(6, 0, 6);
        var aim = Kit.Well(Node, "Target", 11, Hue.Sea950.A(.8f)).At(Width / 2 - 36, 143, 72, 22);
        target = Kit.Text(aim, "", Fonts.Small.At(14), Hue.Cream).Inside(5, 0, 5);
        return this;
    }

    /// <param name="last">Of those that were reached: its coins count.</param>
    public void Show(long coins, long goal, bool completed, bool last)
    {
        var lit = completed && last;
        buoy.Buoy(completed);
        sign.Show((c, r) =>
        {
            if (lit) c.Glow(r, 10, 1, 10, Hue.SunLight);
            c.Round(r, 10, lit ? [Hue.Paper0, Hue.Paper100] : [Hue.SunLight, Hue.Brass]);
            c.Round(r.Inset(2), 8, lit ? [Hue.SunLight, Hue.Sun]
                : completed ? [Hue.Hex(0x2FB66A).Darker(.35f), Hue.Hex(0x17706B).Darker(.35f)] : [Hue.Sea700, Hue.Sea900]);
        }, 14, ("clan milestone", lit, completed));
        (count.Icon, count.Text, count.Ink) =
            (completed && !last ? "check" : "coin", CoinsExtensions.MoneyToString(coins), lit ? ButtonHue.Orange.Text : Hue.Cream);
        target.Text = $"x{goal:N0}";
    }
}

public class ClanMissionItemModel(ClanMember member)
{
    public ClanMember Member => member;
    public int Index { get; set; }
}

public class MissionTabController : LiveListController<ClanMissionItemModel, ClanMissionItemView>
{
    ClanMemberLook look = null!;
    ICurrentUserManager currentUserManager = null!;

    public void Init(ClanMemberLook memberLook, ICurrentUserManager user)
    {
        (look, currentUserManager) = (memberLook, user);
        Init(ClanMissionItemView.Template);
    }

    protected override void Show(ClanMissionItemView row) => row.Show(look, currentUserManager.IsCurrentPlayer(row.Model.Member.UserId));
}

public class ClanMissionItemView : ClanBaseItemView<ClanMissionItemModel, ClanMissionItemView>
{
    public const string Template = "Clans/ClanMissionItem";
    const float Width = 826, Height = 46;

    Still ground = null!;
    Label contributionLabel = null!, contribution = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("ClanMissionItem") { SizeDelta = new(Width, Height) };
        var row = node.Add<ClanMissionItemView>();
        row.ground = Kit.Piece(node, "Ground", static (_, _) => { });
        row.BuildMember(node, 36, Height, 380, note: false);
        row.contributionLabel = Kit.Text(node, "", Fonts.Small.At(14), Hue.InkSoft, Align.Right, "Label").At(Width - 330, 0, 220, Height);
        row.contributionLabel.Localize("LB_CLANS_MISSIONS_CONTRIBUTION");
        row.contribution = Kit.Text(node, "", Fonts.Heading, Hue.Ink, Align.Right, "Contribution").At(Width - 104, 0, 88, Height);
        return node;
    }

    public void Show(ClanMemberLook look, bool isMe)
    {
        ground.Row(Model.Index, own: isMe);
        ShowMember(Model.Member, look);
        contributionLabel.Ink = isMe ? Hue.Hex(0x5A3A10) : ClanPictures.Soft;
        contribution.Text = $"{Model.Member.Contribution}";
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var (row, clans) = (node.Get<ClanMissionItemView>()!, ClanSamples.Manager());
        row.Init(new(clans.MyClan!.MemberList[1]));
        row.Show(ClanSamples.Look(clans), false);
    }
}
