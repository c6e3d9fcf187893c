using Orb.Bingo.Room;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.SuperBingo;

/// <summary>A room is selling cards for a super bingo round.</summary>
public class SuperBingoNotifySignal : Signal
{
    public IBingoRoom? Room { get; set; }
}
