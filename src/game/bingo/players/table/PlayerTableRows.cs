using System.Numerics;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Coins;
using Orb.Common.AvatarSquare;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using orbalt.client.list.view;

namespace Orb.Common.Client.list.view;

/// <summary>A player with his picture, level and coins.</summary>
public abstract class PlayerTableItemView : CachedScrollItemView
{
    protected const float Height = 58;

    protected AvatarImageSquare avatar = null!;
    protected AvatarFrameView avatarFrame = null!;
    protected Button avatarButton = null!;
    protected Still ground = null!;
    protected Label playerName = null!;
    protected Caption levelValue = null!, playerCoins = null!;

    public BasicPlayer? Player { get; private set; }
    protected PlayerTable Table { get; private set; } = null!;

    protected static T Build<T>(Node node, float right) where T : PlayerTableItemView, new()
    {
        node.Add<LayoutItem>().MinHeight = Height;
        var row = node.Add<T>();
        row.ground = Kit.Row(node, 0, dark: true, name: "Ground").Inside();
        row.avatarButton = new Node("Profile", node).At(6, 6, 46, 46).Add<Button>();
        row.avatarButton.Node.Add<HitArea>();
        var look = Kit.Avatar(row.avatarButton.Node, "", shadow: false).Node;
        (row.avatar, row.avatarFrame) = (look.Add<AvatarImageSquare>(), look.Add<AvatarFrameView>());
        var facts = new Node("Facts", node)
        {
            AnchorMin = new(0, 1), AnchorMax = Vector2.One, Pivot = new(.5f, 1), SizeDelta = new(-62 - right, Height),
            AnchoredPosition = new((62 - right) / 2, 0)
        };
        row.playerName = Kit.Text(facts, "", Fonts.Strong, Hue.Cream, Align.Left, "Name").Inside(0, 6, 0, 28);
        row.levelValue = Kit.Caption(facts, "star", "", Fonts.Label, Hue.CreamSoft, Align.Left, 18, 4, "Level").At(0, 30, 64, 22);
        row.playerCoins = Kit.Caption(facts, "coin", "", Fonts.Label, Hue.SunLight, Align.Left, 18, 4, "Coins").Inside(66, 30, 0, 6);
        return row;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        Table = parent.GetPresenter<PlayerTable>();
        avatarButton.Clicked = () =>
        {
            if (Player != null) Table.ShowPlayerProfile(Player);
        };
    }

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        Player = item as BasicPlayer;
        if (Player == null) return;
        var own = Table.IsCurrentPlayer(Player);
        ground.Row(0, dark: true, own);
        (playerName.Ink, levelValue.Ink, playerCoins.Ink) = own ? (Hue.Ink, Hue.Ink, Hue.Ink) : (Hue.Cream, Hue.CreamSoft, Hue.SunLight);
        playerName.Text = Player.Name;
        Player.ApplyAvatar(avatar);
        avatarFrame.SetFrame(Player);
        levelValue.Text = $"{Table.PlayerListExperienceManager.GetLevelExperienceData(Player.Id).Level}";
        playerCoins.Text = CoinsExtensions.MoneyToString(Table.PlayerListCoinsManager.GetPlayerCoins(Player.Id));
    }
}

/// <summary>Signs for what players do.</summary>
static class PlayerStatusSigns
{
    public static readonly Sprite[] All =
    [
        Icon("ignored", "ignore"), Icon("snoop", "eye"), Icon("playing", "card"), Icon("practising", "dice"),
        Dot("normal", 0x2BB257), Dot("away", 0xFFC031), Dot("busy", 0xC42A2A), Dot("invisible", 0x66808D),
    ];

    static Sprite Icon(string name, string icon) => new(name, 24, 24, c => c.Icon(icon, 12, 12, 24));
    static Sprite Dot(string name, uint colour) => new(name, 24, 24, c =>
    {
        c.Disc(12, 12, 8, Hue.Paper0);
        c.Disc(12, 12, 6, Hue.Hex(colour));
    });

    public static void ShowStatus(this MultiImage image, int status, bool ignored) => image.SetSpriteWithPartialName(ignored
        ? "ignored"
        : status switch
        {
            Protocol.STATUS_SNOOPER => "snoop",
            Protocol.STATUS_PLAYING => "playing",
            Protocol.STATUS_PRACTISING => "practising",
            Protocol.STATUS_AWAY => "away",
            Protocol.STATUS_BUSY => "busy",
            Protocol.STATUS_INVISIBLE => "invisible",
            _ => "normal",
        });
}

