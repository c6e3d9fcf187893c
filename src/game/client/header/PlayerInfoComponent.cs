using Orb.Bingo.Avatar;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Profile;
using Orb.Common.AvatarSquare;
using Orb.Game.Kit;

namespace Orb.Bingo.Header;

/// <summary>The player's picture, with the mark of membership and the frame that the player has chosen.</summary>
public abstract class PlayerInfoComponentViewBase : Component
{
    public AvatarImageSquare avatar = null!;
    public AvatarFrameView avatarFrame = null!;

    /// <summary>A crown or a frame's ornament reaches above the picture.</summary>
    public void MakeRoom(bool above) => avatar.Centred(42, above ? 44 : 35, 62);
}

public class PlayerInfoComponentViewMobile : PlayerInfoComponentViewBase
{
    public Button button = null!;
}

public abstract class PlayerInfoComponentBase : IPlayerInfoComponent
{
    [Inject] readonly IAvatarManager _avatarManager = null!;
    [Inject] readonly IAvatarFrameManager _avatarFrameManager = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ICurrentUserActiveItemsManager _activeItemsManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;

    protected abstract PlayerInfoComponentViewBase View { get; }
    public abstract void OpenPlayerInfoWindow();
    public virtual void Show() { }
    public virtual void Hide() { }

    public void SetAvatar() => _avatarManager.ApplyAvatar(View.avatar, _currentUserManager.Name ?? "", -1);

    public void SetAvatarFrame()
    {
        if (Frame is { } frame) _avatarFrameManager.SetAvatarFrame(frame, View.avatarFrame);
        SetFrame(_membershipManager.CurrentUserMembership);
    }

    long? Frame => _activeItemsManager.ActiveItems?.TryGetValue(_activeItemsManager.CommonAvatarFrameTypeId, out var frame) == true
        ? frame
        : null;

    public void SetFrame(Flags membership)
    {
        View.MakeRoom(membership.ToRank() > Rank.Vip || Frame > 0 && Frame != _avatarFrameManager.DefaultActiveFrame?.Id);
        _avatarFrameManager.SetMembership(membership, View.avatarFrame, enlarged: false);
    }
}

public class PlayerInfoComponentMobile : PlayerInfoComponentBase
{
    readonly ICurrentUserProfileManager _profileManager;

    public PlayerInfoComponentMobile(PlayerInfoComponentViewMobile view, ICurrentUserProfileManager profileManager)
    {
        (View, _profileManager) = (view, profileManager);
        view.button.Clicked += OpenPlayerInfoWindow;
    }

    protected override PlayerInfoComponentViewBase View { get; }
    public override void OpenPlayerInfoWindow() => _profileManager.ShowProfile();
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
