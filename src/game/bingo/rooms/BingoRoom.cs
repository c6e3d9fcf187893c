using System.Globalization;
using Orb.Bingo.Game;
using Orb.Bingo.SuperBingo;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;

namespace Orb.Bingo.Room;

public class BingoRoom(int port, ISignalSender signalSender) : Orb.Common.Room.Room(port), IBingoRoom
{
    const int Balls = 75;

    public int ShoppingSeconds { get; private set; }
    public int BallSpeed { get; private set; }
    public bool SuperBingoRound { get; private set; }
    public int NextRoundStartTime { get; private set; }

    public DaubingMode DaubingMode => Has(0x1) ? DaubingMode.AutoScratch : DaubingMode.Manual;
    public int RuleSetId => (ushort)(Type >> 10);
    public bool IsTripleBingo => Has(0x40);
    public bool IsDoubleBingo => Has(0x80);
    public bool IsPartyBingo => (Type & 0x300) == 0x100;
    public bool IsBingoMillionaire => (Type & 0x300) == 0x300;

    bool Has(int flag) => (Type & flag) != 0;

    /// <summary>Rounds are timed by the device's clock.</summary>
    internal static int Now => (int)Epoch.Device.GetUtcNow().ToUnixTimeSeconds();

    public int TimeWhenBuyRoundEnds => StartTime + ShoppingSeconds;
    public int ShoppingTimeLeft => TimeWhenBuyRoundEnds - Now;

    /// <summary>The more players, the sooner somebody wins.</summary>
    public int TimeApproximateRound => (int)(BallSpeed / 1000 * Balls * (1 - 0.004 * Math.Min(100, Players)));

    /// <summary>
    /// Seconds of buying, milliseconds between balls, whether super bingo is played, something unused, and perhaps when the next round
    /// starts.
    /// </summary>
    public override string? Settings
    {
        set
        {
            if (value?.Split(',') is not [var seconds, var speed, var super, .. var rest] || !Number(seconds, out var shopping)
                || !Number(speed, out var ballSpeed)
                || !bool.TryParse(super, out var isSuper)) return;
            var next = NextRoundStartTime;
            if (rest is [_, var start, ..] && !Number(start, out next)) return;
            ShoppingSeconds = shopping;
            BallSpeed = ballSpeed;
            SuperBingoRound = isSuper;
            NextRoundStartTime = next;
            if (!SuperBingoRound || NextRoundStartTime != 0 || ShoppingTimeLeft < 1) return;
            var signal = signalSender.GetSignal<SuperBingoNotifySignal>();
            signal.Room = this;
            signalSender.Send(signal);
        }
    }

    static bool Number(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    protected internal override void Reset()
    {
        base.Reset();
        ShoppingSeconds = 0;
        BallSpeed = 0;
        SuperBingoRound = false;
        NextRoundStartTime = 0;
    }
}

public class BingoRoomFactory(ISignalSender signalSender) : IRoomFactory<IBingoRoom>
{
    public IBingoRoom CreateRoom(int port) => new BingoRoom(port, signalSender);
}
