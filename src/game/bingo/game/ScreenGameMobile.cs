using Orb.Bingo.Room;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Game;

public class ScreenGameMobile : ScreenGameBase
{
    [Inject] readonly IBingoRoomManager _roomManager = null!;

    public override void Init()
    {
        base.Init();
        view = Templates.Build("game/RoomWaitingPanel")!.Get<RectTransformPanel>()!;
        var panel = view.Node.Get<RoomWaitingPanel>()!;
        (panel.Room, panel.Leave) = (_roomManager.GetCurrentRoom, () => ContentPane.ShowScreenLobby());
    }
}

/// <summary>Which room the player is in, what its round is doing, and a way back.</summary>
public class RoomWaitingPanel : Component
{
    Label title = null!, phase = null!;
    RingLook clock = null!;
    Button back = null!;
    int shown = -1, longest;

    public Func<IBingoRoom>? Room { get; set; }
    public Action? Leave { get; set; }

    [ViewTemplate("game/RoomWaitingPanel")]
    static Node Build()
    {
        var node = new Node("Game").Stretch();
        node.Add<RectTransformPanel>();
        var panel = node.Add<RoomWaitingPanel>();
        Kit.Scenery(node, View.Lobby);
        var stall = Kit.Stall(node);
        stall.Dock(.5f, .5f, 0, 0, 460, 400);
        panel.title = Kit.Title(stall, "Ice Cream Parade", 420, 300);
        panel.clock = Kit.Ring(stall);
        panel.clock.Node.Dock(.5f, 1, 0, -78, 120, 120);
        panel.phase = Kit.Text(stall, "", Fonts.Heading, Hue.Ink, name: "Phase").At(30, 214, 400, 40);
        panel.back = Kit.Button(stall, "", ButtonHue.Blue, () => panel.Leave?.Invoke(), "back").At(70, 296, 320, 60);
        return node;
    }

    protected override void OnStart() => back.SetText(LocalizationManager.Instance.GetTextValue("LB_ROOMLIST"));

    protected override void OnUpdate()
    {
        if (Room?.Invoke() is not { } room) return;
        var (buying, next) = (room.ShoppingTimeLeft, room.ShoppingTimeLeft + room.NextRoundStartTime - room.TimeWhenBuyRoundEnds);
        var (key, left) = buying > 0 ? ("LB_GAME_STARTS_IN", buying) : next > 0 ? ("LB_SHOPPING_RAUND_WILL_START_IN", next) : ("LB_CARD_STATE_ROUND_STARTED", 0);
        if (left == shown) return;
        if (left > shown) longest = left;
        shown = left;
        title.Text = room.Name ?? "";
        phase.Text = LocalizationManager.Instance.GetTextValue(key);
        clock.Node.Active = left > 0;
        clock.Show(left, longest);
    }

    [ViewSample("game/RoomWaitingPanel")]
    static void Sample(Node view)
    {
        var panel = view.Get<RoomWaitingPanel>()!;
        (panel.title.Text, panel.phase.Text) = ("Ice Cream Parade", LocalizationManager.Instance.GetTextValue("LB_SHOPPING_RAUND_WILL_START_IN"));
        panel.clock.Show(42, 60);
    }
}
