using System.Collections;
using Orb.Bingo.Game;
using Orb.Common.UnlockRooms;
using Orb.Common.Client;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Web;

/// <summary>The stall in which a list of rooms stands. The automatic one is shut as a whole until its level.</summary>
public class RoomListView : RoomRowsView
{
    const string Template = "frame_roomlist";
    const float Closed = .5f;

    /// <summary>Seconds of the way to a block that has opened.</summary>
    public float scrollTime = 1.2f;

    PictureLook icon = null!;
    Label label = null!;
    Node sign = null!;
    CanvasGroup canvasGroupAutomatic = null!;
    Button lockButton = null!;

    [Inject] readonly IBingoUnlockRoomsManager _unlockRoomsManager = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = Kit.Stall(new Node(), "frame_roomlist", awning: 40);
        node.SetParent(null);
        var view = node.Stretch().Add<RoomListView>();
        var window = Kit.Group(node, "Window").Inside(15, 56, 11, 12);
        view.canvasGroupAutomatic = window.Add<CanvasGroup>();
        view.scroll = Kit.ScrollWindow<ScrollView>(window);
        view.sign = Kit.Sign(node, "Title", bolts: false);
        view.icon = Kit.Icon(view.sign, "dauber", shadow: true);
        view.icon.Centred(32, 24, 36);
        view.label = Kit.Text(view.sign, "", Fonts.Title.At(26), new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950), Align.Left)
            .Inside(58, 0, 16);
        view.lockButton = Kit.IconButton(node, "lock", ButtonHue.Orange, round: true, fill: .8f, name: "Lock");
        view.lockButton.Node.Dock(.5f, .5f, 0, 0, 96, 96);
        view.lockButton.Node.Active = false;
        return node;
    }

    public static RoomListView Create()
    {
        var view = Env.GetPrefab<RoomListView>(Template)!;
        Container.Root!.InjectTree(view.Node);
        return view;
    }

    public void SetMode(DaubingMode mode)
    {
        var auto = mode == DaubingMode.AutoScratch;
        icon.Source = auto ? "icons/auto-buy" : "icons/dauber";
        label.Text = Text(auto ? "LB_ROOMLIST_AUTO_HEADER" : "LB_ROOMLIST_MANU_HEADER");
        sign.Dock(.5f, 1, 0, 14, label.Style.Measure(label.Text) + 92, 48);
    }

    /// <summary>Where the list must stand for this distance from its top to be in the middle; 1 is the top.</summary>
    public float GetNormalizedPosForHeight(float height)
    {
        var (window, content) = (GetViewportRect().Height, Processor.GetContentSize());
        return content <= window ? 1 : 1 - Math.Clamp((height - window / 2) / (content - window), 0, 1);
    }

    public void SetScrollPosition(float position) => base.SetScrollPosition(position);

    public IEnumerator MoveScrollToBlock(float height)
    {
        yield return Wait.EndOfFrame;
        var (from, to) = (scroll.VerticalPosition, GetNormalizedPosForHeight(height));
        if (MathF.Abs(to - from) < .001f) yield break;
        for (var t = 0f; t < scrollTime; t += Clock.Delta)
        {
            SetScrollPosition(from + (to - from) * (float)Ease.InOutCubic.At(t / scrollTime));
            yield return null;
        }
        SetScrollPosition(to);
    }

    public bool IsShut => _unlockRoomsManager.IsAutomaticRoomsLocked;

    public void UpdateAutomaticLocked()
    {
        var locked = IsShut;
        (canvasGroupAutomatic.Alpha, canvasGroupAutomatic.Interactive) = (locked ? Closed : 1, !locked);
        scroll.Enabled = !locked;
        if (locked) scroll.VerticalBar!.Node.Active = false;
        lockButton.Node.Active = locked;
        lockButton.Clicked = () => _unlockRoomsManager.ShowAutomaticRoomsLockedDialog(false);
    }
}
