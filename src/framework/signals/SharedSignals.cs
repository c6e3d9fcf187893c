using Orb.Framework.Core.Signals.Domain;

// Signals that several features share. Where Clear doesn't reset a field, the sender sets it before each send.
namespace Orb.Framework.SharedSignals.UserSignals
{
    public class UserRenamedSignal : Signal
    {
        public long UserId { get; set; }
        public string NewUserName { get; set; } = "";

        public override void Clear() => (UserId, NewUserName) = (0, "");
    }
}

namespace Orb.Framework.SharedSignals.LoginSignals
{
    public class ConnectToGameServerSignal : Signal;

    public class LoadedSignal : Signal
    {
        /// <summary>How often the player has started the application.</summary>
        public int LoginCount { get; set; }
    }

    public class LoggedOutSignal : Signal;

    public class LoginOkSignal : Signal;

    public class UserIdentifiedSignal : Signal
    {
        public long UserId { get; set; }
        public string Username { get; set; } = "";

        public override void Clear() => (UserId, Username) = (0, "");
    }
}

// For the analytics of all the operator's games. Where a feature has a signal of the same name, only that one is sent.
namespace Orb.Framework.SharedSignals.AnalyticsSignals
{
    public class BonusClaimedSignal : Signal
    {
        public string GiftType { get; set; } = "";
    }

    public class CardsBoughtSignal : Signal
    {
        public bool FirstTime { get; set; }
        public long CardValue { get; set; }
        public bool IsAuto { get; set; }
        public int NumberBought { get; set; }
    }

    public class ClanCreatedSignal : Signal;

    public class CoinsSpentSignal : Signal
    {
        public long Price { get; set; }
        public string ContentType { get; set; } = "";
    }

    public class EndOfRoundSignal : Signal
    {
        public bool FirstTime { get; set; }
        public int CardPrice { get; set; }
        public int BoughtCardsCount { get; set; }
        public int PlayersCount { get; set; }
        public bool CurrentPlayerWon { get; set; }
        public bool CurrentPlayerPlayed { get; set; }
        public int RoundTime { get; set; }
    }

    public class FirstNumberDaubedSignal : Signal
    {
        public bool IsAuto { get; set; }
    }

    public class FirstRoomEnteredSignal : Signal
    {
        public long RoomValue { get; set; }
        public bool IsAuto { get; set; }
    }

    public class LevelAchievedSignal : Signal
    {
        public int Level { get; set; }
    }

    public class OpenedFromNotificationSignal : Signal;

    public class PurchaseVerificationReceivedSignal : Signal
    {
        public string IsoCurrencyCode { get; set; } = "";
        public string LocalizedPrice { get; set; } = "";
        public string ProductDefinitionId { get; set; } = "";
        public string CurrentStore { get; set; } = "";
    }

    public class RatingSubmittedSignal : Signal
    {
        public int Rating { get; set; }
    }

    public class ReEngagedSignal : Signal
    {
        public string Url { get; set; } = "";
    }

    public class RegistrationFinishedSignal : Signal
    {
        public string UserName { get; set; } = "";
        public string RegistrationMethod { get; set; } = "";
    }

    public class TutorialFinishedSignal : Signal;

    public class WheelOfFortuneSpinSignal : Signal
    {
        public string WheelName { get; set; } = "";
    }
}
