using Orb.Bingo.Coins;
using Orb.Bingo.Room;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Game;

/// <summary>The room in which the player is, with the clock of its round.</summary>
public class RoomWaitingPanel : Component
{
    const float Middle = 667;

    Label title = null!, phase = null!, words = null!;
    ClockLook clock = null!;
    Caption price = null!, daubing = null!, players = null!, jackpot = null!;
    int shown = -1, longest;
    bool entering;

    public IBingoRoomManager? Rooms { get; set; }
    public event Action? MenuClicked;
    public Node LeaveRoomContainer { get; private set; } = null!;

    /// <summary>The player is on the way and has no seat yet.</summary>
    public bool Entering { get => entering; set { entering = value; shown = -1; } }

    [ViewTemplate("game/RoomWaitingPanel")]
    static Node Build()
    {
        var node = new Node("Game").Stretch();
        node.Add<RectTransformPanel>();
        var panel = node.Add<RoomWaitingPanel>();
        Kit.Scenery(node, View.Casino);
        panel.title = Kit.Text(Kit.Kiosk(node, 460), "", Fonts.Title, new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950), name: "Title").Inside(28, 0, 28);
        panel.LeaveRoomContainer = Kit.Group(node, "LeaveRoom").At(12, 8, 56, 56);
        Kit.IconButton(node, "menu", clicked: () => panel.MenuClicked?.Invoke(), name: "menu").At(1266, 8, 56, 56);

        Kit.Art(node, "puffin", shadow: true).At(52, 402, 206, 275);
        panel.words = Kit.Speech(node, "", 58);
        panel.words.Node.Parent!.At(276, 424, 250, 92);

        panel.clock = Kit.Clock(node).At(Middle - 160, 186, 320, 320);
        var sign = Kit.Sea(node, "Phase", 24).At(Middle - 160, 114, 320, 50);
        panel.phase = Kit.Text(sign, "", Fonts.Heading.At(23), Hue.Cream, name: "Phase").Inside(14, 0, 14);

        var facts = Kit.Sea(node, "Facts").At(Middle - 320, 534, 640, 62);
        Caption Fact(int place, string icon) => Kit.Caption(facts, icon, "", Fonts.Heading.At(19), Hue.Cream, iconSize: 34, name: icon).At(8 + place * 156, 4, 156, 54);
        (panel.price, panel.daubing, panel.players, panel.jackpot) = (Fact(0, "coin"), Fact(1, "dauber"), Fact(2, "players"), Fact(3, "chest"));
        return node;
    }

    protected override void OnUpdate()
    {
        if (Rooms?.GetCurrentRoom() is not { } room) return;
        var buying = room.ShoppingTimeLeft;
        var next = buying + room.NextRoundStartTime - room.TimeWhenBuyRoundEnds;
        var left = entering ? 0 : Math.Max(0, buying > 0 ? buying : next);
        if (left == shown) return;
        if (left > shown) longest = left;
        shown = left;
        Tell(room.Name ?? "", entering ? "LB_RECEIVING_ROOM_INFO" : buying > 0 ? "LB_GAME_STARTS_IN" : next > 0 ? "LB_SHOPPING_RAUND_WILL_START_IN" : "LB_CARD_STATE_ROUND_COMING_SOON", left, longest);
        TellFacts(Rooms.GetCardPrice(room), Rooms.GetDaubingMode(room), room.Players, Rooms.IsSuperBingoActive(room) ? room.Jackpot : 0);
    }

    void Tell(string name, string phaseKey, int seconds, int of)
    {
        title.Text = name;
        phase.Text = Text(phaseKey);
        words.Text = Text("LB_WAITING_FOR_NEXT_ROUND_MESSAGE");
        clock.Show(seconds, of);
    }

    void TellFacts(long cardPrice, DaubingMode mode, int present, long pot)
    {
        price.Text = CoinsExtensions.MoneyToString(cardPrice);
        daubing.Text = Text(mode == DaubingMode.AutoScratch ? "LB_ROOMLIST_AUTO_HEADER" : "LB_ROOMLIST_MANU_HEADER");
        players.Text = Math.Max(0, present).ToString();
        jackpot.Text = pot > 0 ? CoinsExtensions.MoneyToString(pot) : "–";
    }

    static string Text(string key) => LocalizationManager.Instance.GetTextValue(key);

    [ViewSample("game/RoomWaitingPanel")]
    static void Sample(Node view)
    {
        var panel = view.Get<RoomWaitingPanel>()!;
        Templates.Build("Prefabs/mobile/LeaveRoomButton")!.SetParent(panel.LeaveRoomContainer);
        panel.Tell("Ice Cream Parade", "LB_SHOPPING_RAUND_WILL_START_IN", 42, 60);
        panel.TellFacts(1_000_000, DaubingMode.Manual, 14, 64_200_000);
    }
}
