using System.Text.RegularExpressions;
using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;
using Privacies = com.orbalt.common.nio.cmd.data.Clan.Type;

namespace Orb.Common.Clan;

/// <summary>What makes a clan: its badge, its description, and whether everybody may come in.</summary>
public abstract partial class ClanDialogSettingsBaseView : Component
{
    protected const float Width = 864, Column = 230;

    Still badge = null!;
    Toggle privacyToggle = null!;
    Node privacyContainer = null!;
    int badgeId;

    protected IClansManager ClansManager { get; private set; } = null!;
    protected ICurrentUserManager CurrentUserManager { get; private set; } = null!;
    protected ClanTextField DescriptionField { get; private set; } = null!;

    /// <summary>The badge stands on the left; beside it there is room for the fields.</summary>
    protected void BuildBadge(float top)
    {
        var stage = Kit.Stage(Node, "Badge", 16).At(14, top, 198, 254);
        badge = Kit.Crest(stage, 0).Centred(99, 94, 150);
        Kit.Button(stage, "", ButtonHue.DarkBlue, ChooseBadge, size: 19, name: "Choose").At(16, 192, 166, 48).Caption()
            .Localize("LB_CLANS_CREATE_SETTING_BADGE_BROWSE");
    }

    protected void BuildPrivacy(float top)
    {
        privacyContainer = Kit.Piece(Node, "Privacy", static (c, r) => c.Round(r, 14, Hue.Paper200.A(.85f)), 0, "clan privacy")
            .At(Column, top, Width - 14 - Column, 64).Node;
        Kit.Icon(privacyContainer, "lock").Centred(32, 32, 34);
        Kit.Text(privacyContainer, "", Fonts.Strong, Hue.Ink, Align.Left, "Private").At(60, 6, 440, 28).Localize("LB_CLANS_PRIVATE_CLUB");
        Kit.Text(privacyContainer, "", Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Meaning").At(60, 33, 440, 22)
            .Localize("LB_CLANS_PRIVACY_SETTINGS");
        privacyToggle = Kit.Toggle(privacyContainer).At(Width - 14 - Column - 78, 16, 62, 32);
    }

    protected void BuildDescription(float left, float top)
        => DescriptionField = ClanTextField.Build(Node, "Description", "LB_CLANS_CREATE_SETTING_DESCRIPTION_TITLE", left, top, 86);

    public virtual void Init(IClansManager clans, ICurrentUserManager user, List<ClanRegionData> regions, ClanRegionData region)
    {
        (ClansManager, CurrentUserManager) = (clans, user);
        DescriptionField.Init("LB_CLANS_CREATE_SETTING_DESCRIPTION_PREFILLED", "LB_CLANS_MAX_CHARACTER_CLAN_DESCRIPTION",
            clans.Configs.ClanDescriptionMaxLength, Fonts.Label.Face);
        privacyContainer.Active = clans.Configs.EnableClanPrivacySetting;
        IsPrivate = clans.Configs.EnablePrivateClanByDefault;
        // Badges are numbered without gaps.
        SetBadge(Random.Shared.Next(Math.Max(1, clans.Configs.BadgeSelectorIdsList.Count)));
    }

    protected int Badge => badgeId;
    protected bool IsPrivate { get => privacyToggle.On; set => privacyToggle.SetWithoutEvent(value); }
    protected Privacies Privacy => IsPrivate ? Privacies.closed : Privacies.open;

    protected void SetBadge(int number)
    {
        badgeId = number;
        badge.ShowCrest(number);
    }

    void ChooseBadge() => Windows.Open<WindowClanBadgeSelectorController>(
        new WindowClanBadgeSelectorParameters { BadgeIndex = badgeId, UpdateBudgeAction = SetBadge });

    /// <summary>The operator's service doesn't take nothing for a text.</summary>
    protected string Description => ClanTextField.Tidy(DescriptionField.Text) is { Length: > 0 } text ? text : " ";
}

/// <summary>A field with its title above it, and a line below that says how much it takes or what is wrong.</summary>
public partial class ClanTextField : Component
{
    InputField inputField = null!;
    Label hint = null!;

    [GeneratedRegex(@"\s+")]
    private static partial Regex Spaces();

    /// <summary>With single spaces between the words, and none around them.</summary>
    public static string Tidy(string text) => Spaces().Replace(text, " ").Trim();

    public static ClanTextField Build(Node on, string name, string title, float left, float top, float height)
    {
        const float width = 850;
        var node = new Node(name, on).Place(left, top, width - left, height + 50);
        var field = node.Add<ClanTextField>();
        Kit.Text(node, "", Fonts.Strong.At(16), Hue.Ink, Align.Left, "Title").At(0, 0, width - left, 22).Localize(title);
        field.inputField = Kit.Field(node, name: name).At(0, 26, width - left, height);
        field.hint = Kit.Text(node, "", Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Hint").At(4, 30 + height, width - left - 8, 20);
        if (height < 60) return field;
        field.inputField.MultiLine = true;
        field.inputField.Area.Inside(14, 12, 12, 10);
        return field;
    }

    /// <param name="face">The letters that clans are written with: others can't be typed.</param>
    public void Init(string placeholder, string most, int limit, Face face)
    {
        inputField.Placeholder.Text = Text(placeholder);
        inputField.Limit = limit;
        inputField.Filter = c => char.IsWhiteSpace(c) ? HasRoomForSpace ? ' ' : '\0' : face.Has(c) ? c : '\0';
        hint.Text = Text(most).Replace("<value>", $"{limit}");
        inputField.Changed += _ => hint.Node.Active = true;
    }

    /// <summary>The Enter key leads there.</summary>
    public void GoOnTo(ClanTextField next) => inputField.Submitted = _ => next.inputField.Focus();

    bool HasRoomForSpace => inputField.Caret > 0 && !char.IsWhiteSpace(inputField.Text[inputField.Caret - 1]);

    public string Text { get => inputField.Text; set => inputField.SetWithoutEvent(value); }

    /// <summary>Empty takes it away.</summary>
    public void SetError(string text)
    {
        inputField.Error(text);
        hint.Node.Active = text == "";
        if (text != "") inputField.Focus();
    }
}
