using Orb.Bingo.Resource;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Framework.Core.Factories;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.LeaveRoom;

/// <summary>Asks before cards in play are left alone. The way itself belongs to the screen from which the player leaves.</summary>
public class LeaveRoomManagerMobile : ILeaveRoomManagerMobile
{
    [Inject] readonly LeaveRoomFactory _leaveRoomFactory = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    public Action? LeaveRoomTriggered { get; set; }
    public bool CanShowPopup { get; set; } = true;

    public void CreateLeaveRoomButton(Node container) => _leaveRoomFactory.CreateLeaveRoomButton(container).Init(this);

    public void TryLeaveRoom()
    {
        if (_gameManager.BoughtCardsCount.CurrentValue > 0 && CanShowPopup) Ask(LeaveRoomTriggered);
        else LeaveRoomTriggered?.Invoke();
    }

    public void TryLeaveRoom(Action leave)
    {
        // From the lobby and after a round nothing is left behind.
        var plays = Env.GetClient().StateId is Protocol.STATE_GAME_ROUND_START or Protocol.STATE_GAME_YOU_MOVE;
        // The window from which he goes may close just now, with all that lies on it: the question comes a frame later.
        if (plays && _gameManager.BoughtCardsCount.CurrentValue > 0 && CanShowPopup) Delay.Call(0, () => Ask(leave));
        else leave();
    }

    void Ask(Action? leave)
    {
        var automatic = _gameManager.DaubingMode.CurrentValue == DaubingMode.AutoScratch;
        _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Content = _localizationManager.GetTextValue(automatic ? "LB_QUIT_ROOM_AUTOMATIC" : "LB_QUIT_ROOM_MANUAL"),
            Buttons =
            [
                new() { Label = _localizationManager.GetTextValue("LB_RESUME_GAME") },
                new()
                {
                    Label = _localizationManager.GetTextValue("LB_GO_TO_ROOM_LIST"), Color = ConfirmationButtonColor.Red,
                    Action = leave
                },
            ],
        });
    }
}

public class LeaveRoomFactory(Container container, IBingoResourceManager resources) : Factory(container)
{
    public LeaveRoomButtonView CreateLeaveRoomButton(Node parent)
        => CreateObject<LeaveRoomButtonView>(resources.GetPrefabPath("Prefabs/mobile/LeaveRoomButton")!, parent);
}

public class LeaveRoomButtonView : Component
{
    Button leaveButton = null!;

    [ViewTemplate("Prefabs/mobile/LeaveRoomButton")]
    static Node Build()
    {
        var node = new Node("LeaveRoomButton").Stretch();
        node.Add<LeaveRoomButtonView>().leaveButton = Kit.IconButton(node, "leave", fill: .68f, name: "Leave");
        return node;
    }

    public void Init(ILeaveRoomManager manager) => leaveButton.Clicked += manager.TryLeaveRoom;

    [ViewSample("Prefabs/mobile/LeaveRoomButton")]
    static void Sample(Node view) => view.At(12, 10, 56, 56);
}

public class LeaveRoomInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows)
        {
            Container.Bind<LeaveRoomManagerWeb>();
            return;
        }
        Container.Bind<LeaveRoomManagerMobile>();
        Container.Bind<LeaveRoomFactory>();
    }
}
