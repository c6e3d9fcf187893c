using System.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Common.UnlockRooms;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>The tab of the automatic rooms, with a padlock until the player's level opens it.</summary>
public class RoomListToggleItem : Component
{
    const string TOGGLE_AUTO_LOCKED = "toggleAuto_locked", TOGGLE_AUTO_LOCKED_STYLE2 = "toggleAuto_locked_style2",
        TOGGLE_AUTO_UNLOCKED = "toggleAuto_unlocked", TOGGLE_AUTO_UNLOCKING = "toggleAuto_unlocking";

    public Animator unlockAnimator = null!;
    public Label unlockLvlAuto = null!;
    public Toggle toggle = null!;
    public Button lockButtonAutomatic = null!;
    Node _icon = null!;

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
        padlock.Add<HitArea>();
        item.lockButtonAutomatic = padlock.Add<Button>();
        // The reason and the padlock make a line of their own below the name.
        var icon = item._icon = Kit.Icon(padlock, "lock").Node;
        var level = item.unlockLvlAuto = Kit.Text(padlock, "", Fonts.Small, Hue.SunLight, name: "Level");
        var up = new System.Numerics.Vector2(0, 7.5f);
        var look = item.unlockAnimator = node.Add<Animator>();
        look.State(TOGGLE_AUTO_UNLOCKED).Active(padlock, false);
        look.State(TOGGLE_AUTO_LOCKED).Fade(text, .7f).Move(text, up);
        look.State(TOGGLE_AUTO_LOCKED_STYLE2).Fade(text, .7f).Move(text, up).Active(level.Node, false);
        look.State(TOGGLE_AUTO_UNLOCKING, .9).Scale(icon, Ease.OutBack, (0, 1), (.35, 1.7f), (.6, 1.7f), (.9, .2f))
            .Turn(icon, Ease.Linear, (0, 0), (.1, 14), (.2, -14), (.3, 0))
            .Fade(level.Node, 0, time: .2).Fade(padlock, Ease.Linear, (0, 1), (.6, 1), (.9, 0))
            .Fade(text, Ease.Linear, (0, .7f), (.6, .7f), (.9, 1)).Move(text, Ease.OutQuad, (0, up), (.6, up), (.9, default));
        return item;
    }

    protected override void OnEnable() => UpdateToggleAuto();

    /// <param name="shown">The player has seen the padlock open; the level may still be listed for the cards.</param>
    public void UpdateToggleAuto(bool shown = false)
    {
        if (_config == null) return;
        lockButtonAutomatic.Enabled = false;
        var level = _config.AutoScratchMinLevel;
        if (_experienceManager.GetLastClaimedLevel() < level || !shown && _roomListManager.LatestUnlockedLevels.Contains(level))
            LockToggleAuto(TOGGLE_AUTO_LOCKED);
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
        unlockLvlAuto.Text = $"{Text("LB_CARD_STATE_LOCKED")} {_config.AutoScratchMinLevel}";
        toggle.Interactable = false;
        unlockAnimator.Play(look);
        const float size = 19, gap = 3;
        var words = look == TOGGLE_AUTO_LOCKED ? Kit.Measure(unlockLvlAuto.Text, unlockLvlAuto.Style) + 2 : -gap;
        _icon.Dock(.5f, .5f, -(words + gap) / 2, -8.5f, size, size);
        unlockLvlAuto.Node.Dock(.5f, .5f, (size + gap) / 2, -8.5f, Math.Max(words, 0), 18);
    }

    public IEnumerator UnlockToggleAuto()
    {
        toggle.Interactable = true;
        unlockAnimator.Play(TOGGLE_AUTO_UNLOCKING);
        yield return Wait.Seconds(unlockAnimator.ClipLength(TOGGLE_AUTO_UNLOCKING));
        UpdateToggleAuto(shown: true);
    }
}
