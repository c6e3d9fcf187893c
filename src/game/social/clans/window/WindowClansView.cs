using Orb.Bingo.Friends;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.Missions;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using static Orb.Common.Clan.WindowClansController;

namespace Orb.Common.Clan;

/// <summary>The clan's name board, a row of tabs, and what each of them shows.</summary>
public class WindowClansView : WindowView<WindowClansModel>
{
    public const string Template = "Clans/ClansDialog";
    const float Width = 904, Height = 692, BoardHeight = 92;

    /// <summary>Tabs in the order of their places.</summary>
    static readonly (States State, string Text)[] outside = [(States.Join, "LB_CLANS_JOIN"), (States.Create, "LB_CLANS_CREATE")],
        inside =
        [
            (States.Members, "LB_CLANS_MEMBERS"), (States.Missions, "LB_CLANS_MISSIONS"), (States.Chat, "LB_CLANS_CHAT"),
            (States.Ranking, "LB_CLANS_RANKING"), (States.Settings, "LB_CLANS_SETTINGS")
        ];

    readonly Dictionary<States, Node> contents = [];
    TabsLook tabs = null!;
    Node board = null!, privateClubLockIcon = null!, clanBetaFlag = null!;
    Still badgeIcon = null!;
    Label clanNameLabel = null!, clanMessageLabel = null!, membersCountLabel = null!;
    RegionFlag regionIcon = null!;
    Button leaveClanButton = null!;
    EmptyTab chatTab = null!, rankTab = null!, errorTab = null!;
    IClansManager clansManager = null!;
    States state;
    bool leadsToChat;

    public event Action? OnLeaveClan, OnChatWanted;
    public event Action<States>? OnTabChanged;

