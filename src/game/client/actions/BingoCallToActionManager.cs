using Orb.Bingo.Casino;
using Orb.Bingo.Collections;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.LiveBingo;
using Orb.Bingo.Lobby;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Carousel;
using Orb.Common.CallToAction;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.CompleteProfile;
using Orb.Common.LiveStream;
using Orb.Common.MakeWish;
using Orb.Framework.Core.Signals;
using LogType = Orb.Common.CallToAction.LogType;

namespace Orb.Bingo.CallToAction;

/// <summary>Adds the actions of the bingo game: its items, collections, side games and profile.</summary>
public class BingoCallToActionManager : CallToActionManager
{
    const int Slots = 6, DefaultMachine = 14;

    public BingoCallToActionManager(Container container) : base(container)
        => OrbLog.Log(LogType.CallToAction, "{0} created", GetType().Name);

    public override void PerformAction(ButtonAction? buttonAction, Action? onActionPerformed = null, Action? onUnknownAction = null)
    {
        switch (buttonAction)
        {
            case { joinRoomByStake.stake: { } stake }:
                JoinByStake(int.Parse(stake), buttonAction.joinRoomByStake.roomType, onActionPerformed);
                return;
            case { openDaubersPage: { } id }: Get<IGameItemsShopManager>().ShowShopDaubersCategory(Id(id)); break;
            case { openDaubersCategory: { } id }: Get<IGameItemsShopManager>().ShowShopDaubersCategory(Id(id)); break;
            // Whoever carries the button has to make room before a single item is shown.
            case { openDauberById: { } id }:
                onActionPerformed?.Invoke();
                Get<IGameItemsShopManager>().ShowShopDauber(Id(id));
                return;
            case { openSkinsCategory: { } id }: Get<IGameItemsShopManager>().ShowCardSkinsShopCategory(Id(id)); break;
            case { openSkinsById: { } id }:
                onActionPerformed?.Invoke();
                Get<IGameItemsShopManager>().ShowShopCardSkin(Id(id));
                return;
            case { openAvatarsCategory: { } id }: Get<IGameItemsShopManager>().ShowShopAvatarFramesCategory(Id(id)); break;
            case { openAvatarsById: { } id }:
                onActionPerformed?.Invoke();
                Get<IGameItemsShopManager>().ShowShopAvatarFrame(Id(id));
                return;
            case { openCollection: { } id }:
                ShowCollections(int.Parse(id), null);
                return;
            case { openCollectionTab: { } filter }:
                ShowCollections(-1, filter);
                return;
            case { openMinigame: { } game }: OpenGame(int.Parse(game), DefaultMachine); break;
            case { openSlotsGame: { } machine }: OpenGame(int.Parse(machine) == 0 ? 0 : Slots, int.Parse(machine)); break;
            case { openEmailVerification: not null }:
                Get<ICompleteProfileManager>().ShowVerifyEmail(null, -1);
                return;
            case { openCompleteYourProfile: not null }:
                Get<ICompleteProfileManager>().ShowCompleteProfile(isEvent: false, openOnTop: true, skipMainParamCheck: false);
                return;
            case { openEventDialog: { } name }:
                if (name == "MakeWish") Get<IMakeWishManagerBase>().ShowWindow();
                return;
            default:
                base.PerformAction(buttonAction, onActionPerformed, onUnknownAction);
                return;
        }
        onActionPerformed?.Invoke();

        void ShowCollections(int id, string? filter)
            => (Get<ICollectionsManager>().ShowCollectionInventory(id, filter, -1) ? onActionPerformed : onUnknownAction)?.Invoke();
    }

    /// <summary>Null opens the shop without a choice.</summary>
    static int? Id(string text) => int.TryParse(text, out var id) ? id : null;

    void OpenGame(int game, int machine)
    {
        if (game == 0) Get<ICasinoManager>().OpenGamesOverview();
        else Get<ICasinoManager>().TryShowCasinoGame(game, game == Slots ? machine : 0).ReportFailure();
    }

    void JoinByStake(int stake, string? roomType, Action? joined)
    {
        var mode = roomType switch { "all" => DaubingMode.None, "auto" => DaubingMode.AutoScratch, _ => DaubingMode.Manual };
        if (Get<IBingoRoomsFilterManager>().JoinRecommendedRoom(mode, needToSwitchRoom: false, (long[])[stake])) joined?.Invoke();
        else OrbLog.LogWarning(LogType.CallToAction, "No rooms found for price {0}", stake);
    }
}

/// <summary>Adds what only the phone's lobby has.</summary>
public class BingoCallToActionManagerMobile(Container container) : BingoCallToActionManager(container)
{
    public override void PerformAction(ButtonAction? buttonAction, Action? onActionPerformed = null, Action? onUnknownAction = null)
    {
        switch (buttonAction)
        {
            case { openStream: not null }:
                Get<ILiveStreamManager>().ShowDialogMode();
                return;
            case { openLiveBingo: not null }:
                if (Get<ILiveBingoManager>().LiveBingoResponse != null) Get<ContentPane>().ShowScreenLive();
                break;
            case { openCarousel: { type: ButtonAction.CarouselType.gameMode, id: var mode } }: ShowMode((GameMode)mode); break;
            case { openCarousel: { type: ButtonAction.CarouselType.tab, id: var tab } }:
                Get<ScreenLobbyBase>().SetTab((RoomListTab)tab); break;
            case { openCarousel: not null }: return;
            default:
                base.PerformAction(buttonAction, onActionPerformed, onUnknownAction);
                return;
        }
        onActionPerformed?.Invoke();
    }

    /// <summary>Classic rooms have no cards of their own in the carousel, parties come and go.</summary>
    void ShowMode(GameMode mode)
    {
        if (mode is not (GameMode.Millionaire or GameMode.Turbo or GameMode.SinglePrize or GameMode.NinetyBall)) return;
        var signal = Get<ISignalSender>().GetSignal<ModeCarouselShowCardsSignal>();
        signal.GameMode = mode;
        Get<ISignalSender>().Send(signal);
    }
}

public class CallToActionInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows) Container.Bind<BingoCallToActionManager>();
        else Container.Bind<BingoCallToActionManagerMobile>();
    }
}
