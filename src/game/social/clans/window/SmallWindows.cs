using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Coins;
using Orb.Common.AvatarSquare;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.Clan;

// ---- badges

public class WindowClanBadgeSelectorParameters : IWindowParameters
{
    /// <summary>The badge that is chosen now.</summary>
    public int BadgeIndex { get; set; }
    public Action<int>? UpdateBudgeAction { get; set; }
}

public class WindowClanBadgeSelectorModel : ParameterizedWindowModel<WindowClanBadgeSelectorParameters>;

[WindowLayer(WindowLayer.Dialog)]
public class WindowClanBadgeSelectorController : WindowController<WindowClanBadgeSelectorView, WindowClanBadgeSelectorModel>
{
    [Inject] readonly ClansConfig _clansConfig = null!;

    protected override void OnApplyView(WindowClanBadgeSelectorView view)
    {
        view.CreateItems(_clansConfig.BadgeSelectorIdsList);
        view.OnConfirm += ConfirmBadge;
    }

    void ConfirmBadge(int number)
    {
        Model.Parameters.UpdateBudgeAction?.Invoke(number);
        Close();
    }
}

public class WindowClanBadgeSelectorView : WindowView<WindowClanBadgeSelectorModel>
{
    public const string Template = "Clans/ClanBadgeSelectorDialog";
    const int Columns = 6;
    const float Cell = 108;

    Node itemsContainer = null!;
    ToggleGroup badgeItemsToggleGroup = null!;
    int selectedItem;

    public event Action<int>? OnConfirm;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowClanBadgeSelectorView>("", 714, 386);
        var body = view.Look.Content;
        var list = Kit.Scroll(body).At(0, 0, 666, 226);
        view.itemsContainer = Kit.Group(list.Content!, "Badges");
        view.badgeItemsToggleGroup = view.itemsContainer.Add<ToggleGroup>();
        Kit.Button(body, "", clicked: () => view.OnConfirm?.Invoke(view.selectedItem), name: "Confirm").At(203, 240, 260, 54).Caption()
            .Localize("LB_CONFIRM");
        return view.Node;
    }

    protected override void OnApplyModel(WindowClanBadgeSelectorModel model)
    {
        Look.Title = Text("LB_CLANS_CREATE_SETTING_BADGE_TITLE");
        selectedItem = model.Parameters.BadgeIndex;
    }

    public void CreateItems(IReadOnlyList<int> badges)
    {
        itemsContainer.Height = (badges.Count + Columns - 1) / Columns * Cell;
        for (var i = 0; i < badges.Count; i++)
        {
            var number = badges[i];
            var toggle = Kit.Pick(itemsContainer, badgeItemsToggleGroup, "Badge " + number);
            toggle.Node.Place(4 + i % Columns * Cell, 4 + i / Columns * Cell, Cell - 8, Cell - 8);
            Kit.Crest(toggle.Node, number).Inside(12, 12, 12, 12);
            toggle.Changed += on =>
            {
                if (on) selectedItem = number;
            };
            if (number == Model.Parameters.BadgeIndex) toggle.On = true;
        }
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node, new WindowClanBadgeSelectorParameters { BadgeIndex = 7 });
        node.Get<WindowClanBadgeSelectorView>()!.CreateItems([.. Enumerable.Range(0, 12)]);
    }
}

// ---- ranks

public class WindowClansChangeRankParameters : IWindowParameters
{
    public ClanMember ClanMember { get; set; } = null!;

    /// <summary>That he is to get.</summary>
    public int Rank { get; set; }
    public Action? ConfirmAction { get; set; }
    public Action? CancelAction { get; set; }
}

public class WindowClansChangeRankModel : ParameterizedWindowModel<WindowClansChangeRankParameters>;

[WindowLayer(WindowLayer.Dialog)]
public class WindowClansChangeRankController : WindowController<WindowClansChangeRankView, WindowClansChangeRankModel>
{
    [Inject] readonly ClanMemberLook _memberLook = null!;

    protected override void OnApplyView(WindowClansChangeRankView view)
    {
        view.ShowMember(Model.Parameters.ClanMember, _memberLook);
        view.OnCancel += OnCancelHandler;
        view.OnConfirm += OnConfirmHandler;
    }

    protected override void ViewOnCloseWindowIntentEvent() => OnCancelHandler();

    void OnConfirmHandler()
    {
        Close();
        Model.Parameters.ConfirmAction?.Invoke();
    }

    void OnCancelHandler()
    {
        Close();
        Model.Parameters.CancelAction?.Invoke();
    }
}

public class WindowClansChangeRankView : WindowView<WindowClansChangeRankModel>
{
    public const string Template = "Clans/ChangeRankDialog";

    AvatarLook face = null!;
    AvatarImageSquare avatar = null!;
    AvatarFrameView avatarFrame = null!;
    Label become = null!, playerName = null!;

