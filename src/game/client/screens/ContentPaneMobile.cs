using Orb.Bingo.Advertisement;
using Orb.Bingo.Game;
using Orb.Bingo.Lobby;
using Orb.Bingo.TutorialTooltip;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Facebook;

namespace Orb.Bingo.Client.content;

public class ContentPaneMobile : ContentPane
{
    protected override ContentPaneView CreateView(params object?[] parameters) => ContentPaneView.Create<ContentPaneMobileView>();

    public override void Init()
    {
        if (Initialized) return;
        base.Init();
        if (GetView<ContentPaneMobileView>()?.TutorialLayer is not { } layer) return;
        layer.Index = int.MaxValue;
        Service<ITooltipTutorialManager>().OverlayLayer = layer;
    }

    public override void InitScreenGame()
    {
        if (screenGame.Initialized) return;
        screenGame.Init();
        SetScreen(screenGame.View!, MainScreenType.GAME, wide: false);
    }

    public override void PostReloadingActions()
    {
        InitFacebookManager();
        screenLobby.EnableFbGifts(Service<IFacebookManager>().IsLoggedIn && Env.GetBoolean("ENABLE_FACEBOOK_GIFTS"));
        Service<IAdvertisementManager>().Init();
        // After a lost connection it is as ready as it was.
        if (!Env.IsReconnecting()) IsInitAndReadyForAction = true;
    }
}

public class BingoContentPaneInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows)
        {
            Container.Bind<ContentPaneWeb>().As<ContentPane>().As<ContentPaneWeb>();
            Container.Bind<ScreenGameWeb>().As<ScreenGameBase>().As<ScreenGameWeb>();
            Container.Bind<ScreenLobbyWeb>().As<ScreenLobbyBase>().As<ScreenLobbyWeb>();
        }
        else
        {
            Container.Bind<ContentPaneMobile>().As<ContentPane>().As<ContentPaneMobile>();
            Container.Bind<ScreenGameMobile>().As<ScreenGameBase>().As<ScreenGameMobile>();
            Container.Bind<ScreenLobbyMobile>().As<ScreenLobbyBase>().As<ScreenLobbyMobile>();
        }
    }
}
