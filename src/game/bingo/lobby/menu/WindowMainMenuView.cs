using Orb.Bingo.Collections;
using Orb.Bingo.Friends;
using Orb.Framework.Configs.Configs;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.MainMenu;

public class WindowMainMenuParameters : IWindowParameters
{
    public bool IsQuickMenu { get; set; }
}

public class WindowMainMenuModel : ParameterizedWindowModel<WindowMainMenuParameters>;

public class WindowMainMenuConfig : Config
{
    [Config(Name = "ENABLE_HELP_DIALOG")]
    public bool EnableHelpDialog { get; set; } = true;
}

/// <summary>Where the player can go from anywhere.</summary>
public class WindowMainMenuView : WindowView<WindowMainMenuModel>
{
    const int Columns = 3;
    const float Gap = 14, LeaveHeight = 54;

    Node grid = null!;
    Button leaveRoomButton = null!;

    MenuTile helpButton = null!, inventoryButton = null!, collectionButton = null!, friendButton = null!, clanButton = null!,
        settingsButton = null!;

    public event Action? HelpAction, InventoryAction, FriendAction, ClanAction, SettingsAction, LeaveRoomAction, QuitAction;
    public CollectionsButtonView CollectionsButtonView { get; private set; } = null!;

    [ViewTemplate("MainMenu")]
    static Node Build()
    {
        var view = Build<WindowMainMenuView>("", 470, 380);
        view.grid = Kit.Group(view.Look.Content, "Ways");
        view.friendButton = MenuTile.Create(view.grid, "friends", "LB_BUDDIES", ButtonHue.Blue);
        view.inventoryButton = MenuTile.Create(view.grid, "dauber", "LB_INVENTORY_TITLE", ButtonHue.Orange);
        view.collectionButton = MenuTile.Create(view.grid, "collection", "LB_COLLECTIONS", ButtonHue.Red);
        view.clanButton = MenuTile.Create(view.grid, "clan", "LB_CLANS", ButtonHue.Green);
        view.helpButton = MenuTile.Create(view.grid, "help", "LB_MENU_HELP", ButtonHue.DarkBlue);
        view.settingsButton = MenuTile.Create(view.grid, "settings", "LB_GAME_SETTINGS", ButtonHue.DarkBlue);

        view.friendButton.Clicked += () => view.FriendAction?.Invoke();
        view.inventoryButton.Clicked += () => view.InventoryAction?.Invoke();
        view.clanButton.Clicked += () => view.ClanAction?.Invoke();
        view.helpButton.Clicked += () => view.HelpAction?.Invoke();
        view.settingsButton.Clicked += () => view.SettingsAction?.Invoke();

        var collections = view.collectionButton.Node;
        view.CollectionsButtonView = collections.Add<CollectionsButtonView>();
        view.CollectionsButtonView.showButton = collections.Get<Button>()!;
        view.CollectionsButtonView.unclaimedNotification = Kit.Badge(collections, "!", -10, -6).Node;

        view.leaveRoomButton = Kit.Button(view.Look.Content, "", ButtonHue.Red, view.Leave, "leave");
        return view.Node;
    }

    /// <summary>The room, or from the lobby the game: a full screen has no other way out.</summary>
    void Leave()
    {
        if (Model.Parameters.IsQuickMenu) LeaveRoomAction?.Invoke();
        else QuitAction?.Invoke();
    }

    protected override void OnApplyModel(WindowMainMenuModel model)
    {
        var quick = model.Parameters.IsQuickMenu;
        Look.Title = Text(quick ? "LB_QUICK_MENU" : "LB_MENU");
        leaveRoomButton.Caption().Text = Text(quick ? "LB_LEAVE_ROOM" : "LB_CLOSE_APP");
    }

    public void ShowHelp(bool shown) => helpButton.Node.Active = shown;
    public void ShowCollections(bool shown) => collectionButton.Node.Active = shown;

    public void UpdateInventoryLockState(bool locked) => inventoryButton.Locked = locked;
    public void UpdateClansLockState(bool locked) => clanButton.Locked = locked;
    public BadgeLook FriendsBadge => friendButton.Badge;
    public void UpdateContactBadge(int unread) => helpButton.Badge.Count = unread;

    protected override void OnStartEvent() => Arrange();

    /// <summary>The window is as large as what it offers.</summary>
    void Arrange()
    {
        Node[] tiles = [.. grid.Children.Where(c => c.Active)];
        var columns = Math.Clamp(tiles.Length, 2, Columns);
        var width = columns * (MenuTile.Width + Gap) - Gap;
        var rows = (tiles.Length + columns - 1) / columns;
        for (var i = 0; i < tiles.Length; i++)
        {
            var inRow = Math.Min(columns, tiles.Length - i / columns * columns);
            var left = (width - inRow * (MenuTile.Width + Gap) + Gap) / 2;
            tiles[i].At(left + i % columns * (MenuTile.Width + Gap), i / columns * (MenuTile.Height + Gap), MenuTile.Width,
                MenuTile.Height);
        }
        var height = rows * (MenuTile.Height + Gap) - Gap;
        leaveRoomButton.At(0, height + Gap + 4, width, LeaveHeight);
        Look.Node.SizeDelta = new(width + 48, height + Gap + 4 + LeaveHeight + 92);
    }

    [ViewSample("MainMenu")]
    static void Sample(Node node)
    {
        Show(node, new WindowMainMenuParameters { IsQuickMenu = true });
        var view = node.Get<WindowMainMenuView>()!;
        view.FriendsBadge.ShowFriends(online: 5, requests: 0);
        view.UpdateClansLockState(true);
        view.CollectionsButtonView.SetActiveUnclaimedNotification(false);
    }
}
