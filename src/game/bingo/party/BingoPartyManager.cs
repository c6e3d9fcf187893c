using Orb.Bingo.Game;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Room;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client.content;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.BingoParty;

public class BingoPartyConfig : Config
{
    [Config(Name = "ENABLE_ENDOFROUNDMSG_ROOM_LIST_BUTTON")]
    public bool EnableNextRoundIsPartyBingoWindow { get; set; } = true;

    /// <summary>Seconds after the end of a party.</summary>
    [Config(Name = "END_OF_ROUND_MSG_TIME")]
    public int NextRoundIsPartyBingoWindowDelay { get; set; } = 10;
}

public interface IBingoPartyManager
{
    /// <summary>After a party, invites the player back to the lobby.</summary>
    Task ShowNextRoundIsPartyBingoWindow();
}

public class BingoPartyManager(
    BingoPartyConfig _bingoPartyConfig,
    IWindowManager _windowManager,
    ILocalizationManager _localizationManager,
    IBingoRoomManager _roomsManager,
    Lazy<ContentPane> _contentPane,
    Lazy<IGameManager> _gameManager,
    Lazy<ILeaveRoomManager> _leaveRoom) : IBingoPartyManager, IClearable
{
    /// <summary>Where the player wants to stay: he isn't asked again after every round.</summary>
    IBingoRoom? home;

    public void Clear() => home = null;

    public async Task ShowNextRoundIsPartyBingoWindow()
    {
        if (_roomsManager.GetCurrentRoom() is not { IsPartyBingo: true } room || room == home
            || !_bingoPartyConfig.EnableNextRoundIsPartyBingoWindow) return;
        var over = new TaskCompletionSource();
        Delay.Call(_bingoPartyConfig.NextRoundIsPartyBingoWindowDelay, over.SetResult);
        await over.Task;
        // He may have gone by himself, or he has cards for the next party, or something else before him.
        if (_roomsManager.GetCurrentRoom() != room || !_contentPane.Value.IsScreenGameVisible
            || _gameManager.Value.BoughtCardsCount.Value > 0
            || _windowManager.IsCovered()) return;
        _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Content = _localizationManager.GetTextValue("LB_ENDOFROUNDMSG"),
            Buttons =
            [
                new()
                {
                    Label = _localizationManager.GetTextValue("LB_BACK_TO_LOBBY"), Color = ConfirmationButtonColor.Green,
                    Action = () => _leaveRoom.Value.LeaveRoomTriggered?.Invoke()
                },
                new()
                {
                    Label = _localizationManager.GetTextValue("LB_STAY_HERE"), Color = ConfirmationButtonColor.Gray,
                    Action = () => home = room
                },
            ],
        });
    }
}

public class BingoPartyInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<BingoPartyManager>();
}
