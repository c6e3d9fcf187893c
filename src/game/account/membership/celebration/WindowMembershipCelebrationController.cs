using Orb.Common.AvatarSquare;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.CurrentUser.Membership.Celebration;

public class WindowMembershipCelebrationModel : WindowModel;

/// <summary>Shows the player in the frame of his membership, and deals a card for each of its advantages.</summary>
[WindowLayer(WindowLayer.PopUp)]
public abstract class
    WindowMembershipCelebrationController : WindowController<WindowMembershipCelebrationView, WindowMembershipCelebrationModel>
{
    [Inject] readonly Orb.Common.CurrentUser.ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly ICurrentUserActiveItemsManager _activeItemsManager = null!;
    [Inject] readonly IAvatarFrameManager _avatarFrameManager = null!;
    [Inject] readonly MembershipCelebrationConfig _config = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    /// <summary>The level that is celebrated.</summary>
    protected abstract Flags Membership { get; }

    protected override void OnApplyView(WindowMembershipCelebrationView view)
    {
        ShowPlayer(view.Avatar, view.AvatarFrame);
        var (enabled, icons, text) = Membership == Flags.SVip
            ? (_config.SVipAdvantagesEnabled, _config.SVipAdvantagesIcons, "LB_S_VIP_ADVANTAGE_")
            : (_config.VipAdvantagesEnabled, _config.VipAdvantagesIcons, "LB_VIP_ADVANTAGE_");
        view.Deal([.. enabled.Zip(icons, (advantage, icon) => (icon, _localizationManager.GetTextValue(text + advantage)))]);
    }

    void ShowPlayer(AvatarImageSquare avatar, AvatarFrameView avatarFrame)
    {
        _currentUserManager.Me.ApplyAvatar(avatar);
        if (_activeItemsManager.GetActiveItemByTypeId(_activeItemsManager.CommonAvatarFrameTypeId) is >= 0 and var frame)
            _avatarFrameManager.SetAvatarFrame(frame, avatarFrame);
        _avatarFrameManager.SetMembership(_membershipManager.CurrentUserMembership, avatarFrame, enlarged: false);
    }
}

public abstract class VipCelebrationController : WindowMembershipCelebrationController
{
    protected override Flags Membership => Flags.Vip;
}

public abstract class SVipCelebrationController : WindowMembershipCelebrationController
{
    protected override Flags Membership => Flags.SVip;
}

public class WindowMembershipCelebrationVipExtensionController : VipCelebrationController;

public class WindowMembershipCelebrationSVipExtensionController : SVipCelebrationController;

public class WindowMembershipCelebrationNormalToVipController : VipCelebrationController;

public class WindowMembershipCelebrationNormalToSVipController : SVipCelebrationController;

public class WindowMembershipCelebrationVipToSVipController : SVipCelebrationController;
