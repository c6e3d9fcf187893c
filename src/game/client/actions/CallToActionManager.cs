using Orb.Bingo.Advertisement;
using Orb.Bingo.BoardGame;
using Orb.Bingo.Booklets;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.Missions.Teams;
using Orb.Bingo.RateUs;
using Orb.Bingo.Shop;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Clan;
using Orb.Common.Client.content;
using Orb.Common.News;
using Orb.Common.Promotions;
using Orb.Common.Room;
using Orb.Common.Url;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Core.Signals;
using Orb.Framework.Missions.Daily.UI;

namespace Orb.Common.CallToAction;

public enum LogType { CallToAction = 0 }

public interface ICallToActionManager
{
    /// <summary>Does what the first known key says. Not every action tells when it is done.</summary>
    void PerformAction(ButtonAction? buttonAction, Action? onActionPerformed = null, Action? onUnknownAction = null);
}

/// <summary>The actions that all games of the operator know. Derived classes try their own ones first.</summary>
public class CallToActionManager(Container _container) : ICallToActionManager
{
    // Features that open from a button have buttons of their own: each is looked up when it is needed.
    protected T Get<T>() => _container.Resolve<T>();

    public virtual void PerformAction(ButtonAction? buttonAction, Action? onActionPerformed = null, Action? onUnknownAction = null)
    {
        switch (buttonAction)
        {
            case null: return;
            case { joinRoom: { } port }:
                var signal = Get<ISignalSender>().GetSignal<JoinRoomSignal>();
                (signal.Port, signal.Callback) = (int.Parse(port), onActionPerformed);
                Get<ISignalSender>().Send(signal);
                return;
            case { openUrl: { } url }: Get<IUrlManager>().OpenURL(url); break;
            case { javascript: { } call }: Get<IJavascriptRequestManager>().CallJsFunction(call); break;
            case { openShop: { } tab }: Get<IShopManagerBase>().ShowShop(tab); break;
            case { openSupport: not null }: Get<IJavascriptRequestManager>().CallJsFunction("reportUser()"); break;
            case { openPersonalPromotion: not null }: Get<IPromotionsManager>().ClaimSaleOffer(); break;
            case { openRatingDialog: not null }: Get<IRateUsManager>().ShowRateUsPopup(); break;
            case { openClubs: not null }: Get<IClansManager>().ShowClanDialog(WindowClansController.States.Join); break;
            case { openEvent: { } name }: OpenEvent(name); break;
            case { openWOF: { } wheel }: Get<IWheelOfFortuneManager>().ShowWheelByExternalAction(wheel); break;
            case { openVideoAd: { } place }:
                if (Enum.TryParse<PlacementName>(place, out var placement)) Get<IAdvertisementManager>().ShowRewardedVideo(placement);
                else OrbLog.LogWarning(LogType.CallToAction, "Could not parse openVideoAd placement name {0}", place);
                break;
            case { openNews: { } article }: Get<INewsManager>().ShowNewsDialog(article == "" ? 0 : int.Parse(article)); break;
            case { closeOverlay: not null }: break;
            case { openDailyMissionDialog: not null }: Get<ITeamsManager>().OpenTeamsWindow(); break;
            case { openDailyMissions: not null }: Get<IDailyMissionManager>().OpenMissionsPopUp(); break;
            case { openStampsInventory: not null }: Get<IBookletsManager>().OpenBookletPopUp(); break;
            case { openDialog: { } dialog }:
                if (dialog.id == "1") Get<ContentPane>().ShowScreenEvent(isRankDialog: true);
                break;
            default:
                onUnknownAction?.Invoke();
                OrbLog.LogWarning(LogType.CallToAction, "Action button unknown action {0}", buttonAction);
                return;
        }
        onActionPerformed?.Invoke();
    }

    void OpenEvent(string name)
    {
        Get<IShopManagerBase>().CloseShop();
        if (name == "board") Get<IBoardGameManager>().OpenBoardGame(force: false);
        else if (Get<ITutorialManager>().CurrentTutorial == null) Get<ContentPane>().ShowScreenEvent(isRankDialog: false);
    }
}