    public event Action? OnCancel, OnConfirm;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowClansChangeRankView>("", 470, 410);
        var body = view.Look.Content;
        Kit.Text(body, "", Fonts.Body, Hue.InkSoft, name: "Selected").At(0, 0, 422, 28).Localize("LB_CLANS_CHANGE_RANK_YOU_SELECTED");
        view.face = Kit.Avatar(body, "").Centred(211, 92, 104);
        (view.avatar, view.avatarFrame) = (view.face.Node.Add<AvatarImageSquare>(), view.face.Node.Add<AvatarFrameView>());
        view.playerName = Kit.Text(body, "", Fonts.Subtitle.At(24), Hue.Ink, name: "Name").At(0, 158, 422, 34);
        view.become = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink, Align.Center, "Become").At(0, 198, 422, 48);
        Kit.Button(body, "", clicked: () => view.OnConfirm?.Invoke(), name: "Confirm").At(0, 262, 204, 54).Caption().Localize("LB_CONFIRM");
        Kit.Button(body, "", ButtonHue.Gray, () => view.OnCancel?.Invoke(), name: "Cancel").At(218, 262, 204, 54).Caption().Localize("LB_CANCEL");
        return view.Node;
    }

    protected override void OnApplyModel(WindowClansChangeRankModel model)
    {
        var parameters = model.Parameters;
        Look.Title = Text("LB_CLANS");
        playerName.Text = parameters.ClanMember.Name;
        if (parameters.Rank is ClanMember.LEADER or ClanMember.COMMONER)
            become.Text = Text("LB_CLANS_CHANGE_RANK_TO_BECOME_THE").Replace("<rank>",
                Text(parameters.Rank == ClanMember.LEADER ? "LB_CLANS_RANK_LEADER" : "LB_CLANS_RANK_COMMONER"));
    }

    public void ShowMember(ClanMember member, ClanMemberLook look)
    {
        member.ApplyAvatar(avatar);
        avatarFrame.SetFrame(look.Membership(member), look.AvatarFrameId(member));
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var clans = ClanSamples.Manager();
        Show(node, new WindowClansChangeRankParameters { ClanMember = clans.MyClan!.MemberList[2] });
        node.Get<WindowClansChangeRankView>()!.ShowMember(clans.MyClan.MemberList[2], ClanSamples.Look(clans));
    }
}

// ---- what counts more

public class WindowClansContributionBonusModel : WindowModel;

[WindowLayer(WindowLayer.Dialog)]
public class WindowClansContributionBonusController : WindowController<WindowClansContributionBonusView, WindowClansContributionBonusModel>
{
    [Inject] readonly ClansConfig clansConfig = null!;

    protected override void OnApplyView(WindowClansContributionBonusView view) => view.SetBonusData(clansConfig.MissionContributionMultipliers);
}

public class WindowClansContributionBonusView : WindowView<WindowClansContributionBonusModel>
{
    public const string Template = "Clans/ContributionBonus";
    const float Row = 42;

    Node multiplierBonusParent = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowClansContributionBonusView>("", 560, 500);
        var body = view.Look.Content;
        Kit.Paragraph(body, "", Fonts.Body, Hue.Ink, Align.Center, "Description").At(0, 0, 512, 46)
            .Localize("LB_CLANS_CONTRIBUTION_MULTIPLIERS_POPUP_DESC");
        Kit.Text(body, "", Fonts.Label, Hue.InkSoft, Align.Left, "Rooms").At(16, 58, 330, 24)
            .Localize("LB_CLANS_CONTRIBUTION_MULTIPLIERS_POPUP_TITLE");
        Kit.Text(body, "", Fonts.Label, Hue.InkSoft, Align.Right, "Multiplier").At(346, 58, 150, 24)
            .Localize("LB_CLANS_CONTRIBUTION_MULTIPLIERS_POPUP_MULTI_TITLE");
        view.multiplierBonusParent = Kit.Scroll(body).At(0, 86, 512, 248).Content!;
        Kit.Button(body, "", clicked: view.InitiateWindowClosing, name: "Ok").At(156, 350, 200, 54).Caption().Localize("LB_OK");
        return view.Node;
    }

    protected override void OnApplyModel(WindowClansContributionBonusModel model)
        => Look.Title = Text("LB_CLANS_CONTRIBUTION_MULTIPLIERS_POPUP_TITLE");

    /// <summary>Each entry ends a range that begins one coin after the entry before; the last range has no end.</summary>
    public void SetBonusData(string table)
    {
        var entries = table.Split(';').Select(e => e.Split(':')).ToArray();
        for (var i = 0; i < entries.Length; i++)
        {
            if (!Number(i, 0, out var stake) || !Number(i, 1, out var multiplier)) continue;
            if (i == 0) SetBonusItem(Text("LB_CLANS_CONTRIBUTION_MULTIPLIERS_POPUP_VALUE1").Replace("<stake>", Money(stake)), multiplier);
            else if (Number(i - 1, 0, out var before))
                SetBonusItem(i == entries.Length - 1
                    ? Text("LB_CLANS_CONTRIBUTION_MULTIPLIERS_POPUP_VALUE5").Replace("<stake>", Money(before + Protocol.COIN))
                    : Text("LB_CLANS_CONTRIBUTION_MULTIPLIERS_POPUP_VALUE2").Replace("<stake1>", Money(before + Protocol.COIN))
                        .Replace("<stake2>", Money(stake)), multiplier);
        }

        bool Number(int entry, int part, out long number)
        {
            number = 0;
            return entries[entry].Length > part && long.TryParse(entries[entry][part], out number);
        }
        static string Money(long amount) => CoinsExtensions.MoneyToString(amount);
    }

    void SetBonusItem(string room, long multiplier)
    {
        var row = new Node("Row", multiplierBonusParent) { SizeDelta = new(497, Row) };
        Kit.Piece(row, "Ground", static (_, _) => { }).Row(multiplierBonusParent.Children.Count);
        Kit.Caption(row, "coin", room, Fonts.Strong, Hue.Ink, Align.Left, 24).Inside(14, 0, 120);
        Kit.Text(row, $"x{multiplier}", Fonts.Heading, Hue.Ink, Align.Right).Inside(380, 0, 16);
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowClansContributionBonusView>()!.SetBonusData(new ClansConfig().MissionContributionMultipliers);
    }
}
