using Orb.Bingo.Shop;
using Orb.Common.Chat.Parser;
using Orb.Common.Client;
using Orb.Common.Game;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Chat;

public class ChatInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatColorManager>();
        Container.Bind<ChatParserManager>();
        Container.Bind<IRCProxy>();
        Container.Bind<ChatMessageValidationManager>().Lazy();
        Container.Bind<ScrollDownManager>().Lazy();
        Container.Bind<CopiedTextManager>().Lazy();
        Container.Bind<History.HistoryManager>();
        if (Env.IsWebOrWindows)
        {
            Container.Bind<Web.ChatManagerWeb>();
            Container.BindWindow<WindowChatBanController>(WindowChatBanView.Template);
            return;
        }
        Container.Bind<Mobile.ChatManagerMobile>();
        Container.Bind<ChatTabs>();
        Container.Bind<ChatTabs.Others>();
    }
}

/// <summary>Puts the chat's two tabs into the side panel of the game.</summary>
public class ChatTabs(Mobile.ChatManagerMobile chatManager) : ISidePanelFeature
{
    MainChatTab? main;

    public TabType Tab => TabType.MainChat;

    public IGamePanelTab? CreateTab(GamePanelHeaderView header, Node container)
    {
        var presenter = new MainChatHeader(chatManager, header);
        main = new MainChatTab(chatManager, presenter, Templates.Build("Chat/MainChatTab", container)!.Get<MainChatTabView>()!);
        presenter.SetTab(main);
        return main;
    }

    public class Others(Mobile.ChatManagerMobile chatManager, ChatTabs tabs, IShopManagerBase shopManager) : ISidePanelFeature
    {
        public TabType Tab => TabType.SecondaryChat;

        public IGamePanelTab? CreateTab(GamePanelHeaderView header, Node container)
        {
            var presenter = new SecondaryChatsHeader(header);
            var others = new SecondaryChatsTab(chatManager, shopManager, presenter,
                Templates.Build("Chat/SecondaryChatsTab", container)!.Get<SecondaryChatsTabView>()!);
            presenter.SetTab(others);
            chatManager.SetChats(tabs.main!, others);
            return others;
        }
    }
}
