using System.Collections;
using Orb.Bingo.Game;
using Orb.Bingo.UnlockRooms;
using Orb.Bingo.Lobby;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList.Mobile;
using Orb.Common.UnlockRooms;
using Orb.Common.Client;
using Orb.Common.Client.list.view;
using Orb.Game.Kit;
using orbalt.client.list.view;
using MaskType = Orb.Bingo.RoomList.BingoRoomWrapper.MaskType;

namespace Orb.Bingo.RoomList.Web;

/// <summary>A row of a block: the block's colours, and a padlock while the player's level or purse is too low.</summary>
public abstract class RoomListItemView : CachedScrollItemView
{
    protected const string ANIM_LOCKED = "Locked", ANIM_LOCKED_LOW = "LockedLow", ANIM_UNLOCK = "Unlock", ANIM_UNLOCKED = "Unlocked";
    const float Closed = .5f;

    static readonly HutTheme doubleTheme = new(Hue.Hex(0xB79BEA), Hue.Hex(0x55359B), "room-lighthouse"),
        tripleTheme = new(Hue.Hex(0xFFCB5C), Hue.Hex(0x8E3566), "room-treasure");

    protected Still ground = null!;
    protected Node content = null!;
    CanvasGroup canvasGroup = null!;
    Animator anim = null!;
    Button lockButton = null!;

    /// <summary>What the operator's theme has for the row.</summary>
    Picture normalBackground = null!;

    protected RoomRowsView parent = null!;
    protected RoomRowsTable presenter = null!;
    [NotCopied] protected BingoRoomWrapper? roomWrapper;
    [NotCopied] bool locked;
    [NotCopied] string currentTheme = "";
    [NotCopied] int themeTurn;

    [Inject] readonly IBingoUnlockRoomsManager _unlockRoomsManager = null!;
    [Inject] protected readonly IBingoRoomManager _roomsManager = null!;
    [Inject] readonly IRoomListManager _roomListManager = null!;
    [Inject] readonly BingoFilterByAvailableToJoinByPrice _byPrice = null!;
    [Inject] readonly BingoFilterByAvailableToJoinAutomatic _automatic = null!;
    [Inject] readonly AssetBundleThemeLobby _themes = null!;

    protected static T Build<T>(string name, float height, out Node body) where T : RoomListItemView, new()
    {
        var node = new Node(name);
        node.Add<LayoutItem>().MinHeight = height;
        var view = node.Add<T>();
        view.ground = Kit.Piece(node, "Ground", static (_, _) => { });
        view.normalBackground = Kit.Group(node, "Theme").Add<Picture>();
        body = view.content = Kit.Group(node, "Content");
        view.canvasGroup = body.Add<CanvasGroup>();
        var shade = Kit.Group(node, "Shade");
        view.anim = shade.Add<Animator>();
        view.BuildLock(shade);
        view.lockButton = Kit.Group(node, "Locked").Add<HitArea>().Node.Add<Button>();
        view.lockButton.Node.Active = false;
        return view;
    }

    /// <summary>What lies over a row that opens with a later level.</summary>
    protected virtual void BuildLock(Node shade)
    {
        var wash = Kit.Piece(shade, "Wash", static (c, r) => c.Round(r.Inset(2, 0), 0, Hue.Paper200.A(.25f)), 0, "room wash").Node;
        Locks(shade, wash);
    }

    /// <summary>The four states; what is given goes when the rooms open.</summary>
    protected void Locks(Node shade, Node wash, Node? padlock = null)
    {
        var animator = shade.Get<Animator>()!;
        animator.State(ANIM_UNLOCKED).Active(wash, false);
        animator.State(ANIM_LOCKED).Active(wash);
        animator.State(ANIM_LOCKED_LOW).Active(wash);
        var unlock = animator.State(ANIM_UNLOCK, 1).Active(wash).Fade(wash, 0);
        if (padlock != null) unlock.Scale(padlock, Ease.OutBack, (0, 1), (.4, 1.4f), (.9, 0));
    }

    public override void Init(object item, CachedScrollListView list)
    {
        base.Init(item, list);
        if (_roomsManager == null) Container.Root!.InjectTree(Node);
        parent = (RoomRowsView)list;
        presenter = list.GetPresenter<RoomRowsTable>();
    }

    public override void UpdateInfo(object item)
    {
        roomWrapper = (BingoRoomWrapper)item;
        UpdateTheme();
        UpdateUnlockStatus();
        var room = roomWrapper.GetRoom();
        // A list that is shut as a whole has no padlocks of its own.
        UpdateRowLocked(!presenter.IsShut && !(_byPrice.Validate(room) && _automatic.Validate(room)));
    }

    // ---- looks

    protected bool IsAutomatic => roomWrapper!.GetDaubingMode() == DaubingMode.AutoScratch;

    HutTheme Theme => roomWrapper!.GetMaskType() switch
    {
        MaskType.Double => doubleTheme,
        MaskType.Triple => tripleTheme,
        _ => CardThemes.Of(roomWrapper.GetJoinPrice()),
    };

    protected abstract void UpdateGround(HutTheme theme, bool closed);
    protected abstract void LoadTheme(AssetBundleThemeLobby themes, Action<Sprite?> callback, string theme);

    void UpdateTheme()
    {
        var theme = roomWrapper!.GetMaskType() != MaskType.Normal
            ? ""
            : Env.GetString((IsAutomatic ? "ROOMLIST_AUTO_THEME_" : "ROOMLIST_MANUAL_THEME_") + roomWrapper.GetJoinPrice(), "") ?? "";
        if (theme == currentTheme) return;
        (currentTheme, normalBackground.Sprite) = (theme, null);
        var turn = ++themeTurn;
        if (theme != "")
            LoadTheme(_themes, sprite =>
            {
                // The view may show another row by now.
                if (turn == themeTurn && !Destroyed) normalBackground.Sprite = sprite;
            }, theme);
    }

    // ---- locks

    void UpdateRowLocked(bool closed)
    {
        (canvasGroup.Alpha, canvasGroup.Interactive) = (closed ? Closed : 1, !closed);
        lockButton.Node.Active = closed;
        if (closed) lockButton.Clicked = () => _unlockRoomsManager.TryShowLockedDialog(roomWrapper!.GetRoom());
    }

    /// <summary>Rooms that the last level has opened stay locked until the player sees them open.</summary>
    public void UpdateUnlockStatus()
    {
        if (locked || roomWrapper == null || !Node.ActiveInTree) return;
        var level = presenter.GetRoomUnlockLevel(roomWrapper.GetRoom());
        var closed = level > presenter.CurrentUserExperienceManager.GetLastClaimedLevel()
            || _roomListManager.LatestUnlockedLevels.Contains(level);
        UpdateGround(Theme, closed);
        anim.Node.Active = level != 0;
        if (level != 0) anim.Play(closed ? AnimLocked : ANIM_UNLOCKED);
    }

    protected virtual string AnimLocked => ANIM_LOCKED;

    protected override void OnEnable() => UpdateUnlockStatus();

    public double UnlockAnimationLength => anim.ClipLength(ANIM_UNLOCK);

    public IEnumerator Unlock()
    {
        locked = true;
        anim.Play(ANIM_UNLOCK);
        yield return Wait.Seconds(UnlockAnimationLength);
        locked = false;
        if (Destroyed || roomWrapper == null) yield break;
        UpdateGround(Theme, false);
        anim.Play(ANIM_UNLOCKED);
    }

    public override void Reset()
    {
        (roomWrapper, locked) = (null, false);
        anim.Play(ANIM_UNLOCKED);
    }
}
