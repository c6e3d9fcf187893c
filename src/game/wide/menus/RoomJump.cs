using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client.gui;
using Orb.Common.Client.nio.cmd;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.header.buddies;

/// <summary>Leads the player to another room or game, once he has agreed.</summary>
public static class RoomJump
{
    /// <summary>Nothing happens when he is already there.</summary>
    public static void Ask(int gameId, int port, string? room)
    {
        var game = Text("LB_GAME_NAME_" + gameId);
        if (gameId != Env.GetClient().GetThisGameID())
            Ask(Text("LB_CHANGE_GAME_TITLE"), UIUtils.insert(Text("LB_CHANGE_GAME_TEXT"), game),
                () => Env.GetClient().AddMsg(new CChangeGame(gameId, port)));
        else if (port != Rooms.CurrentPort)
            Ask(Text("LB_CHANGE_ROOM_TITLE"), UIUtils.insert(Text("LB_CHANGE_ROOM_TEXT"), $"{game}: {room}"),
                () => Env.GetClient().AddMsg(new Msg.Int(Protocol.C_CHANGE_ROOM, port)));
    }

    public static void Ask(string title, string question, Action yes) => Windows.Open<WindowConfirmationController>(
        new WindowConfirmationParameters
        {
            Title = title, Content = question, Width = 220,
            Buttons =
            [
                new() { Label = Text("LB_OK"), Color = ConfirmationButtonColor.Green, Action = yes },
                new() { Label = Text("LB_CANCEL"), Color = ConfirmationButtonColor.Red },
            ],
        });
}
