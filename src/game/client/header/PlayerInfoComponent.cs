using Orb.Bingo.Avatar;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Profile;
using Orb.Common.AvatarSquare;
using Orb.Game.Kit;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Bingo.Header;

/// <summary>The player's picture, with the mark of membership and the frame that the player has chosen.</summary>
public class PlayerInfoComponentViewMobile : Component
{
    public AvatarImageSquare avatar = null!;
    public AvatarFrameView avatarFrame = null!;
    public Button button = null!;

    /// <summary>A crown needs room above the picture.</summary>
    public void MakeRoom(Rank rank) => avatar.Centred(42, rank > Rank.Vip ? 44 : 35, 62);
}

public class PlayerInfoComponentMobile : IPlayerInfoComponent
{
    readonly PlayerInfoComponentViewMobile view;
    readonly IAvatarManager _avatarManager;
    readonly IAvatarFrameManager _avatarFrameManager;
    readonly ICurrentUserManager _currentUserManager;
    readonly ICurrentUserActiveItemsManager _activeItemsManager;
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly ICurrentUserProfileManager _profileManager;

    public PlayerInfoComponentMobile(PlayerInfoComponentViewMobile view, IAvatarManager avatarManager,
        IAvatarFrameManager avatarFrameManager, ICurrentUserManager currentUserManager,
        ICurrentUserActiveItemsManager activeItemsManager, ICurrentUserMembershipManager membershipManager,
        ICurrentUserProfileManager profileManager)
    {
        (this.view, _avatarManager, _avatarFrameManager, _currentUserManager) =
            (view, avatarManager, avatarFrameManager, currentUserManager);
        (_activeItemsManager, _membershipManager, _profileManager) = (activeItemsManager, membershipManager, profileManager);
        view.button.Clicked += OpenPlayerInfoWindow;
    }

    public void OpenPlayerInfoWindow() => _profileManager.ShowProfile();

    public void SetAvatar()
    {
        _avatarManager.ApplyAvatar(view.avatar, _currentUserManager.Name ?? "", -1);
    }

    public void SetAvatarFrame()
    {
        if (_activeItemsManager.ActiveItems?.TryGetValue(_activeItemsManager.CommonAvatarFrameTypeId, out var frame) == true)
            _avatarFrameManager.SetAvatarFrame(frame, view.avatarFrame);
        SetFrame(_membershipManager.CurrentUserMembership);
    }

    public void SetFrame(Flags membership)
    {
        view.MakeRoom(membership.ToRank());
        _avatarFrameManager.SetMembership(membership, view.avatarFrame, enlarged: false);
    }

    public void Show() { }
    public void Hide() { }
}

public class ExperienceBarView : Component
{
    public LevelLook level = null!;
}

public class ExperienceComponent(ExperienceBarView view) : IExperienceComponent
{
    public void SetLevel(int level) => view.level.Level = level;

    public void SetProgress(int percent)
    {
        var bar = view.level.Bar;
        bar.Text = percent + " %";
        Tween.Kill(bar);
        if (bar.ActiveAndEnabled) Tween.To(() => bar.Value, v => bar.Value = v, percent / 100f, .6).RealTime().On(bar);
        else bar.Value = percent / 100f;
    }

    public void Show() { }
    public void Hide() { }
}
