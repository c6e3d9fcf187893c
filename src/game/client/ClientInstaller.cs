using Orb.Bingo.Advertisement;
using Orb.Bingo.AssetBundles;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Campaigns.Overlay;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Casino;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Daubers;
using Orb.Bingo.Filter;
using Orb.Bingo.Friends;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Header;
using Orb.Bingo.HTML;
using Orb.Bingo.Http;
using Orb.Bingo.InGameCom;
using Orb.Bingo.IntroVideo;
using Orb.Bingo.LiveBingo;
using Orb.Bingo.Loading;
using Orb.Bingo.Lobby;
using Orb.Bingo.Login;
using Orb.Bingo.Network;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PrivacyPolicy;
using Orb.Bingo.RetentionCalendar;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList.Mobile;
using Orb.Bingo.Shop;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Support;
using Orb.Bingo.Toast;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.AppleSignIn;
using Orb.Bingo.TutorialTooltip;
using Orb.Bingo.Welcome;
using Orb.Common.Chat;
using Orb.Common.Chat.History;
using Orb.Common.Clan;

using Orb.Common.Client.content;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.Client.nio.ingamecom;
using Orb.Common.CompleteProfile;
using Orb.Common.CurrentUser;
using Orb.Common.Facebook;
using Orb.Common.Gacha;
using Orb.Common.Gift;
using Orb.Common.Gift.Hourly;
using Orb.Common.Gift.Welcome;
using Orb.Common.GlobalEvent;
using Orb.Common.Guest;
using Orb.Common.Guest.Registration;
using Orb.Common.Performance;
using Orb.Common.Promotions;
using Orb.Common.Push;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;
using Orb.Common.Update;
using Orb.Common.WheelOfFortune;
using Orb.Framework.AppTrackingTransparency.Core.Managers;
using Orb.Framework.Helpshift;
using Orb.Framework.Localization.Core;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Client;

/// <summary>Binds the client's own services, and something inert for each feature that it calls and that may be missing.</summary>
public class ClientInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ClientBehaviorController>().Lazy();
        Container.Bind<ReconnectingClient>().As<IReconnectingClient>();

        Inert<IWindowManager>(); Inert<ILoadingWindowManager>(); Inert<IHTMLManager>();
        Inert<ILoginManager>(); Inert<IFacebookManager>(); Inert<IAppleSignInManager>(); Inert<IGuestEngine>(); Inert<IGuestRegistrationManager>();
        Inert<ICurrentUserManager>(); Inert<Bingo.CurrentUser.ICurrentUserManager>(); Inert<ICurrentUserMembershipManager>(); Inert<ICurrentUserCoinsManager>();
        Inert<ICurrentUserExperienceManager>(); Inert<ICurrentUserExperienceWindowManager>(); Inert<ICurrentUserStatisticsManager>(); Inert<ICompleteProfileManager>();
        Inert<IRoomsManager<IBingoRoom>>(); Inert<IRoomFactory<IBingoRoom>>(); Inert<IBingoRoomManager>(); Inert<IBingoRoomsFilterManager>(); Inert<IBingoUnlockRoomsManager>();
        Inert<ILobbyManager>(); Inert<IPlayerListManager>(); Inert<IGameManager>(); Inert<IGsidManager>(); Inert<ICardFactory>(); Inert<ILiveBingoManager>(); Inert<ISuperBingoManager>();
        Inert<IAssetBundlesManager>(); Inert<IChatManager>(); Inert<IHistoryManager>(); Inert<IFriendsManager>(); Inert<IClansManager>();
        Inert<IShopManagerBase>(); Inert<IAdvertisementManager>(); Inert<ICampaignsOverlayManager>(); Inert<IPromotionsManager>(); Inert<IGiftManager>(); Inert<IHourlyGiftManager>(); Inert<IWelcomeGiftManager>();
        Inert<ICasinoManager>(); Inert<IWheelOfFortuneManager>(); Inert<IGlobalEventManager>(); Inert<IRetentionCalendarManager>();
        Inert<ITutorialManager>(); Inert<ITutorialClassicGameManager>(); Inert<ITooltipTutorialManager>(); Inert<IWelcomeManager>(); Inert<IIntroVideoManager>(); Inert<IToastManager>(); Inert<IHelpshiftService>();
        Inert<IPrivacyPolicyManager>(); Inert<IAttManager>(); Inert<IPerformanceManager>(); Inert<Bingo.Localization.ILocalizationManager>(); Inert<IDataProvider>();

        Inert<IDaubersManager>(); Inert<ICardSkinsManager>(); Inert<IAvatarFrameManager>();
        Container.Bind<GameCollections>(); Fallback<GachaManager>();
        Fallback<PlayerFactory>(); Fallback<BingoSupportManager>(); Fallback<OneSignalManager>();
        Container.Bind<SharedLoginModel>().AsFallback<ISharedLoginModel>();
        Fallback<GameManagerConfig>(); Fallback<ChatConfig>(); Fallback<GachaConfig>();
    }

    void Inert<T>() where T : class => Container.BindInert<T>();
    void Fallback<T>() where T : class => Container.Bind<T>().AsFallback<T>();
}
