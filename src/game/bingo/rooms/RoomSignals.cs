using Orb.Common.Room;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Room.RuleSet
{
    public enum GameMode { Unknown = -1, Classic = 0, Millionaire = 1, Turbo = 2, SinglePrize = 3, Party = 4, NinetyBall = 5 }
}

namespace Orb.Common.Room
{
    /// <summary>Somebody wants the player to enter a room, given by itself or by its port.</summary>
    public class JoinRoomSignal : Signal
    {
        public IRoom? Room { get; set; }
        public bool NeedToSwitchRoom { get; set; }
        public bool HideGlassPane { get; set; }
        public int Port { get; set; }

        /// <summary>After the attempt; not when there is no such room.</summary>
        public Action? Callback { get; set; }

        /// <summary>Asks nobody whether the player may.</summary>
        public bool ForceJoin { get; set; }

        public override void Clear()
        {
            base.Clear();
            (Room, NeedToSwitchRoom, HideGlassPane, Port, Callback, ForceJoin) = (null, false, false, 0, null, false);
        }
    }
}

namespace Orb.Bingo.RoomList.Carousel
{
    /// <summary>The lobby shall show the rooms of one game mode.</summary>
    public class ModeCarouselShowCardsSignal : Signal
    {
        public Room.RuleSet.GameMode GameMode { get; set; }

        public override void Clear()
        {
            base.Clear();
            GameMode = Room.RuleSet.GameMode.Classic;
        }
    }
}
