using Orb.Game;

namespace Orb.Bingo.Common.DI;

/// <summary>
/// The order in which the features are installed, and single services bound. It is fixed: an installer that resolves a service
/// sees only what was bound before it, and lists of services come in this order. A name that nothing has is an error.
/// </summary>
static class InstallerOrder
{
    const string Names = """
        Orb.Framework.Core.Timers.TimerPool Orb.Framework.AssetsManager.ResourceManager Orb.Bingo.Sounds.AssetBundleBingoSounds Orb.Bingo.Game.AssetBundleThemeGame

        ServerTimeInstaller LocalizationInstaller ShareInstaller AddressableInstaller Orb.Bingo.Helpshift.HelpshiftInstaller
        TypeHandlerInstaller LoggerInstaller LoggerNetworkInstaller LoggerChatCommandInstaller HTMLInstaller InGameComInstaller FirebaseInstaller
        CloudMessagingInstaller Orb.Bingo.RemoteConfig.RemoteConfigInstaller Orb.Bingo.Crashlytics.CrashlyticsInstaller
        CrashlyticsChatCommandInstaller
        Orb.Bingo.Login.LoginInstaller SoundInstaller GameItemsInstaller GameItemsShopInstaller AssetBundlesManagerInstaller
        SessionWinningsInstaller WinnersInstaller GuestInstaller GuestRegistrationInstaller
        Orb.Bingo.Missions.MissionsInstaller MissionsDailyInstaller RetentionCalendarInstaller RetentionCalendarChatCommandsInstaller
        MissionsDailyChatCommandInstaller MissionsDailyToastInstaller MissionsTeamsInstaller MissionsTeamsToastInstaller
        Orb.Common.Url.LetterHelper
        UrlInstaller BingoConfigInstaller UserConfigInstaller HttpInstaller Orb.Bingo.Network.NetworkInstaller JavascriptRequestInstaller
        JavascriptTrackerInstaller ResourceInstaller PanelInstaller RoomListInstaller
        PlayerListInstaller PlayerListAchievementsInstaller PlayerListStatusInstaller PlayerListCoinsInstaller PlayerListClanInstaller
        PlayerListStatusMessageInstaller PlayerListMembershipInstaller PlayerListExperienceInstaller PlayerListActiveItemsInstaller
        PlayerListStatisticsInstaller
        WindowInstaller WindowConfirmationInstaller WindowPrivacyPolicyInstaller WindowWaitingInstaller LoadingWindowInstaller PerformanceInstaller
        Orb.Framework.Clearable.ClearableManager Orb.Framework.Login.Browser.BrowserSignIn Orb.Common.AppleSignIn.AppleSignInFactory
        LayoutInstaller StatusInstaller SavingsInstaller ContextMenuInstaller Orb.Common.CurrentUser.CurrentUserInstaller
        Orb.Bingo.CurrentUser.CurrentUserInstaller CurrentUserAchievementsInstaller Orb.Bingo.CurrentUser.Experience.CurrentUserExperienceInstaller
        Orb.Bingo.CurrentUser.Experience.Room.CurrentUserExperienceInstaller CurrentUserExperienceLevelUpInstaller CurrentUserStatusInstaller
        CurrentUserNestedBucketsInstaller CurrentUserStatisticsInstaller CurrentUserStampsInstaller CurrentUserChatCommandInstaller
        CurrentUserBookletsInstaller CurrentUserCoinsInstaller CurrentUserStatusMessageInstaller CurrentUserBoosterInstaller
        CurrentUserMembershipInstaller MembershipExpirationInstaller MembershipCelebrationInstaller CurrentUserActiveItemsInstaller
        ExperienceInstaller
        Orb.Common.Facebook.FacebookInstaller AttInstaller IntroVideoInstaller SettingsInstaller StatisticsInstaller FriendsInstaller
        FriendsChatCommandInstaller FriendsAchievementsInstaller FriendsClanInstaller FriendsMembershipInstaller FriendsOnlineInstaller
        FriendsToastInstaller FriendsStatusMessageInstaller FriendsActiveItemsInstaller FriendsContextMenuInstaller FriendsStatisticsInstaller
        PlayerChatContextMenuInstaller
        AchievementsInstaller AchievementsToastInstaller AchievementsChatCommandInstaller ImageDownloadInstaller PromotionsInstaller
        BingoUnlockRoomsInstaller BingoFiltersInstaller FavoriteRoomsInstaller RoomsInstaller
        StampsChatCommandInstaller StampsRewardInstaller CoinsRewardInstaller CoinsChatCommandInstaller MembershipInstaller
        MembershipRewardInstaller MembershipChatCommandInstaller BookletsInstaller BookletsChatCommandInstaller VouchersInstaller
        VouchersRewardInstaller CollectionsInstaller CollectionsToastInstaller FreeCardInstaller DaubersInstaller DaubersRewardInstaller
        CardSkinInstaller CardSkinRewardInstaller CardCellChatCommandInstaller AvatarFrameInstaller AvatarFrameRewardInstaller AvatarInstaller
        AvatarChangeInstaller PombyInstaller BackgroundsInstaller
        NewsInstaller NewsToastInstaller Orb.Common.Missions.MissionsInstaller BoardGameInstaller BoardGameChatCommandInstaller
        BoardGameDiceInstaller BoardGameToastInstaller IAPInstaller IAPSaleInstaller AvatarSquareInstaller BetInstaller GrayCardInstaller
        AnalyticsAppsFlyerInstaller AnalyticsFirebaseInstaller AnalyticsUserSessionInstaller Orb.Bingo.Analytics.AnalyticsInstaller
        AnalyticsUserSessionFTUEInstaller DealsInstaller InterstitialsInstaller Orb.Bingo.AdQuality.AdQualityInstaller AdvertisementInstaller
        Orb.Bingo.Shop.ShopInstaller FullScreenShopInstaller GachaInstaller
        CompleteProfileInstaller CompleteProfileChatCommandInstaller GlobalEventInstaller GlobalEventToastInstaller ChatCommandGlobalEventInstaller
        WindowShareInstaller ResultScreenInstaller CardLayoutInstaller TutorialClassicGameInstaller TutorialChatCommandInstaller
        TutorialScreenInstaller TutorialOldInstaller TooltipTutorialInstaller TooltipsInstaller CampaignsInstaller CampaignsShopBannerInstaller CampaignsOverlayInstaller
        PushInstaller DeepLinksInstaller
        ClansInstaller ClanActiveItemsInstaller ClansOnlineInstaller ClanMembershipInstaller ClanToastInstaller BannersInstaller LiveStreamInstaller
        LiveStreamToastInstaller HostedLiveStreamInstaller LiveBingoInstaller LiveBingoToastInstaller RegionInstaller SuperBingoInstaller
        SuperBingoToastInstaller
        BingoRoomsGroupInstaller LobbyInstaller CallToActionInstaller GiftInstaller HourlyGiftInstaller WelcomeGiftInstaller GiftToastInstaller
        OutOfCoinsGiftInstaller WheelOfFortuneInstaller JavascriptResponseInstaller GameInstaller CardsPanelInstaller CardInstaller HeaderInstaller BallsInstaller BallsChatInstaller
        BallsTubeInstaller BallsOverviewInstaller Orb.Bingo.Toast.ToastInstaller BingoPartyInstaller HelpInstaller GiveAwayInstaller
        MakeWishInstaller ProfileInstaller
        ChatCommandInstaller ChatWelcomeMessageInstaller ChatIgnoreInstaller ChatKeyboardInstaller ChatInstaller EmojiInstaller ChatMyHistoryInstaller
        LanguageOverlayInstaller PlayerContextMenuInstaller PlayerListTabInstaller IgnoreInstaller AnnouncementToastInstaller SmilesInstaller
        Orb.Bingo.Support.SupportInstaller UpdateInstaller CasinoInstaller BingoContentPaneInstaller NameCheckerInstaller MainMenuInstaller
        RateUsInstaller AutoOpenInstaller AutoBuyInstaller LeaveRoomInstaller ClientInstaller CallAdminInstaller AccountSettingsInstaller
        ControlLineInstaller GsidInstaller VibrationInstaller SessionIdInstaller WelcomeWindowInstaller MissedPrizeInstaller
        """;

    /// <summary>A service is named in full; an installer only where several share a name.</summary>
    public static IReadOnlyList<Type> All { get; } = Find();

    static List<Type> Find()
    {
        var types = GameApp.Assemblies.SelectMany(a => a.GetTypes()).Where(t => !t.IsAbstract).ToArray();
        var installers = types.Where(t => typeof(Installer).IsAssignableFrom(t)).ToLookup(t => t.Name);
        var all = types.ToLookup(t => t.FullName);
        return
        [
            .. Names.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
                .Select(name => Match(name, name.Contains('.') ? all[name] : installers[name]))
        ];
    }

    static Type Match(string name, IEnumerable<Type> found) => found.ToArray() switch
    {
        [var type] => type,
        [] => throw new InvalidOperationException($"There is no installer called {name}."),
        _ => throw new InvalidOperationException($"Several installers are called {name}."),
    };
}
