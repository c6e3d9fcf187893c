using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Ignore;
using Orb.Bingo.Room;
using Orb.Common.Chat;
using Orb.Common.Chat.Keyboard;
using Orb.Common.Chat.Mobile;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.CurrentUser;
using Orb.Common.Game;
using Orb.Common.Room;
using Orb.Common.Smiles;
using Orb.Framework.Core.Timers;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Social;

/// <summary>
/// The chat as Anna has it in the room 5678, with Bert beside her. Nothing leaves it, and lines are put in as if they had arrived.
/// </summary>
sealed class ChatStage : IDisposable
{
    readonly ClientStage stage;
    readonly IRCClient irc;

    public ChatStage()
    {
        stage = new ClientStage(chat: Bind);
        stage.Service<IRoomsManager<IBingoRoom>>().CurrentPort = 5678;
        Chat = stage.Service<ChatManagerMobile>();
        Chat.Init(new Screen());
        var main = new MainChatHeader(Chat, Header());
        var tab = new MainChatTab(Chat, main, Templates.Build("Chat/MainChatTab", Canvas)!.Get<MainChatTabView>()!);
        main.SetTab(tab);
        var others = new SecondaryChatsHeader(Header());
        var second = new SecondaryChatsTab(Chat, stage.Service<Orb.Bingo.Shop.IShopManagerBase>(), others,
            Templates.Build("Chat/SecondaryChatsTab", Canvas)!.Get<SecondaryChatsTabView>()!);
        others.SetTab(second);
        Chat.SetChats(tab, second);
        irc = new IRCClient(Chat.Irc!, stage.Service<ChatConfig>(), stage.Service<Orb.Bingo.CurrentUser.ICurrentUserManager>(),
            stage.Service<ICurrentUserMembershipManager>(), stage.Service<TimerPool>());
        (Main, Others) = (main, others);
        main.Show();
    }

    public ChatManagerMobile Chat { get; }
    public MainChatHeader Main { get; }
    public SecondaryChatsHeader Others { get; }
    public ClientStage Stage => stage;
    public T Service<T>() => stage.Service<T>();

    Node Canvas => stage.World.Root.Children[^1];
    GamePanelHeaderView Header()
    {
        var toggle = new Node("Header", Canvas).Add<Toggle>();
        Orb.Game.Kit.Kit.Caption(toggle.Node, "chat", "", Orb.Game.Kit.Fonts.Body, Orb.Game.Kit.Hue.Cream);
        return toggle.Node.Add<GamePanelHeaderView>().Build(TabType.MainChat, toggle);
    }

    internal static void Bind(Container c)
    {
        foreach (var installer in new Installer[]
            {
                new SmilesInstaller(), new ChatKeyboardInstaller(), new Orb.Common.Chat.MyHistory.ChatMyHistoryInstaller(),
                new Orb.Common.Chat.WelcomeMessage.ChatWelcomeMessageInstaller(),
                new Orb.Common.Chat.Ignore.ChatIgnoreInstaller(), new Orb.Common.Chat.Command.ChatCommandInstaller(), new ChatInstaller()
            }) c.Install(installer);
        c.Bind<ChatUserConfig>();
        c.Bind<SmilesConfig>();
        c.Bind<SmilesUserConfig>();
        c.Bind<Orb.Common.Clan.ClansConfig>();
        c.Bind<Orb.Framework.HttpClient.WebAuthInfo>().With(20);
        c.Bind<IgnoreManager>();
        c.BindInstance(Known.As<Orb.Bingo.CurrentUser.ICurrentUserManager>());
        c.BindInstance(Known.As<Orb.Bingo.PlayerList.IPlayerListManager>());
        c.BindInstance(Known.As<Orb.Bingo.Friends.IFriendsManager>());
        c.BindInstance(Known.As<Orb.Bingo.AssetBundles.IAssetBundlesManager>());
    }

    /// <summary>Smiles 2 and 9 stand still, 13 and 19 move; 19 is for members.</summary>
    public void LoadSmiles()
    {
        Env.Put("RES_SMILES", "§2e,:(§9e,§13g,§19g");
        Env.Put("SMILE_BUNDLES_BASE", "regular_smilies,animated_smilies");
        var smiles = Service<AssetBundleSmiles>();
        smiles.AddSmiles();
        smiles.LoadSmileys().GetAwaiter().GetResult();
        smiles.GetSmile(19)!.VIPsOnly = true;
    }

    /// <summary>What becomes of a text in the input while it is typed.</summary>
    public string Typed(string text)
        => SmilesTextMeshProUtility.ReplaceUnicodeWithTags(Chat.ParseValue(text, Chat.ChatPresenter!.TextInput!));

    /// <summary>A line of the chat server.</summary>
    public void Receive(string line) => irc.ProcessMessage(new IRCMessage(line));

    /// <summary>The text of a channel, line by line.</summary>
    public string[] Lines(Channel? channel = null) => [.. (channel ?? Chat.ActiveChannel!).TextPane.Paragraphs.Select(p => p.ToString())];

    public void Dispose() => stage.Dispose();

    /// <summary>Knows Anna and who is with her.</summary>
    public class Known : Inert
    {
        public static T As<T>() where T : class => Create<T, Known>();

        public int Id { get; set; } = 1;

        protected override object? Invoke(System.Reflection.MethodInfo? method, object?[]? args) => (method!.Name, args) switch
        {
            ("get_Name", _) => "Anna",
            ("get_Id", _) => Id,
            ("IsCurrentPlayer", [string name]) => name == "Anna",
            ("GetByName", ["Bert" or "Anna"]) => new BasicPlayer(2, (string)args![0]!),
            ("GetFriend", ["Cleo" or "Dora"]) => new BasicPlayer(3, (string)args![0]!) { BuddyAttributes = 1 },
            ("IsFriend", ["Cleo"]) or ("get_AssetBundlesPreloaded", _) => true,
            _ => base.Invoke(method, args),
        };
    }

    internal sealed class Screen : ContentPane
    {
        protected override ContentPaneView CreateView(params object?[] parameters) => null!;
        public override bool IsScreenGameVisible => true;
    }
}
