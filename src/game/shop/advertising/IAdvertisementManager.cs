namespace Orb.Bingo.Advertisement;

/// <summary>Where a rewarded video is offered.</summary>
public enum PlacementName { None = -1, SHOP = 1, START_SCREEN = 2, ROOM_LIST = 3 }

public interface IAdvertisementManager
{
    /// <summary>Videos are offered at all.</summary>
    bool Enabled { get; }

    /// <summary>By which advertisers know the device; the game server wants it, too.</summary>
    string? AdvertisementId { get; }

    /// <summary>At the start of the program.</summary>
    void InitAdvertisement();

    /// <summary>Once the game has loaded.</summary>
    void Init();
    void ShowRewardedVideo(PlacementName placement);

    /// <summary>A hosting page tells where there are videos.</summary>
    void UpdateVideo(IReadOnlyDictionary<string, object?> data);
}
