using Orb.Bingo.Friends;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Pool;
using Orb.Framework.Localization.Core;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;
using Privacies = com.orbalt.common.nio.cmd.data.Clan.Type;

namespace Orb.Common.Clan;

/// <summary>Clans that the player may join, the largest first, or those whose names he looks for.</summary>
public class ClanDialogJoinTabView : SearchTabsBaseView
{
    JoinTabController joinTabController = null!;
    TabsLook reach = null!;
    EmptyTab nothing = null!;
    Node lockedLayer = null!;
    Label title = null!, subtitle = null!;
    IClansManager clansManager = null!;
    ClanRegionData region = null!;

    public static ClanDialogJoinTabView Build(Node on)
    {
        var tab = on.Add<ClanDialogJoinTabView>();
        tab.title = Kit.Text(on, "", Fonts.Title.At(26), Hue.Ink, Align.Left, "Title").At(16, 10, 820, 32);
        tab.subtitle = Kit.Text(on, "", Fonts.Label, Hue.InkSoft, Align.Left, "Subtitle").At(16, 42, 820, 22);
        tab.BuildSearch("Name of a clan", 564);
        tab.Search.At(14, 74, 564, 44);
        tab.reach = Kit.Tabs(on, TabKind.Pill, "Global", "Local").At(592, 72, 258, 48);
        var list = Kit.Group(on, "Clans").Inside(14, 130, 8, 10);
        tab.joinTabController = list.Add<JoinTabController>();
        tab.joinTabController.ScrollRect = Kit.ScrollWindow<ScrollView>(list);
        (tab.joinTabController.Spacing, tab.joinTabController.Padding) = (6, new(0, 0, 2, 4));
        tab.nothing = EmptyTab.Build(on, "puffin", "Nothing");
        tab.BuildLoading(list);
        tab.lockedLayer = LockLayer.Build(on);
        return tab;
    }

    public void Init(IClansManager clans, ICurrentUserManager user, ClanRegionData own)
    {
        (clansManager, region) = (clans, own);
        (title.Text, subtitle.Text) = (Text("LB_CLANS_JOIN_HEADER_TITLE"), Text("LB_CLANS_JOIN_HEADER_SUBTITLE"));
        Search.Limit = clans.Configs.ClanMaxCharacterName;
        Search.Placeholder.Text = Text("LB_CLANS_JOIN_SEARCH_PREFILLED_TEXT");
        Search.Filter = static c => char.IsSurrogate(c) ? '\0' : c;
        for (var i = 0; i < 2; i++)
            reach.Tabs[i].Node.GetInChildren<Caption>(true)!.Text = Text(i == 0 ? "LB_CLANS_GLOBAL" : "LB_CLANS_LOCAL");
        reach.Changed += _ => OnSearch(Search.Text);
        nothing.Say(Text("LB_CLANS_NOTHING_FOUND"), "");
        joinTabController.Init(clans, user);
        LockLayer.Say(lockedLayer, "LB_CLANS_JOIN_A_CLAN", clans.Configs.ClanJoinMinLevel);
        CheckLockLayer();
    }

    void CheckLockLayer() => lockedLayer.Active = clansManager.IsLockedByLevel;
    bool IsGlobal => reach.Chosen == 0;

    protected override (int One, int Two, int Three) SearchDelays
        => (clansManager.Configs.SearchDelayMillisecondsOne, clansManager.Configs.SearchDelayMillisecondsTwo,
            clansManager.Configs.SearchDelayMillisecondsThree);

    protected override void OnSearch(string text)
    {
        Loading = true;
        clansManager.RequestClanList(text.Trim());
    }

    /// <summary>Starts over.</summary>
    public void OnShown()
    {
        CheckLockLayer();
        ResetSearch();
        OnSearch("");
        joinTabController.ScrollPosition = System.Numerics.Vector2.One;
    }

    public void SetClanItems(List<ClanApiDto> found)
    {
        var shown = found.Where(c => IsGlobal || c.LocationId == region.ID).Select((c, i) => new ClanItemModel(c, i)).ToList();
        nothing.Node.Active = shown.Count == 0;
        joinTabController.Fill(shown);
        Loading = false;
    }

    /// <summary>The last list stays.</summary>
    public void OnListFailed() => Loading = false;

    /// <summary>The player's own application has another state.</summary>
    public void UpdateItems()
    {
        foreach (var model in joinTabController.Data) joinTabController.NotifyUpdate(model);
    }
}

/// <summary>Covers a tab that the player's level doesn't open yet.</summary>
static class LockLayer
{
    public static Node Build(Node on)
    {
        var layer = Kit.Piece(on, "Locked", static (c, r) => c.Round(r, 12, Hue.Paper0.A(.93f)), 0, "clan lock").Inside(6, 6, 6, 6);
        layer.HitTarget = true;
        Kit.Icon(layer.Node, "lock", shadow: true).Node.Dock(.5f, .5f, 0, 60, 96, 96);
        var text = Kit.Paragraph(layer.Node, "", Fonts.Subtitle, Hue.Ink, Align.Center);
        text.Node.Dock(.5f, .5f, 0, -40, 560, 80);
        text.Rich = true;
        return layer.Node;
    }

