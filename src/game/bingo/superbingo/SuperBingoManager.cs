using Orb.Bingo.Coins;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.ResultScreen;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.SuperBingo;

public enum LogType { SuperBingo = 0 }

public class SuperBingoManager : ISuperBingoManager
{
    readonly IWindowManager _windowManager;
    readonly IBingoRoomManager _roomsManager;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IChatManager _chatManager;
    readonly IBingoRoomsFilterManager _roomsFilterManager;
    readonly ILocalizationManager _localizationManager;
    WindowSuperBingoExplanationController? _explanation;
    WindowWaitingForSuperBingoRoomsController? _waitingForRooms;
    bool _getReadyNotified;

    public SuperBingoManager(IWindowManager windowManager, IBingoRoomManager roomsManager, IMessageSubscriber messageSubscriber,
        IChatManager chatManager, IBingoRoomsFilterManager roomsFilterManager,
        ILocalizationManager localizationManager)
    {
        (_windowManager, _roomsManager, _messageSubscriber) = (windowManager, roomsManager, messageSubscriber);
        (_chatManager, _roomsFilterManager, _localizationManager) = (chatManager, roomsFilterManager, localizationManager);
        _messageSubscriber.Subscribe<SRoundConfigSync>(OnRoundConfig);
        _messageSubscriber.Subscribe<SNinetyBallRoundConfigSync>(OnRoundConfig);
        _messageSubscriber.Subscribe<SRoundResultSync>(OnRoundResult);
        _messageSubscriber.Subscribe<SJoinSuccessfulSync>(OnJoin);
        _messageSubscriber.Subscribe<SSuperBingoBalanceSync>(OnBalance);
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    public ReactiveProperty<long> CurrentBalance { get; } = new(0);
    public bool IsSuperBingoRound { get; set; }

    void OnJoin(SJoinSuccessfulSync m) => CurrentBalance.Value = m.BalanceSB;
    void OnBalance(SSuperBingoBalanceSync m) => CurrentBalance.Value = m.Balance;

    void OnRoundConfig(RoundConfigSync m)
    {
        IsSuperBingoRound = m.SuperBingoRound;
        if (!IsSuperBingoRound || _getReadyNotified) return;
        _getReadyNotified = true;
        _chatManager.SendAnnouncement(_chatManager.LobbyChannel, ChatAnnouncementType.GAME_EVENT, Env.GetString("LB_SB_ROUND_GET_READY"));
    }

    void OnRoundResult(SRoundResultSync m) => _getReadyNotified = false;

    public float GetMaxJackpot(IReadOnlyList<IBingoRoom>? rooms) => (rooms ?? _roomsFilterManager.GetRoomsByRegion())
        .Where(r => _roomsManager.IsRoomVisible(r) && !r.Maintenance && _roomsManager.GetCardPrice(r) > 0)
        .Select(r => Math.Min(r.JackpotFill, 1)).DefaultIfEmpty(0).Max();

    // ---- windows

    public string GetExplanationMessageWithLimit() =>
        _localizationManager.GetTextValue("LB_INFO_TEXT_TOOLTIP_RIGHT",
            new KeyValuePair("sbLimit", CoinsExtensions.MoneyToString(_roomsManager.GetCurrentRoom().JackpotLimit)));

    public void OpenExplanationWindow(string? message)
    {
        if (_explanation is not { IsOpen: true }) _explanation = _windowManager.Open<WindowSuperBingoExplanationController>();
    }

    public void CloseExplanationWindow() => _explanation?.Close();
    public void SetExplanationMessage(string? message) => _explanation?.SetMessage(message);

    public bool IsWaitingForSuperBingoRoomsWindowOpen => _waitingForRooms is { IsOpen: true };

    public void OpenWaitingForSuperBingoRoomsWindow(SWaitForRoomsSync message)
    {
        if (!IsWaitingForSuperBingoRoomsWindowOpen)
            _waitingForRooms = _windowManager.Open<WindowWaitingForSuperBingoRoomsController>(new WindowWaitingForSuperBingoRoomsParameters
            { Message = message });
    }

    public void CloseWaitingForSuperBingoRoomsWindow() => _waitingForRooms?.Close();
}
