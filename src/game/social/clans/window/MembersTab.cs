using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;

namespace Orb.Common.Clan;

/// <summary>Who belongs to the player's clan. Its leader also sees who would like to.</summary>
public class ClanDialogMembersView : Component
{
    readonly Dictionary<int, ClanMemberItemModel> known = [];
    readonly ClanMemberItemModel pending = new("LB_CLANS_PENDING_APPLICATIONS"), successor = new("LB_CLANS_ASSIGN_NEW_LEADER_TO_LEAVE"),
        online = new("LB_CLANS_ONLINE"), offline = new("LB_CLANS_OFFLINE");
    MemberTabController memberTabController = null!;
    IClansManager clansManager = null!;
    ICurrentUserManager currentUserManager = null!;
    ClanMemberLook look = null!;

    /// <summary>The leader chooses who is to follow him.</summary>
    public bool IsLeaving { get; set; }

    public static ClanDialogMembersView Build(Node on)
    {
        var tab = on.Add<ClanDialogMembersView>();
        var list = Kit.Group(on, "List").Inside(14, 8, 8, 10);
        tab.memberTabController = list.Add<MemberTabController>();
        tab.memberTabController.ScrollRect = Kit.ScrollWindow<ScrollView>(list);
        (tab.memberTabController.Spacing, tab.memberTabController.Padding) = (5, new(0, 0, 4, 4));
        return tab;
    }

    public void Init(IClansManager clans, ICurrentUserManager user, ClanMemberLook memberLook)
    {
        (clansManager, currentUserManager, look) = (clans, user, memberLook);
        memberTabController.Init(this);
    }

    public void OnShown()
    {
        Synchronise(clansManager.MyClan?.MemberList);
        memberTabController.ScrollPosition = System.Numerics.Vector2.One;
    }

    /// <summary>Shows them; none without a clan.</summary>
    public void Synchronise(IReadOnlyCollection<ClanMember>? members)
    {
        if (!Node.ActiveInTree) return;
        var rows = new List<ClanMemberItemModel>();
        var isLeader = clansManager.IsCurrentUserLeader;
        var index = 0;
        foreach (var member in (members ?? []).Where(m => isLeader && !IsLeaving || m.Rank != ClanMember.APPLICANT)
            .OrderByDescending(m => IsLeaving && m.Rank == ClanMember.LEADER).ThenByDescending(m => m.Rank == ClanMember.APPLICANT)
            .ThenByDescending(look.IsOnline).ThenByDescending(m => m.Rank == ClanMember.LEADER)
            .ThenBy(m => m.Name, StringComparer.CurrentCulture))
        {
            var section = member.Rank == ClanMember.APPLICANT ? pending
                : IsLeaving && (member.Rank == ClanMember.LEADER || !rows.Contains(successor)) ? successor
                : look.IsOnline(member) ? online : offline;
            if (!rows.Contains(section))
            {
                rows.Add(section);
                index = 0;
            }
            if (!known.TryGetValue(member.UserId, out var row) || row.Member != member) known[member.UserId] = row = new(member);
            row.Index = index++;
            rows.Add(row);
        }
        memberTabController.Refill(rows);
    }

    internal void Show(ClanMemberItemView row)
    {
        if (row.Model.Member is not { } member)
        {
            row.SetTitle(Text(row.Model.Title)
                + (row.Model == pending ? $" ({clansManager.MyClan?.ApplicantsAmount ?? 0})" : ""));
            return;
        }
        var (isApplicant, isMe, isLeader) =
            (member.Rank == ClanMember.APPLICANT, currentUserManager.IsCurrentPlayer(member.UserId), clansManager.IsCurrentUserLeader);
        row.SetMember(member, look, isMe);
        row.SetButtons(accept: isApplicant && isLeader, kick: !isApplicant && isLeader && !isMe && !IsLeaving,
            promote: IsLeaving && isLeader && !isMe);
    }

    internal void Accept(ClanMember member) => clansManager.JoinClanApprove(member, true);
    internal void Deny(ClanMember member) => clansManager.JoinClanApprove(member, false);
    internal void Kick(ClanMember member) => clansManager.KickMember(member);
    internal void Promote(ClanMember member) => clansManager.ConfirmLeavingClan(member);
}

/// <summary>A member, or the title of a section.</summary>
public class ClanMemberItemModel
{
    public ClanMemberItemModel(ClanMember member) => Member = member;
    public ClanMemberItemModel(string title) => Title = title;

    public ClanMember? Member { get; }

    /// <summary>The key of its text.</summary>
    public string Title { get; } = "";

    /// <summary>Rows of a section alternate.</summary>
    public int Index { get; set; }
}

