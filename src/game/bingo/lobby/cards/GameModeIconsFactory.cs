using Orb.Bingo.Factories;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Winners;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Small pictures for what a room plays and what can be won there; null where there is none.</summary>
public interface IGameModeIconsFactory
{
    Task<Sprite?> LoadRoomListModeIcon(IBingoRoom room);
    Task<Sprite?> LoadRoomListPrizeIcon(IBingoRoom room, BingoPrizeType prizeType);
}

public class GameModeIconsFactory(
    Container container,
    IAddressableManager addressableManager,
    IBingoRoomManager _roomManager,
    IRuleSetManager _ruleSetManager)
    : FactoryBase(container, addressableManager), IGameModeIconsFactory
{
    const string Feature = "GameModeIcons", Atlas = "Icons";

    static GameModeIconsFactory()
    {
        var icons = new Dictionary<string, string>
        {
            ["icon_manualcard_small"] = "dauber", ["icon_autocard_small"] = "respin",
            [nameof(GameMode.Millionaire)] = "crown", [nameof(GameMode.Turbo)] = "bolt", [nameof(GameMode.SinglePrize)] = "trophy",
            [nameof(GameMode.Party)] = "team", [nameof(GameMode.NinetyBall)] = "ball",
        };
        foreach (var (prize, icon) in new[]
            {
                (BingoPrizeType.Bingo, "bingo"), (BingoPrizeType.Pattern, "pattern"), (BingoPrizeType.Vertical, "column"),
                (BingoPrizeType.Horizontal, "row"),
                (BingoPrizeType.DiagonalLR, "down"), (BingoPrizeType.DiagonalRL, "up"), (BingoPrizeType.DiagonalX, "pattern"),
            }) icons[$"{GameMode.SinglePrize}{prize}"] = "prize-" + icon;
        icons[$"{GameMode.NinetyBall}{BingoPrizeType.NinetyBall3Line}"] = "prize-line-3";
        BuiltInContent.Add(Feature, new SpriteAtlas(Atlas, icons.Keys, name => Pictures.Get("icons/" + icons[name])));
    }

    protected override string FeatureName => Feature;

    public Task<Sprite?> LoadRoomListModeIcon(IBingoRoom room) => LoadSpriteFromAtlasAsync(Atlas, _roomManager.IsClassicRoom(room)
        ? _roomManager.GetDaubingMode(room) == DaubingMode.Manual ? "icon_manualcard_small" : "icon_autocard_small"
        : $"{_ruleSetManager.GetGameMode(room.RuleSetId)}");

    public Task<Sprite?> LoadRoomListPrizeIcon(IBingoRoom room, BingoPrizeType prizeType)
        => LoadSpriteFromAtlasAsync(Atlas, $"{_ruleSetManager.GetGameMode(room.RuleSetId)}{prizeType}");
}
