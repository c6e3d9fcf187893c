using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.MainMenu;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Common.Client.gui.ugui;
using Orb.Common.SoundEngine;

namespace Orb.Bingo.Game;

public class ScreenGameMobile : ScreenGameBase
{
    [Inject] readonly IBingoRoomManager _roomManager = null!;
    [Inject] readonly ILeaveRoomManagerMobile _leaveRoomManager = null!;
    [Inject] readonly ISoundManager _soundManager = null!;
    [Inject] readonly MainMenuManagerMobile _mainMenuManager = null!;
    RoomWaitingPanel waitingPanel = null!;

    public override void Init()
    {
        base.Init();
        view = Templates.Build("game/RoomWaitingPanel")!.Get<RectTransformPanel>()!;
        waitingPanel = view.Node.Get<RoomWaitingPanel>()!;
        waitingPanel.Rooms = _roomManager;
        waitingPanel.MenuClicked += () => _mainMenuManager.ShowMainMenu(quickMenu: true);
        _leaveRoomManager.CreateLeaveRoomButton(waitingPanel.LeaveRoomContainer);
    }

    public override void Show()
    {
        base.Show();
        MuteGameSounds(false);
        _leaveRoomManager.LeaveRoomTriggered += OnLeaveRoomTriggered;
    }

    public override void Hide()
    {
        MuteGameSounds(true);
        _leaveRoomManager.LeaveRoomTriggered -= OnLeaveRoomTriggered;
    }

    void MuteGameSounds(bool mute)
    {
        _soundManager.SetMuted(mute, AudioGroup.SfxBingo);
        _soundManager.SetMuted(mute, AudioGroup.Announcement);
    }

    /// <summary>Gives the seat back: the server stops telling of the round, and the client is free.</summary>
    void OnLeaveRoomTriggered()
    {
        Tracker.ButtonPressed(TrackingButton.BUTTON_ROOMSTOP);
        Env.GetClient().AddMsg(Protocol.MC_LEAVE_GAME);
        ContentPane.ShowScreenLobby();
    }

    public override void SetLoadingScreenVisibility(bool visible) { if (Initialized) waitingPanel.Entering = visible; }

    /// <summary>The player has a seat.</summary>
    public override void Clear() => SetLoadingScreenVisibility(false);
}