/// <summary>With a sign for what the player does, and a button to write to him.</summary>
public class PlayerTableItemViewPhone : PlayerTableItemView
{
    internal const string Template = "PlayerList/player_row";

    MultiImage statusOnlineImage = null!;
    Button chatButton = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("player_row");
        var row = Build<PlayerTableItemViewPhone>(node, 88);
        row.statusOnlineImage = new Node("Status", node).Dock(1, .5f, -56, 0, 24, 24).Add<MultiImage>();
        row.statusOnlineImage.sprites = PlayerStatusSigns.All;
        row.chatButton = Kit.IconButton(node, "chat", name: "Chat");
        row.chatButton.Node.Dock(1, .5f, -8, 0, 42, 42);
        return node;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        chatButton.Clicked = () =>
        {
            if (Player != null) Table.StartChat(Player);
        };
    }

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        if (Player == null) return;
        chatButton.Node.Active = !Table.IsCurrentPlayer(Player);
        statusOnlineImage.ShowStatus(Table.PlayerListStatusManager.GetUserStatus(Player.Id), Table.IsIgnoring(Player));
    }
}

/// <summary>With a menu that opens below the player; one at a time.</summary>
public class PlayerTableItemViewTablet : PlayerTableItemView
{
    internal const string Template = "panel/list_player";
    const float menuOffHeight = Height, menuOnHeight = Height + 50;

    Node menu = null!;
    Button menuButton = null!, profile = null!, addBuddy = null!, removeBuddy = null!, ignore = null!, unIgnore = null!, chat = null!;
    CachedScrollListView parent = null!;

    public bool IsMenuShowed => menu.Active;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("list_player");
        var row = Build<PlayerTableItemViewTablet>(node, 54);
        row.menuButton = Kit.IconButton(node, "menu", name: "Menu");
        row.menuButton.Node.Dock(1, 1, -8, -8, 42, 42);
        row.menu = new Node("Actions", node)
        {
            AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), SizeDelta = new(-16, 42), AnchoredPosition = new(0, 8),
            Active = false
        };
        row.profile = Action(0, "profile", ButtonHue.Blue, "Profile");
        row.addBuddy = Action(1, "plus", ButtonHue.Green, "Add friend");
        row.removeBuddy = Action(1, "minus", ButtonHue.Red, "Remove friend");
        row.ignore = Action(2, "ignore", ButtonHue.Gray, "Ignore");
        row.unIgnore = Action(2, "eye", ButtonHue.Gray, "Stop ignoring");
        row.chat = Action(3, "chat", ButtonHue.Blue, "Message");
        return node;

        Button Action(int place, string icon, ButtonHue hue, string name)
        {
            var button = Kit.Button(row.menu, "", hue, icon: icon, size: 26, name: name);
            (button.Node.AnchorMin, button.Node.AnchorMax, button.Node.SizeDelta) =
                (new(place / 4f, 0), new((place + 1) / 4f, 1), new(-6, 0));
            return button;
        }
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        this.parent = parent;
        menuButton.Clicked = ToggleMenu;
        On(profile, Table.ShowPlayerProfile);
        On(addBuddy, Table.ToggleBuddy);
        On(removeBuddy, Table.ToggleBuddy);
        On(ignore, Table.ToggleIgnore);
        On(unIgnore, Table.ToggleIgnore);
        On(chat, Table.StartChat);

        void On(Button button, Action<BasicPlayer> act) => button.Clicked = () =>
        {
            if (Player == null) return;
            act(Player);
            UpdateInfo(Player);
        };
    }

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        if (Player == null) return;
        bool other = !Table.IsCurrentPlayer(Player), friend = Table.IsFriend(Player), ignored = Table.IsIgnoring(Player);
        playerCoins.Node.Active = !Player.IsBuddy;
        chat.Node.Active = other;
        (addBuddy.Node.Active, removeBuddy.Node.Active) = (other && !friend, other && friend);
        (ignore.Node.Active, unIgnore.Node.Active) = (other && !ignored, other && ignored);
    }

    void ToggleMenu()
    {
        foreach (var row in parent.VisibleViews.Values.OfType<PlayerTableItemViewTablet>())
            if (row != this)
                row.ShowMenu(false);
        ShowMenu(!menu.Active);
        parent.UpdateVisible();
    }

    void ShowMenu(bool on)
    {
        if (menu.Active == on) return;
        menu.Active = on;
        Get<LayoutItem>()!.MinHeight = on ? menuOnHeight : menuOffHeight;
        if (Player != null) parent.UpdateItemPrototype(Player, this);
    }

    public override void Reset()
    {
        base.Reset();
        ShowMenu(false);
    }
}
