using System.Text.Json;

// What the operator's web service says of the player; names as in its answers.
namespace Orb.Bingo.CurrentUser;

public class UsersResponse
{
    public UserInfo[]? users;

    public class UserInfo
    {
        /// <summary>Tells whose record it is. The similar one doesn't.</summary>
        public int userID;
        public int userId;
        public string? name, birthDate, gender, email, firstName, lastName, street, city, phoneNumber, postalCode, number, numberAddition,
            country, countryCode, province, shirtSize;
        public bool subscribedForNewsletter, isBanned, isSilenced, isEmployee;
        public string? ircLanguage;
        public bool forceChangePassword;
        public CompleteYourProfile? completeYourProfile;
        public UserMembership? membership;
        public CoinBooster[]? coinBoosters;

        public override string ToString() => $"name: {name} | completeYourProfile: {completeYourProfile}";
    }

    /// <summary>What the player is to be asked for, and how long the last question keeps others away.</summary>
    public class CompleteYourProfile
    {
        public bool shouldDisplayEmailVerificationDialog, forceEmailVerification;
        public int emailVerificationCooldownInSeconds;
        public bool shouldDisplayCompleteProfileDialog, forceCompleteProfile;
        public int completeProfileCooldownInSeconds;

        public override string ToString() =>
            $"shouldDisplayEmailVerificationDialog: {shouldDisplayEmailVerificationDialog}, cooldown: {emailVerificationCooldownInSeconds}, forceEmailVerification: {forceEmailVerification}, "
            + $"shouldDisplayCompleteProfileDialog: {shouldDisplayCompleteProfileDialog}, cooldown: {completeProfileCooldownInSeconds}, forceCompleteProfile: {forceCompleteProfile}";
    }

    public class UserMembership
    {
        public int? id;

        /// <summary>"normal", "vip" or "svip".</summary>
        public string? status;
        public string? type;

        /// <summary>In Unix seconds.</summary>
        public long expirationDateTimestamp;
        public string? expirationDateFormatted;

        public override string ToString() => $"status: {status}, expirationDate: {expirationDateTimestamp} ({expirationDateFormatted})";
    }

    /// <summary>Coins that the player can fetch day by day.</summary>
    public class CoinBooster
    {
        public string? startDate;
        public long startDateUnix;
        public string? endDate;
        public long endDateUnix;
        public int coinAmount, daysPassed, daysRemaining, coinsClaimed, coinsRemaining;
    }
}

public class UserCommonResponse
{
    public bool? result;

    /// <summary>What is wrong, by the name of the field.</summary>
    public Dictionary<string, JsonElement>? error;

    /// <summary>Some services only speak up when something is wrong.</summary>
    public bool Accepted => result ?? error is not { Count: > 0 };
}

public class CurrentUserChangeNameResponse
{
    public bool success, result;
}

/// <summary>The rounds that the player has played lately.</summary>
public class HistoryResponse
{
    public List<GamesInfo>? games;
    public PaginationInfo? pagination;

    public class GamesInfo
    {
        public long sessionID;
        public GameInfo? game;
        public RoomInfo? room;
        public DateInfo? date;
        public string? bingoCards;
        public long totalWinnings, playedStake;
    }

    public class GameInfo
    {
        public int id;
        public string? name;
    }

    public class RoomInfo
    {
        public int port;
        public string? name;
        public long value;
    }

    public class DateInfo
    {
        public long unix;
        public string? formatted;
    }

    public class PaginationInfo
    {
        public string? previous, next;
    }
}

/// <summary>One played round as a row of a list.</summary>
public class PlayedGameDTO
{
    public long gameId;
    public string? date, info;
}
