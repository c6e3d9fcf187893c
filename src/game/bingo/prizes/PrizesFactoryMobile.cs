using Orb.Bingo.Factories;
using Orb.Bingo.Game;
using Orb.Bingo.Layout;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Common.Client;

namespace Orb.Bingo.Prizes;

public interface IPrizesFactoryMobile
{
    Task<PrizePanel?> LoadPrizePanel(IBingoRoom room, Node container);
}

/// <summary>Makes the panel that fits a room's prizes.</summary>
public class PrizesFactoryMobile(
    Container container,
    IAddressableManager addressableManager,
    IBingoRoomManager _roomManager,
    IRuleSetManager _ruleSetManager)
    : FactoryBase(container, addressableManager), IPrizesFactoryMobile
{
    const string Panel = "PrizePanel", Classic = "Classic/0/";

    protected override string FeatureName => "Prizes";

    public async Task<PrizePanel?> LoadPrizePanel(IBingoRoom room, Node container)
    {
        var mode = _ruleSetManager.GetGameMode(room.RuleSetId);
        var classic = mode is GameMode.Classic or GameMode.Millionaire or GameMode.Turbo or GameMode.Party;
        var suffix = !classic ? "" :
            LayoutManager.IsTablet || _roomManager.GetDaubingMode(room) != DaubingMode.Manual ? "_Automatic" : "_Manual";
        var asset = _roomManager.GetRoomAssetName(room);
        var own = classic && asset == "0" ? null : await LoadAssetAsync<PrizePanel>(Panel + suffix, $"{mode}", asset);
        return own != null
            ? CreateObject<PrizePanel>(own.Node, container)
            : Env.GetPrefab<PrizePanel>(Classic + Panel + (suffix == "" ? "_Manual" : suffix), container);
    }
}
