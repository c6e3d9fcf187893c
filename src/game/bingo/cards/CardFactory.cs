using Orb.Bingo.Factories;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Common.Client;
using Orb.Common.Util;

namespace Orb.Bingo.Game.Card;

/// <summary>Finds the looks of a card and of everything that is put on it, by the theme and kind of the room.</summary>
public class CardFactory(
    Container container,
    IAddressableManager addressableManager,
    IRuleSetManager _ruleSetManager,
    IBingoRoomManager _roomManager)
    : FactoryBase(container, addressableManager), ICardFactory
{
    const string DEFAULT_CLASSIC_PATH = "Classic/0/";
    const int ONE_CARD_CELL_DAUBER_PRELOAD_NUMBER = 25, FULL_CARDS_CELL_DAUBER_PRELOAD_NUMBER = 400;

    CardExperienceTrail? trail;

    protected override string FeatureName => "Card";

    public Task<CardView> LoadCard(IBingoRoom room)
        => Load<CardView>("Card", room, _roomManager.IsClassicRoom(room) && _roomManager.GetRoomAssetName(room) == "0");
    public Task<CardWin> LoadCardWin(IBingoRoom room) => Load<CardWin>("CardWin", room, _roomManager.IsClassicRoom(room));

    /// <summary>The look of the room, else the plain one of its kind, else the classic one.</summary>
    async Task<T> Load<T>(string name, IBingoRoom room, bool builtIn) where T : Component
    {
        if (builtIn) return BuiltIn<T>(name);
        var mode = _ruleSetManager.GetGameMode(room.RuleSetId).ToString();
        return await LoadAssetAsync<T>(name, mode, _roomManager.GetRoomAssetName(room))
            ?? await LoadAssetAsync<T>(name, mode, "0") ?? BuiltIn<T>(name);
    }

    static T BuiltIn<T>(string name) where T : Component => Env.GetPrefab<T>(DEFAULT_CLASSIC_PATH + name, onlyLoad: true)!;

    public Task<CardCellDauber> LoadCardCellDauber() => Task.FromResult(BuiltIn<CardCellDauber>("CardCellDauber"));
    public Task<CardCellWin> LoadCardCellWin() => Task.FromResult(BuiltIn<CardCellWin>("CardCellWin"));

    public CardExperienceTrail LoadCardExperienceTrail(Node parent)
    {
        trail ??= BuiltIn<CardExperienceTrail>("CardExperienceTrail");
        trail.CreatePool(0);
        return trail.Spawn(default, parent);
    }

    public async Task PreloadOneCardElement()
    {
        await CardCellDauber.PreparePool(this, ONE_CARD_CELL_DAUBER_PRELOAD_NUMBER);
        await CardCellWin.PreparePool(this);
    }

    public Task PreloadFullCardsElement() => CardCellDauber.PreparePool(this, FULL_CARDS_CELL_DAUBER_PRELOAD_NUMBER);
}

public class CardInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CardFactory>();
}
