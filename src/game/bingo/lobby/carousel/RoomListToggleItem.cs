using System.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Common.UnlockRooms;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>The tab of the automatic rooms, with a padlock until the player's level opens it.</summary>
public class RoomListToggleItem : Component
{
    const string TOGGLE_AUTO_LOCKED = "toggleAuto_locked", TOGGLE_AUTO_LOCKED_STYLE2 = "toggleAuto_locked_style2", TOGGLE_AUTO_UNLOCKED = "toggleAuto_unlocked", TOGGLE_AUTO_UNLOCKING = "toggleAuto_unlocking";

    public Animator unlockAnimator = null!;
    public BadgeLook unlockLvlAuto = null!;
    public Toggle toggle = null!;
    public Button lockButtonAutomatic = null!;

    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly IRoomListManager _roomListManager = null!;
    [Inject] readonly RoomListConfig _config = null!;
    [Inject] readonly IBingoUnlockRoomsManager _unlockRoomsManager = null!;

    public static RoomListToggleItem Build(Toggle toggle)
    {
        var node = toggle.Node;
        var item = node.Add<RoomListToggleItem>();
        item.toggle = toggle;
        var text = node.GetInChildren<Caption>(true)!.Node;
        var padlock = Kit.Group(node, "Padlock");
        var icon = Kit.Icon(padlock, "lock").Node.Dock(1, .5f, -9, 0, 24, 24);
        var level = item.unlockLvlAuto = Kit.Badge(padlock, "1", -10, -7, "Level");
        item.lockButtonAutomatic = padlock.Add<Button>();
        padlock.Add<HitArea>();
        var look = item.unlockAnimator = node.Add<Animator>();
        look.State(TOGGLE_AUTO_UNLOCKED).Fade(padlock, 0).Fade(text, 1);
        look.State(TOGGLE_AUTO_LOCKED).Fade(padlock, 1).Fade(level.Node, 1).Fade(text, .55f);
        look.State(TOGGLE_AUTO_LOCKED_STYLE2).Fade(padlock, 1).Fade(level.Node, 0).Fade(text, .55f);
        look.State(TOGGLE_AUTO_UNLOCKING, .9).Fade(padlock, Ease.Linear, (0, 1), (.6, 1), (.9, 0)).Scale(icon, Ease.OutBack, (0, 1), (.3, 1.5f), (.9, 1)).Fade(text, 1);
        return item;
    }

    protected override void OnEnable() => UpdateToggleAuto();

    public void UpdateToggleAuto()
    {
        if (_config == null) return;
        lockButtonAutomatic.Enabled = false;
        var level = _config.AutoScratchMinLevel;
        if (_experienceManager.GetLastClaimedLevel() < level || _roomListManager.LatestUnlockedLevels.Contains(level)) LockToggleAuto(TOGGLE_AUTO_LOCKED);
        else if (_unlockRoomsManager.IsAutomaticRoomsLocked)
        {
            LockToggleAuto(TOGGLE_AUTO_LOCKED_STYLE2);
            lockButtonAutomatic.Enabled = true;
            lockButtonAutomatic.Clicked = () => _unlockRoomsManager.ShowAutomaticRoomsLockedDialog(false);
        }
        else
        {
            toggle.Interactable = true;
            unlockAnimator.Play(TOGGLE_AUTO_UNLOCKED);
        }
    }

    void LockToggleAuto(string look)
    {
        unlockLvlAuto.Text = $"{_config.AutoScratchMinLevel}";
        toggle.Interactable = false;
        unlockAnimator.Play(look);
    }

    public IEnumerator UnlockToggleAuto()
    {
        toggle.Interactable = true;
        unlockAnimator.Play(TOGGLE_AUTO_UNLOCKING);
        yield return Wait.Seconds(unlockAnimator.ClipLength(TOGGLE_AUTO_UNLOCKING));
        UpdateToggleAuto();
    }
}