    public ClanDialogJoinTabView JoinTab { get; private set; } = null!;
    public ClanDialogMissionsView MissionsTab { get; private set; } = null!;
    ClanDialogMembersView membersTab = null!;
    ClanDialogCreateTabView createTab = null!;
    ClanDialogSettingsTabView settingsTab = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowClansView>("", Width, Height);
        var body = view.Look.Content;
        view.BuildBoard(body);
        view.tabs = Kit.Tabs(body, TabKind.Paper, "First", "Second", "Third", "Fourth", "Fifth");
        view.JoinTab = ClanDialogJoinTabView.Build(view.Content(States.Join));
        view.createTab = ClanDialogCreateTabView.Build(view.Content(States.Create));
        view.membersTab = ClanDialogMembersView.Build(view.Content(States.Members));
        view.MissionsTab = ClanDialogMissionsView.Build(view.Content(States.Missions));
        view.settingsTab = ClanDialogSettingsTabView.Build(view.Content(States.Settings));
        view.chatTab = EmptyTab.Build(view.Content(States.Chat), "puffin-cheer", "Chat");
        view.rankTab = EmptyTab.Build(view.Content(States.Ranking), "puffin", "Ranking");
        view.errorTab = EmptyTab.Build(view.Content(States.MissionsError), "puffin", "No mission");
        return view.Node;
    }

    Node Content(States of) => contents[of] = Kit.Group(tabs.Sheet, of.ToString());

    void BuildBoard(Node body)
    {
        board = Kit.Piece(body, "Board", static (c, r) =>
        {
            c.Shadow(r, 16, 4, 8, .4f);
            c.Round(r, 16, Hue.Hex(0x1F7591), Hue.Sea900);
            c.Save();
            c.ClipRound(r, 16);
            c.Light(r.Left + 52, r.MidY, 120, Hue.Sea400.A(.55f));
            Stage.Waves(c, r, 26, Hue.Hex(0x2B86A0));
            c.Restore();
            c.Rim(r, 16, 2, Hue.SunLight, Hue.Brass);
        }, 14, "clan board").At(-4, 0, Width - 40, BoardHeight).Node;
        badgeIcon = Kit.Crest(board, 0, "Badge").Centred(52, BoardHeight / 2, 78);
        clanNameLabel = Kit.Text(board, "", Fonts.Title.At(26), new Ink(Hue.SunLight, Drop: 2, DropColor: Hue.Sea950), Align.Left, "Name")
            .At(104, 12, 300, 32);
        regionIcon = RegionFlag.Build(board).At(0, 16, 34, 24);
        privateClubLockIcon = Kit.Icon(board, "lock", name: "Private").At(0, 14, 28, 28).Node;
        clanBetaFlag = Kit.Text(Kit.Well(board, "Beta", 9, Hue.Sun).At(0, 18, 48, 20), "BETA", Fonts.Small, Hue.Ink).Node.Parent!;
        clanMessageLabel = Kit.Paragraph(board, "", Fonts.Label.At(14), Hue.Cream, name: "Description")
            .At(104, 50, Width - 40 - 104 - 190, 36);
        Kit.Icon(board, "players").Centred(Width - 40 - 106, 26, 32);
        membersCountLabel = Kit.Text(board, "", Fonts.Strong, Hue.Cream, Align.Left, "Count").At(Width - 40 - 86, 12, 78, 28);
        leaveClanButton = Kit.Button(board, "", ButtonHue.Red, () => OnLeaveClan?.Invoke(), size: 16, name: "Leave")
            .At(Width - 40 - 144, 43, 130, 42);
    }

    public void Init(IClansManager clans, ICurrentUserManager user, IMissionsManager missions, ClanMemberLook look,
        ClanMissionReminders reminders, List<ClanRegionData> regions, ClanRegionData region)
    {
        clansManager = clans;
        Look.Title = Text("LB_CLANS");
        regionIcon.Load = clans.GetRegionIcon;
        clanBetaFlag.Active = clans.Configs.EnableClansBetaFlag;
        for (var i = 0; i < tabs.Tabs.Count; i++)
        {
            var place = i;
            tabs.Tabs[i].Changed += on =>
            {
                if (on) OnTabChanged?.Invoke(Tabs[place].State);
            };
        }
        JoinTab.Init(clans, user, region);
        createTab.Init(clans, user, regions, region);
        membersTab.Init(clans, user, look);
        MissionsTab.Init(clans, user, missions, look, reminders);
        settingsTab.Init(clans, user, regions, region);
        chatTab.Say(Text("LB_CLANS_CHAT"), Text("LB_CLANS_CHAT_HINT"));
        rankTab.Say(Text("LB_CLANS_RANKING"), Text("LB_CLANS_RANKING_HINT"));
        errorTab.Say(Text("LB_CLANS_MISSIONS"), Text("LB_CLAN_MISSIONS_ERROR"));
        chatTab.Node.Active = rankTab.Node.Active = errorTab.Node.Active = true;
    }

    /// <summary>Otherwise there is no such tab.</summary>
    public void OfferChat()
    {
        leadsToChat = true;
        chatTab.AddButton(Text("LB_CLANS_TO_CHAT"), () => OnChatWanted?.Invoke());
    }

    static bool IsInside(States state) => state is not (States.Join or States.Create or States.JoinPending);
    (States State, string Text)[] Tabs => IsInside(state) ? inside : outside;

    bool IsOffered(States tab) => tab switch
    {
        States.Create => state != States.JoinPending,
        States.Missions => clansManager.Configs.EnableClanMissions,
        States.Chat => leadsToChat,
        States.Ranking => clansManager.Configs.EnableClanRanking,
        States.Settings => clansManager.Configs.EnableClanSettings && clansManager.IsCurrentUserLeader,
        _ => true,
    };

    public void SetState(States next)
    {
        state = next;
        foreach (var (of, content) in contents) content.Active = of == (next == States.JoinPending ? States.Join : next);
        board.Active = IsInside(next);
        var top = board.Active ? BoardHeight + 10 : -2;
        tabs.At(-4, top, Width - 40, Height - 88 + 6 - top);
        ShowTabs();
        if (next is States.Join or States.JoinPending) JoinTab.OnShown();
        if (next == States.Members) membersTab.OnShown();
        if (next == States.Missions) MissionsTab.OnShown();
        if (next == States.Settings) settingsTab.RefreshView();
    }

    void ShowTabs()
    {
        var chosen = state switch { States.JoinPending => States.Join, States.MissionsError => States.Missions, _ => state };
        for (var i = 0; i < tabs.Tabs.Count; i++)
        {
            var tab = tabs.Tabs[i];
            tab.Node.Active = i < Tabs.Length && IsOffered(Tabs[i].State);
            if (!tab.Node.Active) continue;
            tab.Node.GetInChildren<Caption>(true)!.Text = Text(Tabs[i].Text);
            if (Tabs[i].State == chosen) tab.SetWithoutEvent(true);
        }
        tabs.Refresh();
    }

    /// <summary>Also without a clan: then the lists are empty.</summary>
    public void SetInfo(Clan? clan)
    {
        membersTab.Synchronise(clan?.MemberList);
        MissionsTab.UpdateMissions();
        if (clan == null) return;
        JoinTab.UpdateItems();
        ShowTabs();
        badgeIcon.ShowCrest(clan.AvatarId);
        clanNameLabel.Text = clan.Name;
        clanMessageLabel.Text = clan.Description ?? "";
        membersCountLabel.Text = $"{clan.MemberList.Count}/{clansManager.Configs.ClanMaxMembers}";
        // Marks follow the name.
        var at = 104 + MathF.Min(Kit.Measure(clan.Name, clanNameLabel.Style), 300) + 14;
        regionIcon.Region = clan.LocationId;
        Put(regionIcon.Node, 34);
        privateClubLockIcon.Active = clan.Privacy == com.orbalt.common.nio.cmd.data.Clan.Type.closed;
        if (privateClubLockIcon.Active) Put(privateClubLockIcon, 28);
        if (clanBetaFlag.Active) Put(clanBetaFlag, 48);

        void Put(Node mark, float width)
        {
            mark.Place(at, 28 - mark.Height / 2, width, mark.Height);
            at += width + 8;
        }
    }

    public void SetLeaving(bool leaving)
    {
        leaveClanButton.SetText(Text(leaving ? "LB_CANCEL" : "LB_CLANS_LEAVE"));
        membersTab.IsLeaving = leaving;
        membersTab.Synchronise(clansManager.MyClan?.MemberList);
    }

    protected override void OnApplyModel(WindowClansModel model) => leaveClanButton.SetText(Text("LB_CLANS_LEAVE"));

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node);
        var (view, clans) = (node.Get<WindowClansView>()!, ClanSamples.Manager());
        var regions = ClanRegions.Read(clans.Configs.ClansRegion);
        view.Init(clans, Inert.Of<ICurrentUserManager>(), Inert.Of<IMissionsManager>(), ClanSamples.Look(clans), new(new(), new()), regions,
            regions[1]);
        view.SetState(States.Members);
        view.SetInfo(clans.MyClan);
    }
}

