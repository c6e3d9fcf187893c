using Orb.Bingo.Coins;
using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Common.Room;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Game.Kit;

namespace Orb.Common.Client.list.room.view;

/// <summary>A party room with its price and how far its jackpot has come.</summary>
public class RowPartyView : Component
{
    /// <summary>Less of the jackpot is no filling worth showing.</summary>
    const float Least = .2f;
    Label labelCost = null!, labelFiller = null!;
    BarLook progressFiller = null!;

    [ViewTemplate("Room/RowParty")]
    static Node Build()
    {
        var node = new Node("RowParty") { SizeDelta = new(420, 64) };
        Kit.Row(node, 0, 64, dark: true);
        var row = node.Add<RowPartyView>();
        row.labelCost = Kit.Text(node, "", Fonts.Amount, Hue.SunLight).At(8, 0, 110, 64);
        Kit.Well(node, radius: 15).At(126, 17, 280, 30);
        row.progressFiller = Kit.Bar(node, 0, Hue.Coral).At(126, 17, 280, 30);
        row.labelFiller = Kit.Text(node, "", Fonts.Label, new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2)).At(126, 17, 280, 30);
        return node;
    }

    public static RowPartyView Create(IRoom room)
    {
        var row = Env.GetPrefab<RowPartyView>("Room/RowParty", onlyLoad: true)!;
        row.Fill(room.JoinPrice, room.Jackpot, room.JackpotLimit);
        return row;
    }

    void Fill(long price, long jackpot, long limit)
    {
        var fill = limit > 0 ? (float)jackpot / limit : 0;
        progressFiller.Value = fill;
        progressFiller.Node.Active = fill > Least;
        labelFiller.Text = $"{CoinsExtensions.MoneyToString(jackpot)}/{CoinsExtensions.MoneyToString(limit)}";
        labelCost.Text = CoinsExtensions.MoneyToString(price);
    }

    [ViewSample("Room/RowParty")]
    static void Sample(Node view) => view.Get<RowPartyView>()!.Fill(500_000, 64_200_000, 100_000_000);
}

/// <summary>A room with the one of four buttons that says whether it can be entered.</summary>
public class RowRoomTabletBase : Component
{
    Button buttonEnter = null!, buttonFull = null!, buttonMaintenance = null!, buttonInvisible = null!;
    Label labelName = null!;
    IRoom room = null!;

    Button[] Buttons => [buttonEnter, buttonFull, buttonMaintenance, buttonInvisible];

    [ViewTemplate("Room/RowRoom")]
    static Node Build()
    {
        var node = new Node("RowRoom") { SizeDelta = new(420, 64) };
        Kit.Row(node, 0, 64, dark: true);
        var row = node.Add<RowRoomTabletBase>();
        row.labelName = Kit.Text(node, "", Fonts.Heading, Hue.Cream, Align.Left).At(16, 0, 240, 64);
        Button Way(string icon, ButtonHue hue)
        {
            var button = Kit.Button(node, "", hue, icon: icon, size: 17).At(266, 10, 144, 44);
            button.Node.Active = false;
            return button;
        }
        (row.buttonEnter, row.buttonFull, row.buttonMaintenance, row.buttonInvisible) = (Way("", ButtonHue.Green),
            Way("players", ButtonHue.Gray), Way("settings", ButtonHue.Gray), Way("eye-off", ButtonHue.Gray));
        return node;
    }

    public static RowRoomTabletBase Create() => Env.GetPrefab<RowRoomTabletBase>("Room/RowRoom", onlyLoad: true)!;

    public void Init(IBingoRoom room, IRoomsManager<IBingoRoom> roomsManager)
    {
        var open = Container.Root.Resolve<BingoFilterByCanEnter>().Validate(room);
        Show(room,
            !roomsManager.IsRoomVisible(room) ? buttonInvisible :
            room.Maintenance ? buttonMaintenance :
            room.PlayersLimitReached ? buttonFull : buttonEnter, open);
    }

    void Show(IRoom shown, Button way, bool open)
    {
        room = shown;
        labelName.Text = shown.Name ?? "";
        foreach (var button in Buttons)
        {
            button.Node.Active = button == way;
            button.Interactable = open;
            button.Clicked = EnterButtonPressed;
        }
        buttonEnter.SetText(Text("LB_LIST_ROOM_ENTER"));
    }

    void EnterButtonPressed()
    {
        var signals = Container.Root.Resolve<ISignalSender>();
        var signal = signals.GetSignal<JoinRoomSignal>();
        signal.Room = room;
        signals.Send(signal);
    }

    [ViewSample("Room/RowRoom")]
    static void Sample(Node view)
    {
        var row = view.Get<RowRoomTabletBase>()!;
        row.labelName.Text = "Pier 500";
        row.buttonEnter.Node.Active = true;
        row.buttonEnter.SetText(Text("LB_LIST_ROOM_ENTER"));
    }
}
