using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Chat;

/// <summary>The staff's chat, over the cards: its channels on the left, the chosen one beside them.</summary>
public class AdminChatView : ChatViewBase
{
    const string Template = "admin/frame_admin_chat";
    const float Width = 640, Height = 500, ListWidth = 232, Head = 50, Side = 8;

    /// <summary>Of the lines, without their margins.</summary>
    public const int LineWidth = (int)(Width - ListWidth - 2 * Side) - 16;

    readonly Dictionary<Channel, AdminChannelView> channels = [];
    Node list = null!;
    PictureLook roomType = null!;
    Still roomLang = null!;
    Label title = null!;
    Button join = null!, history = null!, addNewChannel = null!, close = null!;

    public ChatSelectorDialogView ChatSelector { get; private set; } = null!;
    public Node SmilesContainer { get; private set; } = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = Kit.Sea(null!, "StaffChat", 18, .98f);
        node.Dock(1, 0, -12, 10, Width, Height);
        var view = node.Add<AdminChatView>();
        node.Get<Still>()!.HitTarget = true;
        Kit.Text(node, "", Fonts.Subtitle.At(20), Hue.Cream, Align.Left, "Title").At(16, 8, ListWidth - 24, 34).Localize("LB_STAFF_CHAT");
        view.list = Kit.Scroll(node, 4, dark: true, "Channels").At(Side, Head, ListWidth - Side, Height - Head - 62).Content!;
        view.addNewChannel = Button("plus", "LB_CHAT_JOIN_CHAT", "AddChat").At(Side, Height - 54, ListWidth - 2 * Side, 42);

        view.roomType = Kit.Icon(node, "lifebuoy", name: "Kind");
        view.roomType.Centred(ListWidth + 26, 25, 28);
        view.roomLang = Language(node).At(ListWidth + 46, 17, 24, 16);
        view.title = Kit.Text(node, "", Fonts.Strong, Hue.Cream, Align.Left, "Channel").At(ListWidth + 77, 8, 100, 34);
        view.join = Button("", "LB_CHAT_JOIN_ROOM", "GoThere").At(Width - 226, 8, 98, 36);
        view.history = Button("", "LB_CHAT_SHOW_HISTORY", "Log").At(Width - 124, 8, 86, 36);
        view.close = Kit.IconButton(node, "close", ButtonHue.Red, round: true, fill: .56f, name: "CloseStaffChat");
        view.close.Node.Dock(1, 1, 8, 8, 38, 38);

        view.Build(top: 0);
        view.InputContainer.Parent!.Stretch(ListWidth, 0, 0, Head);
        view.Lines.Stretch(Side, 0, Side, 2);
        view.Scroll.Inside(2, 0, 14);
        view.Scroll.VerticalBar = Kit.Scrollbar(view.Lines, dark: true);
        view.SmilesContainer = Kit.Group(view.Window, "Smiles").Inside(Side, 0, Side);
        view.ChatSelector = ChatSelectorDialogView.On(view.Window);
        view.ChatSelector.Node.Dock(.5f, 1, 0, -4, Width - ListWidth - 2 * Side - 12, 200);
        view.ChatSelector.Node.Active = false;
        return node;