public static class ClanPictures
{
    /// <summary>For second lines on rows of a list.</summary>
    public static readonly SkiaSharp.SKColor Soft = Hue.InkSoft.Darker(.12f);

    /// <summary>The badge of another clan on the same piece.</summary>
    public static void ShowCrest(this Still crest, int badge)
        => crest.Show((c, r) => Crest.Draw(c, r.MidX, r.MidY, MathF.Min(r.Width, r.Height), badge), 6, ("crest", badge));
}

/// <summary>The flag of a region, as soon as it has come.</summary>
public class RegionFlag : Component
{
    Picture picture = null!;
    int region = -1;

    public Func<int, Task<Sprite?>>? Load { get; set; }

    public static RegionFlag Build(Node on)
    {
        var flag = new Node("Flag", on).Stretch().Add<RegionFlag>();
        flag.picture = flag.Node.Add<Picture>();
        flag.picture.KeepAspect = true;
        return flag;
    }

    public int Region
    {
        set
        {
            if (region == value) return;
            region = value;
            picture.Sprite = null;
            Fetch(value);
        }
    }

    async void Fetch(int wanted)
    {
        if (Load == null) return;
        var flag = await Load(wanted);
        // The row may show another clan by now.
        if (region == wanted && !Destroyed) picture.Sprite = flag;
    }
}
