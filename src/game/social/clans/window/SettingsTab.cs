using Orb.Bingo.Window.Waiting;
using Orb.Common.Client;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Privacies = com.orbalt.common.nio.cmd.data.Clan.Type;

namespace Orb.Common.Clan;

/// <summary>Lets the leader change his clan.</summary>
public class ClanDialogSettingsTabView : ClanDialogSettingsBaseView
{
    Button updateClanButton = null!;

    public static ClanDialogSettingsTabView Build(Node on)
    {
        var tab = on.Add<ClanDialogSettingsTabView>();
        tab.BuildBadge(14);
        tab.BuildDescription(Column, 14);
        tab.BuildPrivacy(184);
        tab.updateClanButton = Kit.Button(on, "", clicked: tab.UpdateClanInfo, size: 21, name: "Update").At(Width / 2 - 150, 300, 300, 58);
        tab.updateClanButton.Caption().Localize("LB_CLANS_SETTINGS_UPDATE_BUTTON");
        return tab;
    }

    /// <summary>Shows the clan as it is.</summary>
    public void RefreshView()
    {
        if (ClansManager.MyClan is not { } clan) return;
        DescriptionField.Text = clan.Description ?? "";
        DescriptionField.SetError("");
        SetBadge(clan.AvatarId);
        IsPrivate = clan.Privacy != Privacies.open;
    }

    void UpdateClanInfo()
    {
        if (ClansManager.MyClan is not { } clan) return;
        var (description, badge, privacy) = (Description, (sbyte)Badge, Privacy);
        DescriptionField.SetError("");
        updateClanButton.Interactable = false;
        ClansManager.ValidateClanDescription(clan.Id, description, (error, hash, time) =>
        {
            if (Destroyed) return;
            updateClanButton.Interactable = true;
            if (!string.IsNullOrEmpty(error))
            {
                DescriptionField.SetError(error);
                return;
            }
            Env.GetClient().AddMsg(new CClanSetSettings
            {
                uid = CurrentUserManager.Id, clanId = clan.Id, clansmanId = CurrentUserManager.Id, description = description,
                descriptionHash = hash, descriptionTimestamp = time, avatarId = badge, locationId = clan.LocationId, type = privacy,
            });
            Features.Windows.ForceOpen<WindowWaitingController>();
        });
    }
}
