using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Common.Clan;

/// <summary>Founds a clan.</summary>
public class ClanDialogCreateTabView : ClanDialogSettingsBaseView
{
    ClanTextField nameField = null!;
    Label title = null!, subtitle = null!, lockedRegionName = null!;
    DropDown regionSelector = null!;
    RegionFlag regionIcon = null!;
    Node lockedRegion = null!, lockedLayer = null!;
    Button createClanButton = null!;
    List<ClanRegionData> regions = [];
    ClanRegionData region = null!;

    public static ClanDialogCreateTabView Build(Node on)
    {
        var tab = on.Add<ClanDialogCreateTabView>();
        tab.title = Kit.Text(on, "", Fonts.Title.At(26), Hue.Ink, Align.Left, "Title").At(16, 10, 820, 32);
        tab.subtitle = Kit.Text(on, "", Fonts.Label, Hue.InkSoft, Align.Left, "Subtitle").At(16, 42, 820, 22);
        tab.BuildBadge(76);
        tab.nameField = ClanTextField.Build(on, "Name", "LB_CLANS_CREATE_SETTING_NAME_TITLE", Column, 76, 44);
        Kit.Text(on, "", Fonts.Strong.At(16), Hue.Ink, Align.Left, "Region").At(Column, 178, 620, 22)
            .Localize("LB_CLANS_CREATE_SETTING_REGION_TITLE");
        var area = Kit.Group(on, "Regions").At(Column, 204, Width - 14 - Column, 44);
        tab.regionSelector = Kit.DropDown(area, ["", "", "", "", "", "", "", ""], changed: tab.ChooseRegion, name: "Region");
        tab.regionSelector.Node.Children[0].Inside(58, 0, 40);
        tab.lockedRegion = Kit.Piece(area, "Own region", static (c, r) => c.Round(r, 12, Hue.Paper200.A(.85f)), 0, "clan region").Node;
        tab.lockedRegionName = Kit.Text(tab.lockedRegion, "", Fonts.Body, Hue.Ink, Align.Left).Inside(58, 0, 14);
        tab.regionIcon = RegionFlag.Build(area).At(14, 10, 34, 24);
        tab.BuildPrivacy(266);
        tab.BuildDescription(14, 344);
        tab.nameField.GoOnTo(tab.DescriptionField);
        tab.createClanButton = Kit.Button(on, "", clicked: tab.CreateClan, size: 23, name: "Create clan").At(Width / 2 - 160, 494, 320, 62);
        tab.createClanButton.Caption().Localize("LB_CLANS_CREATE");
        tab.lockedLayer = LockLayer.Build(on);
        return tab;
    }

    public override void Init(IClansManager clans, ICurrentUserManager user, List<ClanRegionData> all, ClanRegionData own)
    {
        base.Init(clans, user, all, own);
        regions = all;
        (title.Text, subtitle.Text) =
            (Text("LB_CLANS_CREATE_SETTING_HEADER_TITLE"), Text("LB_CLANS_CREATE_SETTING_HEADER_SUBTITLE"));
        nameField.Init("LB_CLANS_CREATE_SETTING_NAME_PREFILLED", "LB_CLANS_MAX_CHARACTER_CLAN_NAME", clans.Configs.ClanMaxCharacterName,
            Fonts.Heading.Face);
        regionIcon.Load = clans.GetRegionIcon;
        var free = clans.Configs.EnableClansRegion;
        (regionSelector.Node.Active, lockedRegion.Active, lockedRegionName.Text) = (free, !free, own.ShortName);
        regionSelector.Options = [.. all.Select(r => new DropDownOption(r.Name))];
        regionSelector.SetWithoutEvent(all.IndexOf(own));
        ChooseRegion(all.IndexOf(own));
        LockLayer.Say(lockedLayer, "LB_CLANS_CREATE_A_CLAN", clans.Configs.ClanCreateMinLevel);
        lockedLayer.Active = clans.IsLockedForCreation;
    }

    protected override void OnEnable()
    {
        if (ClansManager != null) lockedLayer.Active = ClansManager.IsLockedForCreation;
    }

    void ChooseRegion(int index)
    {
        region = regions[index];
        regionIcon.Region = region.ID;
    }

    /// <summary>Both texts are looked at first. Meanwhile the button rests: one clan is enough.</summary>
    void CreateClan()
    {
        var (name, description, badge, privacy, place) = (ClanTextField.Tidy(nameField.Text), Description, (sbyte)Badge, Privacy, region.ID);
        nameField.SetError("");
        DescriptionField.SetError("");
        createClanButton.Interactable = false;
        ClansManager.ValidateClanName(name, (nameError, nameHash, nameTime) =>
        {
            if (!Refused(nameField, nameError))
                ClansManager.ValidateClanDescription(-1, description, (error, hash, time) =>
                {
                    if (!Refused(DescriptionField, error))
                        Leave(() => ClansManager.CreateClan(name, nameHash, nameTime, description, hash, time, place, badge, privacy));
                });
        });
    }

    bool Refused(ClanTextField field, string? error)
    {
        if (Destroyed) return true;
        if (string.IsNullOrEmpty(error)) return false;
        createClanButton.Interactable = true;
        field.SetError(error);
        return true;
    }

    /// <summary>Whoever waits at another clan's door has to go first.</summary>
    void Leave(Action create)
    {
        createClanButton.Interactable = true;
        if (ClansManager.MyClan is not { } other || !other.IsApplicant(CurrentUserManager.Id))
        {
            create();
            return;
        }
        ClansManager.ShowDefaultConfirmationOverlay(
            Text("LB_CLANS_CANCEL_APPLICATION_TO_CONTINUE").Replace("<clanName>", Chat.ChatMarkup.Escape(other.Name)), () =>
            {
                if (!other.IsApplicant(CurrentUserManager.Id)) return;
                ClansManager.CancelApplication(other.Id);
                create();
            });
    }
}
