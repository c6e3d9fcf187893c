using Orb.Bingo.Room;
using Orb.Common.Filter;
using Orb.Common.Room;
using Orb.Framework.Advertising;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Interstitials;

/// <summary>Puts an advert before the way into a room. Whatever becomes of it, the player gets in.</summary>
public class InterstitialRoomFilter(IInterstitialsManager interstitials, ISignalSender signals, ISignalSubscriber subscriber)
    : FilterBase<RoomFilterBaseData, IBingoRoom>, IRoomJoinValidator<IBingoRoom>
{
    /// <summary>Seconds for the advert to appear.</summary>
    const double Patience = 5;

    Delay? impatience;
    IBingoRoom? held;
    bool asking;

    public int Order { get; set; } = 11;
    public bool OnlyDelays => true;

    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom)
    {
        // Who is led to some room or other would land in another one.
        if (room == null || needToSwitchRoom) return true;
        Hold(room);
        asking = true;
        var comes = interstitials.TryToShowInterstitial(room);
        asking = false;
        if (comes && held != null)
        {
            OrbLog.Log(LogType.Interstitials, LogLevel.Info, "[InterstitialRoomFilter] Validate return false. callBackOnFalse value:   {0}",
                callBackOnFalse);
            return false;
        }
        Release();
        return true;
    }

    void Hold(IBingoRoom room)
    {
        Release();
        held = room;
        subscriber.Subscribe<InterstitialAdOpenedSignal>(OnOpened);
        subscriber.Subscribe<InterstitialAdClosedSignal>(OnClosed);
        subscriber.Subscribe<InterstitialAdShowFailedSignal>(OnFailed);
        impatience = Delay.Call(Patience, Enter);
    }

    void Release()
    {
        impatience?.Cancel();
        if (held == null) return;
        held = null;
        subscriber.Unsubscribe<InterstitialAdOpenedSignal>(OnOpened);
        subscriber.Unsubscribe<InterstitialAdClosedSignal>(OnClosed);
        subscriber.Unsubscribe<InterstitialAdShowFailedSignal>(OnFailed);
    }

    void OnOpened(InterstitialAdOpenedSignal signal) => impatience?.Cancel();
    void OnClosed(InterstitialAdClosedSignal signal) => Enter();

    /// <summary>If it fails at once, the player is still on his way.</summary>
    void OnFailed(InterstitialAdShowFailedSignal signal)
    {
        if (asking) Release();
        else Enter();
    }

    void Enter()
    {
        var room = held;
        Release();
        var signal = signals.GetSignal<JoinRoomSignal>();
        (signal.Room, signal.ForceJoin) = (room, true);
        signals.Send(signal);
    }
}
