using Orb.Bingo.Factories;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Common.Client;

namespace Orb.Bingo.BuyCards;

public interface IBuyCardsFactory
{
    BuyCardsPanelView GetBuyCardPanelView();

    /// <summary>An offer as it looks in a room.</summary>
    Task<BuyCardItemView> GetBuyCardItemView(IBingoRoom? room, Node parent);
}

public class BuyCardsFactory(
    Container container,
    IAddressableManager addressableManager,
    IBingoRoomManager _roomManager,
    IRuleSetManager _ruleSetManager)
    : FactoryBase(container, addressableManager), IBuyCardsFactory
{
    const string Panel = "BuyCardsPanel", Item = "BuyCardItem";

    protected override string FeatureName => "BuyCards";

    public BuyCardsPanelView GetBuyCardPanelView()
    {
        var view = Env.GetPrefab<BuyCardsPanelView>(Panel)!;
        DiContainer.InjectTree(view.Node);
        return view;
    }

    public async Task<BuyCardItemView> GetBuyCardItemView(IBingoRoom? room, Node parent)
    {
        var own = room == null || _roomManager.IsClassicRoom(room) && _roomManager.GetRoomAssetName(room) == "0"
            ? null
            : await LoadAssetAsync<BuyCardItemView>(Item, _ruleSetManager.GetGameMode(room.RuleSetId).ToString(),
                _roomManager.GetRoomAssetName(room));
        return own == null ? CreateObject<BuyCardItemView>(Item, parent) : CreateObject<BuyCardItemView>(own.Node, parent);
    }
}
