using System.Text.Json;
using System.Text.Json.Serialization;
using Orb.Framework.Json.Converters;

namespace Orb.Common.CallToAction;

/// <summary>What a button in the server's content does: an object in which one key names the action and carries its argument.</summary>
public class ButtonAction
{
    [JsonInclude, JsonConverter(typeof(TextOrNumber))]
    public string? joinRoom, openUrl, javascript, openShop, openSupport, openPersonalPromotion, openDaubersCategory, openDaubersPage,
        openDauberById, openSkinsCategory, openSkinsById,
        openAvatarsCategory, openAvatarsById, openCollection, openCollectionTab, openMinigame, openSlotsGame, openRatingDialog, openClubs,
        openStream, openEvent, openLiveBingo, openWOF, openVideoAd,
        openNews, openEmailVerification, openCompleteYourProfile, openEventDialog, closeOverlay, openDailyMissionDialog, openDailyMissions,
        openStampsInventory;

    [JsonInclude] public RoomStakeDTO? joinRoomByStake;
    [JsonInclude] public OpenCarouselDto? openCarousel;
    [JsonInclude] public DialogDTO? openDialog;

    public class RoomStakeDTO
    {
        /// <summary>"all", "auto" or anything else for rooms where players daub themselves.</summary>
        [JsonInclude, JsonConverter(typeof(TextOrNumber))] public string? stake, roomType;
    }

    public class DialogDTO
    {
        [JsonInclude, JsonConverter(typeof(TextOrNumber))] public string? id;
    }

    public enum CarouselType { tab = 0, gameMode = 1 }

    public class OpenCarouselDto
    {
        [JsonInclude, JsonConverter(typeof(JsonStringEnumConverter<CarouselType>))] public CarouselType type;
        [JsonInclude, JsonNumberHandling(JsonNumberHandling.AllowReadingFromString)] public int id;
    }

    public override string ToString() => JsonSerializer.Serialize(this, shortly);
    static readonly JsonSerializerOptions shortly = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };
}