        Button Button(string icon, string text, string name)
        {
            var button = Kit.Button(node, "", ButtonHue.DarkBlue, icon: icon, size: 15, name: name);
            button.Caption().Localize(text);
            return button;
        }
    }

    public static AdminChatView Create(AdminChatManager chatManager)
    {
        var view = Env.GetPrefab<AdminChatView>(Template)!;
        view.Init(chatManager);
        view.close.Clicked = () => chatManager.AdminChatVisibility = false;
        view.addNewChannel.Clicked = () => view.ChatSelector.Node.Active = !view.ChatSelector.Node.Active;
        view.join.Clicked = chatManager.ChangeRoom;
        view.history.Clicked = chatManager.ShowHistory;
        view.ChatSelector.Complete += chatManager.OnAddChannel;
        return view;
    }

    internal static Still Language(Node parent, string code = "")
    {
        var flag = Kit.Piece(parent, "Flag", static (_, _) => { });
        ShowLanguage(flag, code);
        return flag;
    }

    static void ShowLanguage(Still flag, string code)
    {
        code = code.ToUpperInvariant();
        flag.Show((c, r) => Flag.Draw(c, r, code), 6, ("flag", code));
    }

    // ---- channels

    static string NameOf(Channel channel) => channel is ChannelRoom room
        ? room.Title
        : Text(channel.Type.type switch
        {
            ChatType.Types.VIP => "LB_VIP_CHAT",
            ChatType.Types.LANG => "LB_LANG_CHAT",
            _ => "LB_ADMIN",
        });

    static string IconOf(Channel channel) => channel.Type.type switch
    {
        ChatType.Types.VIP => "vip",
        ChatType.Types.LANG => "globe",
        _ => channel.Icon!,
    };

    public void AddChannel(Channel channel)
    {
        var manager = (AdminChatManager)ChatManager;
        channels[channel] = AdminChannelView.Create(list, NameOf(channel), IconOf(channel), channel.Language ?? "",
            () =>
            {
                manager.SetActive(channel);
                TextInput.Focus();
            }, channel is ChannelAdmin ? null : () => manager.CloseChannel(channel));
    }

    public void RemoveChannel(Channel channel)
    {
        if (channels.Remove(channel, out var tab)) tab.Node.Destroy();
    }

    public void HighlightChannel(Channel channel, int unread)
    {
        if (channels.TryGetValue(channel, out var tab)) tab.Unread = unread;
    }

    public void Choose(Channel chosen)
    {
        foreach (var (channel, tab) in channels) tab.Chosen = channel == chosen;
        (roomType.Source, title.Text) = ("icons/" + IconOf(chosen), NameOf(chosen));
        ShowLanguage(roomLang, chosen.Language ?? "");
        join.Node.Active = chosen is ChannelRoom;
        history.Node.Active = chosen is not ChannelAdmin;
    }

    protected override float SampleWidth => LineWidth;

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        var view = node.Get<AdminChatView>()!;
        foreach (var (name, icon, language, unread) in new[]
            {
                ("LB_ADMIN", "lifebuoy", "en", 0), ("LB_ADMIN", "lifebuoy", "de", 2), ("LB_VIP_CHAT", "vip", "en", 0),
                ("LB_LANG_CHAT", "globe", "fr", 1000)
            })
        {
            var tab = AdminChannelView.Create(view.list, Text(name), icon, language, () => { }, icon == "lifebuoy" ? null : () => { });
            (tab.Unread, tab.Chosen) = (unread, icon == "vip");
        }
        (view.roomType.Source, view.title.Text) = ("icons/vip", Text("LB_VIP_CHAT"));
        ShowLanguage(view.roomLang, "en");
        view.Sample(Text("LB_CHAT_WELCOME"));
    }
}

/// <summary>One channel of the staff's chat, with the lines that nobody has read yet.</summary>
public class AdminChannelView : RectTransformPanel
{
    const float ListWidth = 208, RowHeight = 40, TextLeft = 65;

    Still ground = null!;
    Label text = null!;
    BadgeLook unreadBadge = null!;
    Button button = null!;
    float textRight;
    bool chosen;

    public static AdminChannelView Create(Node parent, string name, string icon, string language, Action choose, Action? close)
    {
        var node = new Node($"{name} {language}", parent) { Size = new(ListWidth, RowHeight) };
        var view = node.Add<AdminChannelView>();
        view.ground = node.Add<Still>();
        view.ground.HitTarget = true;
        view.button = node.Add<Button>();
        view.button.Clicked = choose;
        view.button.LooksChanged += _ => view.Light();
        Kit.Icon(node, icon).Centred(18, RowHeight / 2, 22);
        AdminChatView.Language(node, language).At(34, 12, 24, 16);
        view.textRight = close == null ? 8 : 32;
        view.text = Kit.Paragraph(node, name, Fonts.Label, Hue.Cream);
        view.text.Upright = Upright.Middle;
        if (close != null)
            Kit.IconButton(node, "close", ButtonHue.Gray, close, round: true, fill: .56f, name: "CloseChat").Node
                .Dock(1, .5f, -5, 0, 24, 24);
        view.unreadBadge = Kit.Badge(node, "", -view.textRight, 0);
        var badge = view.unreadBadge.Node;
        badge.AnchorMin = badge.AnchorMax = badge.Pivot = new(1, .5f);
        view.Unread = 0;
        view.Light();
        return view;
    }

    public bool Chosen
    {
        set
        {
            chosen = value;
            if (value) Unread = 0;
            Light();
        }
    }

    public int Unread
    {
        set
        {
            unreadBadge.Text = value == 0 ? "" : value >= 1000 ? "999+" : $"{value}";
            text.Inside(TextLeft, 0, textRight + (value == 0 ? 0 : unreadBadge.Node.Width + 4));
        }
    }

    void Light()
    {
        var lit = chosen || button.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
        ground.Show((c, r) => Orb.Game.Kit.Recipes.Chat.Channel(c, r, chosen), 0, ("staff channel", chosen));
        text.Ink = chosen ? ButtonHue.Orange.Text : lit ? Hue.SunLight : Hue.Cream;
    }
}
