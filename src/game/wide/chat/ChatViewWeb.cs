using Orb.Common.Smiles;
using Orb.Common.Smiles.Web;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Recipes = Orb.Game.Kit.Recipes;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

/// <summary>Tabs, the chosen channel's lines, private talks above them, and the player's own line.</summary>
public class ChatViewWeb : ChatViewBase
{
    const string Template = "social/chat/chat";
    const float BarHeight = 44, PinnedHeight = 50, Side = 8, Width = 308;

    static readonly string[] icons = ["ball", "chat", "vip", "globe", "clan"];

    readonly List<(Toggle Toggle, BadgeLook Badge)> tabs = [];
    TabsLook tabsLook = null!;
    Node smileyBar = null!, langWarningGo = null!, stickyAnnouncementGo = null!;
    Label langWarningOkText = null!, stickyAnnouncement = null!;

    public PrivateMsgPanelViewWeb PrivateMsgPanel { get; private set; } = null!;

    /// <summary>Where smiles are offered.</summary>
    public Node SmileyPopupContainer { get; private set; } = null!;

    [ViewTemplate(Template + "_windows")]
    static Node BuildChat()
    {
        var node = new Node("chat").Stretch();
        var view = node.Add<ChatViewWeb>();
        view.BuildTabs();
        view.Build(top: 50);
        view.Lines.Stretch(Side, 0, Side, 2);
        view.Scroll.VerticalBar = Kit.Scrollbar(view.Lines, dark: true);
        view.BuildPinned();
        view.BuildWarning();
        view.PrivateMsgPanel = PrivateMsgPanelViewWeb.On(view.Window);
        view.PrivateMsgPanel.OnStripChanged +=
            () => view.SetTop(view.PrivateMsgPanel.HasTalks ? PrivateMsgPanelViewWeb.StripHeight + 2 : 2);
        // One text at a time.
        view.PrivateMsgPanel.OnVisiblePrivateOverlay += open => view.ShowLines(!open);
        view.smileyBar = new Node("Favourites", view.Window)
        {
            AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 1),
            SizeDelta = new(-2 * Side, BarHeight - 6), AnchoredPosition = new(0, -4)
        };
        Kit.Strip(view.smileyBar);
        view.smileyBar.Active = false;
        view.SmileyPopupContainer = Kit.Group(view.Window, "Smiles").Inside(Side, 0, Side);
        return node;
    }

    void BuildTabs()
    {
        tabsLook = Kit.Tabs(Node, TabKind.Side);
        for (var i = 0; i < icons.Length; i++)
        {
            var tab = tabsLook.Add<ChannelTab>("", icons[i]);
            var index = i;
            tab.Chosen = () => Chats.SetSelectedTab(index, true);
            var badge = Kit.Badge(tab.Node, "", -14, -8);
            tabs.Add((tab, badge));
            tab.Node.Active = i == ChatManagerBase.LOBBY_TAB_INDEX;
        }
    }

    void BuildPinned()
    {
        stickyAnnouncementGo = Kit.Notice(Lines, Notice.Staff, "Pinned", 28).Node;
        stickyAnnouncementGo.Dock(.5f, 1, 0, 0, Width - 4, PinnedHeight);
        stickyAnnouncement = Kit.Paragraph(stickyAnnouncementGo, "", Fonts.Strong.At(15), Hue.Cream, Align.Left).Inside(46, 4, 10, 4);
        stickyAnnouncement.Upright = Upright.Middle;
        HideStickyAnnouncement();
    }

    void BuildWarning()
    {
        langWarningGo = Kit.Piece(Window, "Language", static (c, r) => Recipes.Chat.Box(c, r, Notice.Staff), 12, "foreign")
            .Inside(Side, 8, Side, 130).Node;
        langWarningGo.Active = false;
        langWarningOkText = Kit.Paragraph(langWarningGo, "", Fonts.Strong, Hue.Cream, Align.Center)
            .Inside(18, 18, 18, 70);
        langWarningOkText.Upright = Upright.Middle;
        var button = Kit.Button(langWarningGo, "", ButtonHue.Green, HideLangWarningScreen, name: "OK");
        button.Node.Dock(.5f, 0, 0, 14, 120, 44);
        button.Caption().Localize("LB_OK");
    }

    public static ChatViewWeb Create(ChatManagerWeb chatManager, SmilesManagerWeb smilesManager)
    {
        var view = Client.Env.GetPrefab<ChatViewWeb>(Template)!;
        view.Init(chatManager);
        smilesManager.MostUsedToggleActive += on => view.MostUsedActive = on;
        smilesManager.MostUsedSmilesUpdated += view.FillMostUsed;
        return view;
    }

    // ---- tabs

    public void AddTab(int index) => SetTab(index, true);

    public void RemoveTab(int index)
    {
        if (index >= 0 && index < tabs.Count && tabs[index].Toggle.On) SelectTab(ChatManagerBase.LOBBY_TAB_INDEX);
        SetTab(index, false);
    }

    void SetTab(int index, bool there)
    {
        if (index < 0 || index >= tabs.Count) return;
        tabs[index].Toggle.Node.Active = there;
        tabsLook.Refresh();
    }

    /// <summary>Follows a channel that was chosen somewhere else.</summary>
    public void SelectTab(int index)
    {
        if (index >= 0 && index < tabs.Count) tabs[index].Toggle.SetWithoutEvent(true);
    }

    public void HighlightTab(int index, int unread)
    {
        if (index < 0 || index >= tabs.Count) return;
        tabs[index].Badge.Text = unread == 0 ? "" : unread >= 1000 ? "999+" : $"{unread}";
    }

    public void UpdateClanTab(string icon, bool show)
    {
        tabs[ChatManagerBase.CLAN_TAB_INDEX].Toggle.Node.GetInChildren<Caption>(true)!.Icon =
            Pictures.Get("icons/" + icon) != null ? icon : "clan";
        SetTab(ChatManagerBase.CLAN_TAB_INDEX, show);
    }

    // ---- the smiles that the player likes best

    public bool MostUsedActive
    {
        set
        {
            if (smileyBar.Active == value) return;
            smileyBar.Active = value;
            Window.OffsetMin += new System.Numerics.Vector2(0, value ? BarHeight : -BarHeight);
            if (value) Service<SmilesManagerWeb>().FillMostUsedSmiles();
        }
    }

    /// <summary>As many as fit.</summary>
    void FillMostUsed(List<Node> smiles)
    {
        const float wide = 43;
        foreach (var old in smileyBar.Children.Where(c => c.Get<SmileView>() != null).ToArray()) old.Destroy();
        for (var i = 0; i < smiles.Count; i++)
        {
            if ((i + 1) * wide > Width)
            {
                smiles[i].Destroy();
                continue;
            }
            smiles[i].SetParent(smileyBar);
            smiles[i].At(i * wide + 3, 0, wide, BarHeight - 6).Find("Icon")?.Inside(5, 3, 5, 3);
        }
    }

    // ---- an announcement that stays above the lines

    public void ShowStickyAnnouncement(string text)
    {
        stickyAnnouncement.Text = text;
        Pin(true);
    }

    public void HideStickyAnnouncement() => Pin(false);

    void Pin(bool shown)
    {
        stickyAnnouncementGo.Active = shown;
        Scroll.Inside(2, shown ? PinnedHeight + 4 : 0, 14);
    }

    // ---- the language

    public void ShowLangWarningScreen(string text)
    {
        langWarningOkText.Text = text;
        langWarningGo.Active = true;
    }

    public void HideLangWarningScreen() => langWarningGo.Active = false;

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        node.At(1268, 66, 324, 468);
        var view = node.Get<ChatViewWeb>()!;
        for (var i = 1; i < icons.Length; i++) view.AddTab(i);
        view.SelectTab(1);
        view.HighlightTab(2, 3);
        view.HighlightTab(4, 1000);
        view.ShowStickyAnnouncement("Tonight at eight, all rooms give twice the coins");
        view.Sample();
    }

    void Sample()
    {
        InputContainer.Parent!.Find("Lock")!.Active = false;
        TextInput.Placeholder.Text = Text("LB_TYPE_HERE_TO_CHAT");
        var pane = TextPaneView.Create(Scroll.Node).Node;
        (pane.Active, Scroll.Content) = (true, pane);
        AnnouncementParagraphMobileView.Announce(Templates.Build(AnnouncementParagraphMobileView.Template, pane)!,
            ChatAnnouncementType.WELCOME, Text("LB_CHAT_WELCOME"), 292);
        ParagraphWebView.Say(pane, "Tessa", "Good luck everyone!");
        ParagraphWebView.Say(pane, "Jonas", "One more for the row!");
        ParagraphWebView.Say(pane, "Marlene", "Well played!", own: true);
        ParagraphWebView.Say(pane, "Captain_Bo", "Diamond pattern today, my favourite of them all");
    }

    /// <summary>A press on the chosen tab leads back from a private talk.</summary>
    sealed class ChannelTab : Toggle
    {
        public Action? Chosen;

        public override void OnPointerClick(PointerEvent e)
        {
            base.OnPointerClick(e);
            if (e.Button == 0 && On) Chosen?.Invoke();
        }

        public override void OnSubmit()
        {
            base.OnSubmit();
            if (On) Chosen?.Invoke();
        }
    }
}
