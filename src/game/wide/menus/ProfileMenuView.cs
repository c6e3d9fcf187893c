using Orb.Bingo.AvatarFrame;
using Orb.Common.AvatarSquare;
using Orb.Common.Client.content.header.profilemenu.wallet;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Client.content.header.profilemenu;

public class ProfileMenuView : RectTransformPanel
{
    const string Template = "social/gameheader/menu_profile", HelpTemplate = "social/gameheader/menu_profile_help";
    const float Width = 372, Inner = Width - 20, StageHeight = 172, EntryHeight = 54, HelpHeight = 52;

    /// <summary>Resting on an entry so long opens what lies behind it.</summary>
    const double Patience = 1;

    public AvatarImageSquare avatar = null!;
    public AvatarFrameView avatarFrame = null!;
    public Button avatarButton = null!, wallet = null!, statistics = null!, prizes = null!, badges = null!, settings = null!,
        changeroom = null!, helpMenu = null!, logout = null!, report = null!, adminWanted = null!, sendConsole = null!, faq = null!;
    public MultiImage gender = null!;
    public InputField statusMsg = null!;
    public Node helpSubMenu = null!;
    public Label playerName = null!;
    public StatusMenuView statusMenu = null!;
    public WalletPanelView walletPanel = null!;
    Node entries = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("menu_profile").Place(12, 88, Width, 732);
        var view = node.Add<ProfileMenuView>();
        Kit.Drop(node, 56);
        view.BuildPlayer(Kit.Stage(node, "Player", 12).At(10, 10, Inner, StageHeight));
        view.walletPanel = WalletPanelView.Build(node).At(10, StageHeight + 22, Inner, WalletPanelView.Height);
        view.entries = new Node("Entries", node);
        view.wallet = view.Entry("coins", "LB_WALLET");
        view.statistics = view.Entry("trophy", "LB_STATISTICS");
        view.prizes = view.Entry("star", "LB_PRIZES");
        view.badges = view.Entry("star", "");
        view.settings = view.Entry("settings", "LB_SETTINGS");
        view.changeroom = view.Entry("leave", "LB_CHANGE_ROOM");
        view.helpMenu = view.Entry("help", "LB_HELP", arrow: true);
        view.logout = view.Entry("close", "LB_LOGOUT");
        // Above the wallet, over which its list opens.
        view.statusMenu = StatusMenuView.Build(node).At(158, 68, 192, 42);
        return node;
    }

    void BuildPlayer(Node stage)
    {
        avatarButton = new Node("Picture", stage).Add<Button>().Centred(78, StageHeight / 2 + 2, 96);
        avatarButton.Node.Add<HitArea>();
        var portrait = Kit.Portrait(avatarButton.Node, "").Node;
        (avatar, avatarFrame) = (portrait.Add<AvatarImageSquare>(), portrait.Add<AvatarFrameView>());
        playerName = Kit.Text(stage, "", Fonts.Title.At(26), new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 3), Align.Left, "Name")
            .At(148, 16, Inner - 196, 32);
        playerName.LeastScale = .6f;
        gender = new Node("Gender", stage).Place(Inner - 43, 17, 30, 30).Add<MultiImage>();
        gender.sprites = [Pictures.Get("icons/male"), Pictures.Get("icons/female")];
        gender.Node.Active = false;
        statusMsg = Kit.Field(stage, name: "StatusMessage").At(148, 110, 192, 42);
        statusMsg.Placeholder.Localize("LB_INSERT_PERSONAL_MSG");
        statusMsg.Node.Add<StatusMessage>();
    }

    Button Entry(string icon, string text, bool arrow = false)
    {
        var button = MenuRow.Create(entries, text, 58);
        if (icon == "close")
            Kit.Piece(button.Node, "Disc", static (c, r) => c.Disc(r.MidX, r.MidY, 16, Hue.Danger), 0, "entry disc").Centred(28, 27, 32);
        Kit.Icon(button.Node, icon).Centred(28, 27, icon == "close" ? 22 : 35);
        if (arrow)
            Kit.Piece(button.Node, "arrow", static (c, r) =>
            {
                using var tip = Brush.Path("M6 5l7 7 -7 7");
                c.Outline(tip, 4, Hue.Sea700);
            }, 2, "entry arrow").Node.Dock(1, .5f, -10, 0, 20, 24);
        return button;
    }

    public static ProfileMenuView Create(ProfileMenu presenter)
    {
        var view = Env.GetPrefab<ProfileMenuView>(Template)!;
        view.Init(presenter);
        return view;
    }

    void Init(ProfileMenu presenter)
    {
        avatarButton.Clicked += presenter.changeAvatar;
        createMenuItem(wallet, presenter.wallet);
        createMenuItem(statistics, presenter.statistics);
        createMenuItem(prizes, presenter.prizes);
        createMenuItem(settings, presenter.settings);
        createMenuItem(changeroom, presenter.changeRoom);
        createMenuItem(helpMenu, presenter.helpMenu, hasSubmenu: true);
        createMenuItem(logout, presenter.logout);
        prizes.Node.Active = badges.Node.Active = false;
        avatarFrame.Clear();

        helpSubMenu = Env.GetPrefab<RectTransformPanel>(HelpTemplate, Node)!.Node;
        helpSubMenu.Active = false;
        faq = Help("btn_faq", presenter.openFAQ);
        adminWanted = Help("btn_askforhelp", presenter.adminWanted);
        report = Help("btn_contact", presenter.reportUser);
        sendConsole = Help("btn_submitbug", presenter.ShowBugReportDialog);
    }

    Button Help(string name, Action<bool> action)
    {
        var button = helpSubMenu.Find(name)!.Get<Button>()!;
        createMenuItem(button, action);
        return button;
    }

    /// <param name="action">With true for a click, and with false when the pointer has rested on an entry that leads to others.</param>
    static void createMenuItem(Button button, Action<bool> action, bool hasSubmenu = false)
    {
        button.Clicked += () => action(true);
        if (!hasSubmenu) return;
        Tween? wait = null;
        var pointer = button.Node.Add<PointerEnterExitDispatcher>();
        pointer.OnEnter += _ =>
        {
            wait?.Kill();
            wait = Tween.Call(Patience, () =>
            {
                if (button.Interactable) action(false);
            });
        };
        pointer.OnExit += _ => wait?.Kill();
        button.Node.Add<PointerUpDownDispatcher>().OnDown += _ => wait?.Kill();
    }

    // ---- what is shown

    /// <summary>Either the wallet itself or the way to it.</summary>
    public void SetWallet(bool here) => (walletPanel.Node.Active, wallet.Node.Active) = (here, !here);
    public void SetLogout(bool shown) => logout.Node.Active = shown;

    /// <summary>The menu is as tall as what is in it.</summary>
    public void Arrange()
    {
        var top = StageHeight + 20 + (walletPanel.Node.Active ? WalletPanelView.Height + 12 : 0);
        var y = 0f;
        foreach (var entry in entries.Children.Where(e => e.Active))
        {
            entry.At(0, y, Width - 24, EntryHeight);
            entry.Find("Line")!.Active = y > 0;
            if (entry == helpMenu.Node) helpSubMenu?.At(Width + 16, top + y + EntryHeight / 2 - HelpHeight * 2 - 8, 190, HelpHeight * 4 + 16);
            y += EntryHeight;
        }
        entries.At(12, top, Width - 24, y);
        Node.At(12, 88, Width, top + y + 12);
    }

    [ViewTemplate(HelpTemplate + "_windows")]
    static Node BuildHelp()
    {
        var node = new Node("menu_profile_help").Place(0, 0, 190, HelpHeight * 4 + 16);
        node.Add<RectTransformPanel>();
        Kit.SideDrop(node);
        (string Name, string Text)[] ways =
        [
            ("btn_faq", "LB_HELP_QUESTIONS"), ("btn_askforhelp", "LB_POPUP_ADMIN_WANTED"), ("btn_contact", "LB_REPORT_USER"),
            ("btn_submitbug", "LB_POPUP_SEND_JAVA_CONSOLE")
        ];
        for (var i = 0; i < ways.Length; i++)
        {
            var row = MenuRow.Create(node, ways[i].Text, 8, Fonts.Strong);
            row.Node.Name = ways[i].Name;
            row.At(10, 8 + i * HelpHeight, 170, HelpHeight);
            row.Node.Find("Line")!.Active = i > 0;
        }
        return node;
    }

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        var view = node.Get<ProfileMenuView>()!;
        view.playerName.Text = view.avatar.PlayerName = "Marlene";
        view.gender.Node.Active = true;
        view.gender.SetSpriteIndex(1);
        view.statusMsg.SetWithoutEvent("One ball away");
        view.statusMenu.Show("online", "Online");
        view.prizes.Node.Active = view.badges.Node.Active = false;
        view.SetWallet(true);
        view.walletPanel.FillSample();
        view.helpSubMenu = BuildHelp();
        view.helpSubMenu.SetParent(node);
        view.Arrange();
    }
}

/// <summary>A line of a menu, golden under the pointer, parted from the one above.</summary>
static class MenuRow
{
    public static Button Create(Node parent, string text, float left, TextStyle? style = null)
    {
        var button = Create(parent, text);
        Kit.Text(button.Node, "", style ?? Fonts.Strong.At(18), Hue.Ink, Align.Left, "label").Inside(left, 0, 8).Localize(text);
        return button;
    }

    public static Button Create(Node parent, string name)
    {
        var button = new Node(name, parent).Add<Button>();
        var ground = button.Node.Add<Still>();
        ground.HitTarget = true;
        var line = Kit.Piece(button.Node, "Line", static (c, r) => c.Round(r, 0, Hue.Paper300), 0, "menu line").Node;
        (line.AnchorMin, line.AnchorMax, line.SizeDelta) = (new(0, 1), new(1, 1), new(-12, 1.5f));
        button.LooksChanged += Light;
        Light(button);
        return button;

        void Light(Selectable control)
        {
            var lit = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            ground.Show((c, r) => Desktop.MenuRow(c, r, lit), 0, ("menu row", lit));
        }
    }
}
