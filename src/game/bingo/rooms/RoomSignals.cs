using Orb.Framework.Core.Signals.Domain;

namespace Orb.Common.Room
{
    /// <summary>Somebody wants the player to enter a room, given by itself or by its port.</summary>
    public class JoinRoomSignal : Signal
    {
        public IRoom? Room { get; set; }
        public bool NeedToSwitchRoom { get; set; }
        public bool HideGlassPane { get; set; } = true;
        public int Port { get; set; }

        /// <summary>After the attempt; not when there is no such room.</summary>
        public Action? Callback { get; set; }

        /// <summary>Asks nobody whether the player may.</summary>
        public bool ForceJoin { get; set; }

        public override void Clear()
        {
            Room = null;
            NeedToSwitchRoom = false;
            HideGlassPane = true;
            Port = 0;
            Callback = null;
            ForceJoin = false;
        }
    }

    /// <summary>The player is on the way to a room.</summary>
    public class RoomJoinedSignal : Signal
    {
        public IRoom? Room { get; set; }
    }

    /// <summary>The player has taken the first seat of his life.</summary>
    public class FirstRoomEnteredSignal : Signal
    {
        public long RoomValue { get; set; }
        public bool IsAuto { get; set; }
    }

    /// <summary>A room was wanted that doesn't exist.</summary>
    public class WrongPortSignal : Signal
    {
        public int Port { get; set; }
    }

    /// <summary>The player has reached a level: what it opens may be announced now.</summary>
    public class ShowUnlockDialogSignal : Signal;
}

namespace Orb.Bingo.RoomList.Carousel
{
    /// <summary>The lobby is to show the rooms of one game mode.</summary>
    public class ModeCarouselShowCardsSignal : Signal
    {
        public Room.RuleSet.GameMode GameMode { get; set; }

        public override void Clear() => GameMode = Room.RuleSet.GameMode.Classic;
    }
}
