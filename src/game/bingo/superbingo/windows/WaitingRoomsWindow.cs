using Orb.Bingo.Coins;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.SuperBingo;

public class WindowWaitingForSuperBingoRoomsParameters : IWindowParameters
{
    public SWaitForRoomsSync? Message { get; set; }
}

public class WindowWaitingForSuperBingoRoomsModel : ParameterizedWindowModel<WindowWaitingForSuperBingoRoomsParameters>;

/// <summary>The rooms that take part, and whether they are ready.</summary>
[WindowLayer(WindowLayer.Default)]
public class WindowWaitingForSuperBingoRoomsController : WindowController<WindowWaitingForSuperBingoRoomsView,
    WindowWaitingForSuperBingoRoomsModel>
{
    [Inject] readonly IBingoRoomManager _roomsManager = null!;
    [Inject] readonly RoomListConfig _config = null!;

    protected override void OnApplyView(WindowWaitingForSuperBingoRoomsView view)
    {
        if (Model.Parameters.Message is not { } message) return;
        var rooms = message.Rooms.Zip(message.Status, (port, ready) => (Room: _roomsManager.GetRoom(port), Ready: ready))
            .Where(r => r.Room != null).ToArray();
        if (rooms is [var first, ..])
        {
            view.SetHeader(first.Room!, _roomsManager.GetCardPrice(first.Room!));
            view.SetOffers(first.Room!.Type, _config.EnableIconExtraTime, _config.EnableIconExtraWinner);
        }
        foreach (var (room, ready) in rooms) view.AddRow(room!.Name ?? "", room.Players, ready);
    }
}

public class WindowWaitingForSuperBingoRoomsView : WindowView<WindowWaitingForSuperBingoRoomsModel>
{
    const float Width = 440, RowHeight = 42, HeadHeight = 50;
    static readonly SKColor readyColor = Hue.Hex(0x0A6B2E), waitingColor = Hue.Hex(0xA8261F);

    Node container = null!;
    BarLook fill = null!;
    ScrollView rows = null!;
    int count;

    [ViewTemplate("dialogs/waitingForSuperBingoRooms/WaitingForSuperBingoRoomsDialog")]
    static Node Build()
    {
        var view = Build<WindowWaitingForSuperBingoRoomsView>("", Width + 48, 430);
        view.container = Kit.Group(view.Look.Content, "Header").At(0, 0, Width, HeadHeight);
        view.rows = Kit.Scroll(view.Look.Content, 4).Inside(top: HeadHeight + 8);
        return view.Node;
    }

    protected override void OnApplyModel(WindowWaitingForSuperBingoRoomsModel model) => Look.Title = Text("LB_WAITING_FOR_ROOMS_DIALOG");

    /// <summary>What the rooms have in common.</summary>
    public void SetHeader(IBingoRoom room, int price) => SetHeader(price, room.Jackpot, room.JackpotLimit, room.JackpotFill);

    /// <summary>What the rooms have more than others.</summary>
    public void SetOffers(int type, bool withTime, bool withWinner)
    {
        string[] icons =
        [
            .. new[]
            {
                ((type & 0x02) != 0, "card"), (withTime && (type & 0x10) != 0, "clock"), (withWinner && (type & 0x20) != 0, "trophy")
            }.Where(o => o.Item1).Select(o => o.Item2)
        ];
        foreach (var (i, icon) in icons.Index()) Kit.Icon(container, icon).Centred(108 + i * 28, HeadHeight / 2, 26);
        fill.Inside(126 + icons.Length * 28, 12, 14, 12);
    }

    void SetHeader(int price, long jackpot, long limit, float fill)
    {
        var ground = Kit.Sea(container, "Ground", 12, 1);
        Kit.Caption(ground, "coin", CoinsExtensions.MoneyToString(price), Fonts.Button, Hue.SunLight, Align.Left, 30, name: "Cost")
            .At(12, 0, 110, HeadHeight);
        this.fill = Kit.Bar(ground, fill, text: $"{CoinsExtensions.MoneyToString(jackpot)}/{CoinsExtensions.MoneyToString(limit)}",
            textSize: 14, name: "Fill").Inside(126, 12, 14, 12);
    }

    public void AddRow(string name, int players, bool ready)
    {
        var row = Kit.Row(rows.Content!, count++, RowHeight, name: "Room").Node;
        Kit.Text(row, name, Fonts.Strong, Hue.Ink, Align.Left, "Name").At(14, 0, 176, RowHeight);
        Kit.Caption(row, "players", $"{players}", Fonts.Strong, Hue.Ink, Align.Left, 26, name: "Players").At(200, 0, 84, RowHeight);
        Kit.Caption(row, ready ? "check" : "clock", Text(ready ? "LB_READY" : "LB_WAITING"), Fonts.Strong,
            ready ? readyColor : waitingColor, Align.Left, 26, name: "State").At(290, 0, 130, RowHeight);
    }

    [ViewSample("dialogs/waitingForSuperBingoRooms/WaitingForSuperBingoRoomsDialog")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowWaitingForSuperBingoRoomsView>()!;
        view.SetHeader(1_000_000, 250_000_000, 250_000_000, 1);
        foreach (var (name, players, ready) in new[]
            {
                ("Sandbank", 226, true), ("Lagoon", 184, true), ("Driftwood", 131, true), ("Breakwater", 97, false),
                ("Lighthouse", 74, false)
            }) view.AddRow(name, players, ready);
    }
}
