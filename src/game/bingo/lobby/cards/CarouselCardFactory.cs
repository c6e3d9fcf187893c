using Orb.Bingo.Factories;
using Orb.Bingo.Resource;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList.Carousel.Mobile;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Each game mode and theme can have a view of its own; without one, a card gets the default view.</summary>
public class CarouselCardFactory(Container container, IAddressableManager addressableManager, IGameModeIconsFactory _gameModeIconsFactory)
    : FactoryBase(container, addressableManager), ICarouselCardFactory
{
    const string CARD_BASE_PATH = "Carousel/Card/", Card = "RoomListCarouselCard", ModeCard = "RoomListCarouselModeCard",
        DefaultTheme = "0";

    [Inject] readonly RoomListCarouselConfig _roomListCarouselConfig = null!;
    [Inject] readonly IBingoResourceManager _bingoResourceManager = null!;
    [Inject] readonly IRuleSetManager _ruleSetManager = null!;
    [Inject] readonly IBingoRoomManager _roomManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    protected override string FeatureName => "RoomListCarouselCard";

    /// <summary>Builds each view once: the first cards then come without a wait.</summary>
    public async Task PreloadAllModeCards()
    {
        foreach (var mode in Enum.GetNames<GameMode>())
            foreach (var name in new[] { ModeCard, Card })
                (await LoadAssetAsync<CarouselCardView>(name, mode, DefaultTheme))?.Node.Clone().Destroy();
    }

    (GameMode Mode, string AssetId) KindOf(RoomsGroup group)
    {
        var room = group.Recommended?.Room ?? group.Rooms[0];
        return (_ruleSetManager.GetGameMode(room.RuleSetId),
            _roomListCarouselConfig.EnableCarouselThemeLoad ? _roomManager.GetRoomAssetName(room) : DefaultTheme);
    }

    public Task<ICarouselCardController> LoadCarouselCard(RoomsGroup roomsGroup)
    {
        var (mode, assetId) = KindOf(roomsGroup);
        return mode switch
        {
            GameMode.Unknown => CreateBaseCard(roomsGroup, mode, ""),
            GameMode.SinglePrize => CreateSinglePrizeCard(roomsGroup, assetId),
            _ => CreateBaseCard(roomsGroup, mode, assetId),
        };
    }

    public Task<ICarouselCardController> LoadModeManiaCarouselCard(ModeRoomGroup modeRoomGroup)
    {
        var (mode, assetId) = KindOf(modeRoomGroup);
        return mode is GameMode.Millionaire or GameMode.Turbo or GameMode.SinglePrize or GameMode.NinetyBall
            ? CreateCarouselModeCard(modeRoomGroup, mode, assetId)
            : CreateBaseCard(modeRoomGroup, GameMode.Unknown, "");
    }

    async Task<ICarouselCardController> CreateBaseCard(RoomsGroup group, GameMode gameMode, string assetId) =>
        Finish(new CarouselCardController<CarouselCardView>(await View<CarouselCardView>(Card, gameMode, assetId), group));

    async Task<ICarouselCardController> CreateCarouselModeCard(ModeRoomGroup group, GameMode gameMode, string assetId) =>
        Finish(new ModeCardController(await View<ModeCardView>(ModeCard, gameMode, assetId), group, _signalSender,
            _roomListCarouselConfig));

    async Task<ICarouselCardController> CreateSinglePrizeCard(RoomsGroup group, string assetId)
    {
        var template = await LoadAssetAsync<SinglePrizeCarouselCardView>(Card, $"{GameMode.SinglePrize}", assetId);
        if (template == null) return await CreateBaseCard(group, GameMode.Unknown, "");
        var prize = _ruleSetManager.GetSinglePrizeBingoPrizeType(group.Rooms[0].RuleSetId);
        var icon = await _gameModeIconsFactory.LoadRoomListPrizeIcon(group.Rooms[0], prize);
        return Finish(new SinglePrizeCarouselCardController(template.Node.Clone().Get<SinglePrizeCarouselCardView>()!, group, icon, prize));
    }

    /// <summary>Not in the scene yet: whoever asked for the card knows its place.</summary>
    async Task<TView> View<TView>(string name, GameMode gameMode, string assetId) where TView : CarouselCardView
    {
        var template = gameMode == GameMode.Unknown || assetId == "" ? null : await LoadAssetAsync<TView>(name, $"{gameMode}", assetId);
        if (template != null) return template.Node.Clone().Get<TView>()!;
        var path = CARD_BASE_PATH + name;
        var node = Templates.Build(_bingoResourceManager.GetPrefabPath(path) ?? path)
            ?? throw new InvalidOperationException($"Couldn't find {path} object");
        DiContainer.InjectTree(node);
        return node.Get<TView>()!;
    }

    ICarouselCardController Finish<TView>(CarouselCardController<TView> card) where TView : CarouselCardView
    {
        DiContainer.Inject(card);
        card.Init();
        return card;
    }
}