public class MemberTabController : LiveListController<ClanMemberItemModel, ClanMemberItemView>
{
    ClanDialogMembersView tab = null!;

    public void Init(ClanDialogMembersView members)
    {
        tab = members;
        Init(ClanMemberItemView.Template);
    }

    protected override void Show(ClanMemberItemView row)
    {
        row.Tab = tab;
        tab.Show(row);
    }
}

public class ClanMemberItemView : ClanBaseItemView<ClanMemberItemModel, ClanMemberItemView>
{
    public const string Template = "Clans/ClanMemberItem";
    const float Width = 821, Height = 56, TitleHeight = 28;

    Node section = null!, person = null!, line = null!, crown = null!, kickButton = null!, leaderButton = null!, pendingContainer = null!;
    Still ground = null!;
    Label title = null!, statusText = null!;

    internal ClanDialogMembersView? Tab { get; set; }

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("ClanMemberItem") { SizeDelta = new(Width, Height) };
        var row = node.Add<ClanMemberItemView>();
        row.section = Kit.Group(node, "Section");
        row.title = Kit.Text(row.section, "", Fonts.Label, Hue.InkSoft, Align.Left, "Title").Inside(6);
        row.line = Kit.Piece(row.section, "Line", static (c, r) => c.Round(r, 0, Hue.Paper300), 0, "section line").Node;

        row.person = Kit.Group(node, "Member");
        row.ground = Kit.Piece(row.person, "Ground", static (_, _) => { });
        row.BuildMember(row.person, 42, Height, 420, note: true);
        row.statusText = Kit.Text(row.person, "", Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Rank").At(70, Height / 2 + 1, 420, 21);
        row.crown = Kit.Icon(row.person, "crown", name: "Leader").Centred(Width - 34, Height / 2, 38).Node;
        row.kickButton = Kit.Button(row.person, "", ButtonHue.Gray, () => row.Tab?.Kick(row.Member), size: 16, name: "Kick")
            .At(Width - 128, 7, 116, 43).Node;
        row.leaderButton = Kit.Button(row.person, "", ButtonHue.Orange, () => row.Tab?.Promote(row.Member), size: 16, name: "Promote")
            .At(Width - 188, 7, 176, 43).Node;
        row.pendingContainer = Kit.Group(row.person, "Pending");
        Kit.Button(row.pendingContainer, "", ButtonHue.Green, () => row.Tab?.Accept(row.Member), size: 16, name: "Accept")
            .At(Width - 268, 7, 126, 43).Caption().Localize("LB_ACCEPT");
        Kit.Button(row.pendingContainer, "", ButtonHue.Red, () => row.Tab?.Deny(row.Member), size: 16, name: "Decline")
            .At(Width - 136, 7, 124, 43).Caption().Localize("LB_DECLINE");
        row.kickButton.Get<Button>()!.Caption().Localize("LB_CLANS_KICK");
        row.leaderButton.Get<Button>()!.Caption().Localize("LB_CLANS_PROMOTE");
        return node;
    }

    ClanMember Member => Model.Member!;

    protected override void OnInit(ClanMemberItemModel model)
    {
        (section.Active, person.Active) = (model.Member == null, model.Member != null);
        Node.Height = model.Member == null ? TitleHeight : Height;
    }

    public void SetTitle(string text)
    {
        title.Text = text;
        var start = Kit.Measure(text, Fonts.Label) + 20;
        line.At(start, TitleHeight / 2, Width - start, 1.5f);
    }

    public void SetMember(ClanMember member, ClanMemberLook look, bool isMe)
    {
        ground.Row(Model.Index, own: isMe);
        ShowMember(member, look);
        statusText.Text = Text(member.Rank switch
        {
            ClanMember.LEADER => "LB_CLANS_RANK_LEADER",
            ClanMember.APPLICANT => "LB_CLANS_RANK_APPLICANT",
            _ => "LB_CLANS_RANK_COMMONER",
        });
        statusText.Ink = isMe ? Hue.Hex(0x5A3A10) : ClanPictures.Soft;
        crown.Active = member.Rank == ClanMember.LEADER;
    }

    public void SetButtons(bool accept, bool kick, bool promote)
        => (pendingContainer.Active, kickButton.Active, leaderButton.Active) = (accept, kick, promote);

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var row = node.Get<ClanMemberItemView>()!;
        var clans = ClanSamples.Manager();
        row.Init(new(clans.MyClan!.MemberList[0]));
        row.SetMember(row.Member, ClanSamples.Look(clans), false);
        row.SetButtons(accept: true, kick: false, promote: false);
    }
}