    public static void Say(Node layer, string feature, int level) => layer.GetInChildren<Label>(true)!.Text =
        Text("LB_CLANS_UNLOCKED_AT").Replace("<level>", $"{level}").Replace("<feature>", Text(feature));
}

/// <param name="Index">Rows alternate.</param>
public record ClanItemModel(ClanApiDto Clan, int Index);

public class JoinTabController : ListController<ClanItemModel, ClanItemView>
{
    IClansManager clansManager = null!;
    ICurrentUserManager currentUserManager = null!;

    public void Init(IClansManager clans, ICurrentUserManager user)
    {
        (clansManager, currentUserManager) = (clans, user);
        Init(new PoolWrapper<ClanItemView, ClanItemModel>(
            new ComponentExpandablePool<ClanItemView>(() => Templates.Build(ClanItemView.Template)!.Get<ClanItemView>()!)));
    }

    protected override void OnItemBecomeVisible(ClanItemView row)
    {
        row.Manager = clansManager;
        row.UserId = currentUserManager.Id;
        row.Show();
    }
}

public class ClanItemView : ListItemView<ClanItemModel, ClanItemView>
{
    public const string Template = "Clans/ClanItem";
    const float Width = 821, Height = 66;

    Still ground = null!, badge = null!;
    Label clanName = null!, membersCount = null!;
    RegionFlag region = null!;
    Button actionButton = null!;
    Node privacyClanLock = null!, pendingContainer = null!;

    public IClansManager? Manager { get; set; }
    public int UserId { get; set; }

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("ClanItem") { SizeDelta = new(Width, Height) };
        var row = node.Add<ClanItemView>();
        row.ground = Kit.Piece(node, "Ground", static (_, _) => { });
        row.badge = Kit.Crest(node, 0, "Badge").Centred(42, Height / 2, 60);
        row.clanName = Kit.Text(node, "", Fonts.Heading.At(19), Hue.Ink, Align.Left, "Name").At(86, 7, 400, 28);
        row.privacyClanLock = Kit.Icon(node, "lock", name: "Private").At(0, 9, 24, 24).Node;
        row.region = RegionFlag.Build(node).At(84, 36, 34, 24);
        Kit.Icon(node, "players").Centred(138, 48, 25);
        row.membersCount = Kit.Text(node, "", Fonts.Label, ClanPictures.Soft, Align.Left, "Members").At(156, 36, 100, 24);
        row.actionButton = Kit.Button(node, "", clicked: () => row.Manager?.JoinClan(row.Model.Clan.Id, row.Model.Clan.Name), size: 19,
            name: "Action").At(Width - 168, 8, 156, 51);
        row.pendingContainer = Kit.Group(node, "Pending").At(Width - 260, 0, 252, Height);
        Kit.Caption(row.pendingContainer, "clock", "", Fonts.Strong, ClanPictures.Soft, Align.Right, 28).At(0, 0, 192, Height)
            .Localize("LB_CLANS_APPLICATION_SENT_BUTTON");
        Kit.IconButton(row.pendingContainer, "close", ButtonHue.Red, () => row.Manager?.CancelApplication(row.Model.Clan.Id), fill: .56f,
            name: "Take back").Centred(224, Height / 2, 46);
        return node;
    }

    protected override void OnInit(ClanItemModel model) => Show();

    public void Show()
    {
        if (Manager == null) return;
        var (clan, most) = (Model.Clan, Manager.Configs.ClanMaxMembers);
        ground.Row(Model.Index);
        badge.ShowCrest(clan.AvatarId);
        clanName.Text = clan.Name;
        membersCount.Text = $"{clan.ClansmenAmount}/{most}";
        region.Load = Manager.GetRegionIcon;
        region.Region = clan.LocationId;

        var closed = clan.Privacy == Privacies.closed;
        var applied = Manager.GetClan(clan.Id)?.IsApplicant(UserId) == true;
        privacyClanLock.Active = closed;
        privacyClanLock.Place(94 + MathF.Min(400, Kit.Measure(clan.Name, clanName.Style)), 8, 24, 24);
        pendingContainer.Active = applied;
        actionButton.Node.Active = !applied;
        actionButton.Caption().Text = Text(closed ? "LB_CLANS_APPLY_BUTTON" : "LB_JOIN");
        actionButton.Node.Get<ButtonLook>()!.Colour =
            !closed ? ButtonHue.Green : clan.ClansmenAmount < most ? ButtonHue.Blue : ButtonHue.Gray;
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var row = node.Get<ClanItemView>()!;
        row.Manager = ClanSamples.Manager();
        row.Init(new(ClanSamples.Clans[1], 0));
    }
}
