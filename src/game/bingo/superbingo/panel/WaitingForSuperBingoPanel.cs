using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Util;
using Orb.Framework.Core.Timers;
using R3;

namespace Orb.Bingo.SuperBingo;

/// <summary>The room waits until all others are ready for the super bingo.</summary>
public abstract class WaitingForSuperBingoPanelBase : Presenter<WaitingForSuperBingoPanelBaseView>, IGamePanelComponent, IDisposable
{
    const int Balls = 75;

    /// <summary>The server's time lies this much later than the start of the round, less the time of all balls.</summary>
    const int Offset = 570;
    const double Refresh = 5;

    readonly ISuperBingoManager _superBingoManager;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IBingoRoomManager _roomManager;
    readonly IDisposable _balance;
    /// <summary>What the server has said last of the rooms for which this one waits.</summary>
    protected SWaitForRoomsSync? last { get; private set; }
    Tween? _updater;

    protected WaitingForSuperBingoPanelBase(ISuperBingoManager superBingoManager, IMessageSubscriber messageSubscriber,
        IBingoRoomManager roomManager)
    {
        (_superBingoManager, _messageSubscriber, _roomManager) = (superBingoManager, messageSubscriber, roomManager);
        view = CreateView();
        _messageSubscriber.Subscribe<SWaitForRoomsSync>(ProcessWaitingForRoomsMessage);
        _balance = _superBingoManager.CurrentBalance.Subscribe(pot => view.SetPot(CoinsExtensions.MoneyToString(pot)));
    }

    public virtual void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        _balance.Dispose();
        _updater?.Kill();
    }

    protected abstract WaitingForSuperBingoPanelBaseView CreateView();

    public event Action? OnHide;

    public string DefaultThemeBackgroundPath => "game/waitingForSuperBingoPanel/";
    public string ScreenGameBackground => "SBWaitingBackground";
    public string ScreenGameAnimation => "SBWaitingAnimations";
    public bool IsVisible => view!.Node.Active;

    public virtual void Show()
    {
        view!.Node.Active = true;
        _updater?.Kill();
        _updater = Tween.Call(Refresh).Loop().OnStep(Update).On(view);
        Update();
    }

    public virtual void Hide()
    {
        view!.Node.Active = false;
        _updater?.Kill();
        OnHide?.Invoke();
    }

    public void ButtonShowInfo() => _superBingoManager.OpenExplanationWindow(_superBingoManager.GetExplanationMessageWithLimit());

    void ProcessWaitingForRoomsMessage(SWaitForRoomsSync message)
    {
        last = message.Clone();
        Update();
    }

    /// <summary>The wait grows shorter between the server's messages, too.</summary>
    void Update()
    {
        if (last == null) return;
        var status = last.Status[..Math.Min(last.Status.Length, last.Rooms.Length)];
        var rooms = last.Rooms[..status.Length].Select(_roomManager.GetRoom).OfType<IBingoRoom>().ToArray();
        var speed = rooms.Select(r => r.BallSpeed).Append(_roomManager.GetCurrentRoom().BallSpeed).Max();
        var minutes = (last.TimeToWait + speed * Balls / 1000 - (int)Epoch.Current - Offset) / 60;
        view!.SetRooms(status);
        view.SetFacts(rooms.Sum(r => r.Players).ToString(CultureInfo.InvariantCulture), Math.Max(1, minutes),
            last.Rooms.Length - status.Count(ready => !ready), last.Rooms.Length);
    }
}

public class WaitingForSuperBingoPanelMobile(
    ISuperBingoManager superBingoManager,
    IMessageSubscriber messageSubscriber,
    IBingoRoomManager roomManager)
    : WaitingForSuperBingoPanelBase(superBingoManager, messageSubscriber, roomManager)
{
    protected override WaitingForSuperBingoPanelBaseView CreateView()
    {
        var made = Templates.Build("game/waitingForSuperBingoPanel/WaitingForSuperBingoPanel")!.Get<WaitingForSuperBingoPanelMobileView>()!;
        made.InfoClicked += ButtonShowInfo;
        return made;
    }
}
