using System.Numerics;
using Orb.Bingo.CallAdmin;
using Orb.Bingo.ContextMenu;
using Orb.Bingo.Friends;
using Orb.Bingo.Ignore;
using Orb.Bingo.PlayerList.ContextMenu.Mobile;
using Orb.Bingo.Resource;
using Orb.Bingo.Statistics;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.PlayerList.ContextMenu.Web;

public class PlayerChatContextMenuParameters : ContextMenuParametersBase
{
    /// <summary>None for whoever is neither in the room nor a friend.</summary>
    public BasicPlayer? Player { get; init; }
}

public class PlayerChatContextMenuModel : ContextMenuModelBase<PlayerChatContextMenuParameters>;

/// <summary>What one can do with somebody whose name was pressed in the chat.</summary>
public class PlayerChatContextMenuController : ContextMenuControllerBase<PlayerChatContextMenuView, PlayerChatContextMenuModel,
    PlayerChatContextMenuParameters>
{
    [Inject] readonly IChatManager _chatManager = null!;
    [Inject] readonly ChatConfig _chatConfig = null!;
    [Inject] readonly IFriendsManager _friendsManager = null!;
    [Inject] readonly IIgnoreManager _ignoreManager = null!;
    [Inject] readonly ICallAdminManager _callAdminManager = null!;
    [Inject] readonly IStatisticsManagerWeb _statisticsManager = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    BasicPlayer? Player => Model.Parameters.Player;

    /// <summary>The name that was pressed last.</summary>
    static string Target => Env.GetString("SESSION_USER_POPUP_TARGET");

    public override void ShowView()
    {
        View!.Arrange(isKnown: Player != null, withBan: _chatConfig.PermissionBan || _chatConfig.PermissionSilence);
        base.ShowView();
    }

    protected override void SignOnActions()
    {
        base.SignOnActions();
        View!.Chosen += OnChosen;
    }

    protected override void UnsignActions()
    {
        base.UnsignActions();
        View!.Chosen -= OnChosen;
    }

    void OnChosen(PlayerChatContextMenuView.Entry entry)
    {
        HideView();
        if (entry == PlayerChatContextMenuView.Entry.Message) _chatManager.OpenPrivateChannel(Player?.Name ?? Target);
        else if (entry == PlayerChatContextMenuView.Entry.Block) ToggleIgnored();
        else if (Player is { } player) Do(entry, player);
    }

    void ToggleIgnored()
    {
        if (Player is not { } player) _ignoreManager.StartIgnoring(0, Target, IgnoreType.All);
        else if (_ignoreManager.IsIgnored(player.Id, "", IgnoreType.All)) _ignoreManager.StopIgnoring(player.Id, player.Name, IgnoreType.All);
        else _ignoreManager.StartIgnoring(player.Id, player.Name, IgnoreType.All);
    }

    void Do(PlayerChatContextMenuView.Entry entry, BasicPlayer player)
    {
        switch (entry)
        {
            case PlayerChatContextMenuView.Entry.Statistics: _statisticsManager.ShowStatistics(player.Id); break;
            case PlayerChatContextMenuView.Entry.Friend when _friendsManager.IsFriend(player.Id): _friendsManager.RemoveFriend(player.Id); break;
            case PlayerChatContextMenuView.Entry.Friend: _friendsManager.AddFriend(player.Id); break;
            case PlayerChatContextMenuView.Entry.Report when _callAdminManager.Report(player.Name):
                PlayerContextMenuController.ConfirmReport(_windowManager, _localizationManager);
                break;
            case PlayerChatContextMenuView.Entry.Ban: _chatManager.CommandBan(player.Name); break;
        }
    }
}

public class PlayerChatContextMenuView : ContextMenuViewBase<PlayerChatContextMenuModel, PlayerChatContextMenuParameters>
{
    public enum Entry { Statistics, Message, Friend, Block, Report, Ban }

    public const string Template = "chat/PlayerChatContextMenu";
    const float Width = 286, RowHeight = 48, Edge = 8;

    readonly Dictionary<Entry, Button> rows = [];

    public event Action<Entry>? Chosen;

    public Button this[Entry entry] => rows[entry];

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<PlayerChatContextMenuView>(Width, RowHeight * 6 + Edge * 2);
        foreach (var (entry, icon, text) in new[]
            {
                (Entry.Statistics, "trophy", "LB_POPUP_STATS"), (Entry.Message, "chat", "LB_POPUP_TELL"),
                (Entry.Friend, "friends", "LB_POPUP_TOGGLE_ON_BUDDIES_LIST"), (Entry.Block, "ignore", "LB_POPUP_TOGGLE_IGNORE"),
                (Entry.Report, "report", "LB_POPUP_REPORT_ABUSE"), (Entry.Ban, "lock", "LB_BAN_PLAYER_BUTTON_TEXT"),
            })
            view.rows[entry] = view.Row(icon, text, () => view.Chosen?.Invoke(entry));
        return view.Node;
    }

    /// <summary>With somebody who has left the room, one can still talk, and need not listen to him.</summary>
    public void Arrange(bool isKnown, bool withBan)
    {
        var y = Edge;
        foreach (var (entry, row) in rows)
        {
            row.Node.Active = entry is Entry.Message or Entry.Block || isKnown && (entry != Entry.Ban || withBan);
            if (!row.Node.Active) continue;
            row.Node.Find("Line")!.Active = y > Edge;
            row.Node.At(0, y, Width, RowHeight);
            y += RowHeight;
        }
        Node.Size = new Vector2(Width, y + Edge);
    }

    public override bool HasMenuObject(Node? selected) => rows.Values.Any(r => r.Node == selected);
    protected override void SetPosition() => StandBesideTarget();

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<PlayerChatContextMenuView>()!;
        view.Arrange(isKnown: true, withBan: true);
        view.Animator!.Set("Open", true);
    }
}

public class PlayerChatContextMenuFactory(
    Container container,
    IBingoResourceManager bingoResourceManager,
    IContextMenuManager _contextMenuManager)
    : ContextMenuFactoryBase(container, bingoResourceManager), IInitializable
{
    protected override string PrefabPath => PlayerChatContextMenuView.Template;
    public void Initialize() => _contextMenuManager.Register<PlayerChatContextMenuController>(Create<PlayerChatContextMenuView>);
}

public class PlayerChatContextMenuInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows) Container.Bind<PlayerChatContextMenuFactory>();
    }
}
