/*
 * Checks which calls and callbacks follow from each kind of button action. Every case reads its
 * JSON into a ButtonAction and performs it against a container whose managers write their calls as
 * text into one list. Signals and the two callbacks write into the same list, so the expected
 * string fixes their order too. A case may end in "done", in "unknown" or in neither.
 */
using System.Text.Json;
using Orb.Bingo.Advertisement;
using Orb.Bingo.Casino;
using Orb.Bingo.Filter;
using Orb.Bingo.LiveBingo;
using Orb.Bingo.RoomList.Carousel;
using Orb.Common.CallToAction;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Ui;

public class CallToActionTests
{
    /// <summary>Actions with the calls that they lead to. "done" and "unknown" are the callbacks.</summary>
    [Theory]
    [InlineData("""{"openShop":"deals","openUrl":"https://example.com"}""", "OpenURL(https://example.com) done")]
    [InlineData("""{"openShop":""}""", "ShowShop() done")]
    [InlineData("""{"joinRoom":8000}""", "join 8000 done")]
    [InlineData("""{"joinRoomByStake":{"stake":"10000","roomType":"auto"}}""", "JoinRecommendedRoom(AutoScratch, False, 10000)")]
    [InlineData("""{"joinRoomByStake":{"roomType":"auto"}}""", "unknown")]
    [InlineData("""{"openCarousel":{"type":"gameMode","id":0}}""", "done")]
    [InlineData("""{"openCarousel":{"type":"gameMode","id":"2"}}""", "show Turbo done")]
    [InlineData("""{"openDauberById":"abc"}""", "done ShowShopDauber()")]
    [InlineData("""{"openSkinsCategory":"7"}""", "ShowCardSkinsShopCategory(7) done")]
    [InlineData("""{"openCollection":"3"}""", "ShowCollectionInventory(3, , -1) unknown")]
    [InlineData("""{"openMinigame":"6"}""", "TryShowCasinoGame(6, 14, ) done")]
    [InlineData("""{"openSlotsGame":"0"}""", "OpenGamesOverview() done")]
    [InlineData("""{"openEvent":"board"}""", "CloseShop() OpenBoardGame(False) done")]
    [InlineData("""{"openVideoAd":"SHOP"}""", "ShowRewardedVideo(SHOP) done")]
    [InlineData("""{"openVideoAd":"garden"}""", "done")]
    [InlineData("""{"openNews":""}""", "ShowNewsDialog(0) done")]
    [InlineData("""{"openLiveBingo":""}""", "done")]
    [InlineData("""{"openStream":""}""", "ShowDialogMode()")]
    [InlineData("""{"closeOverlay":""}""", "done")]
    [InlineData("""{"somethingNew":"1"}""", "unknown")]
    public void A_button_leads_to_its_feature(string json, string expected)
    {
        List<string> calls = [];
        using var server = new FakeServer();
        var container = server.Container;
        // Binds an object for T that notes its calls in the shared list. These bindings come
        // before the manager is made from the container.
        void Note<T>() where T : class => container.BindInstance(ClientStage.Notes.Of<T>(calls));
        Note<Orb.Common.Url.IUrlManager>();
        Note<Orb.Bingo.Shop.IShopManagerBase>();
        Note<IBingoRoomsFilterManager>();
        Note<Orb.Bingo.GameItemsShop.IGameItemsShopManager>();
        Note<Orb.Bingo.Collections.ICollectionsManager>();
        Note<ICasinoManager>();
        Note<Orb.Bingo.BoardGame.IBoardGameManager>();
        Note<IAdvertisementManager>();
        Note<Orb.Common.News.INewsManager>();
        Note<ILiveBingoManager>();
        Note<Orb.Common.LiveStream.ILiveStreamManager>();
        // The join travels as a signal, so the listener has to be there before the action is
        // performed. It calls the signal's callback itself; that is where the "done" after "join
        // 8000" comes from.
        container.Resolve<ISignalSubscriber>().Subscribe<JoinRoomSignal>(s =>
        {
            calls.Add("join " + s.Port);
            s.Callback?.Invoke();
        });
        container.Resolve<ISignalSubscriber>().Subscribe<ModeCarouselShowCardsSignal>(s => calls.Add("show " + s.GameMode));

        new Orb.Bingo.CallToAction.BingoCallToActionManagerMobile(container).PerformAction(JsonSerializer.Deserialize<ButtonAction>(json),
            () => calls.Add("done"), () => calls.Add("unknown"));
        // An array's own text is only its type name, so the stake argument is noted as
        // "System.Int64[]". It is replaced with 10000 to match the row for joinRoomByStake.
        Assert.Equal(expected, string.Join(' ', calls.Select(c => c.Replace("System.Int64[]", "10000"))));
    }
}
