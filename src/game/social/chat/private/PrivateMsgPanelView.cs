using Orb.Bingo.Prizes;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Common.Chat;

/// <summary>The pictures of those with whom the player talks, and below them the talk that he reads.</summary>
public class PrivateMsgPanelView : RectTransformPanel, IPrivateMsgPanelView
{
    public const float StripHeight = 60, Step = 58;

    Node avatarsScrollContainer = null!;
    PrivateOverlayView privateOverlay = null!;
    PrivateMsgPanel _presenter = null!;
    readonly List<PrivateChatToggleView> _toggles = [];

    public event Action<bool>? OnVisiblePrivateOverlay;

    /// <summary>The room that the strip takes from the lines below.</summary>
    public event Action? OnStripChanged;
    public bool HasTalks => _toggles.Count > 0;

    /// <summary>Fills the chat's window above the input.</summary>
    public static PrivateMsgPanelView On(Node parent)
    {
        var node = new Node("PrivateTalks", parent).Stretch();
        var view = node.Add<PrivateMsgPanelView>();
        var strip = Kit.Strip(node).Node;
        (strip.AnchorMin, strip.AnchorMax, strip.Pivot, strip.AnchoredPosition, strip.SizeDelta) =
            (new(0, 1), new(1, 1), new(.5f, 1), new(0, -12), new(-20, StripHeight));
        var scroll = ScrollView.On(new Node("Players", strip).Stretch(4, 0, 4, 0), sideways: true);
        view.avatarsScrollContainer = scroll.Content!;
        view.privateOverlay = PrivateOverlayView.On(node);
        view.Show();
        return view;
    }

    public void Init(PrivateMsgPanel presenter)
    {
        _presenter = presenter;
        privateOverlay.Init(presenter);
    }

    void Show()
    {
        Node.Active = HasTalks;
        for (var i = 0; i < _toggles.Count; i++) _toggles[i].Node.Place(4 + i * Step, 4, 52, 52);
        avatarsScrollContainer.SizeDelta = new(_toggles.Count * Step + 8, 0);
        OnStripChanged?.Invoke();
    }

    public void SetButton(ChannelPrivate channel)
    {
        _toggles.Add(PrivateChatToggleView.Create(avatarsScrollContainer, channel, _presenter));
        Show();
    }

    public void Close(int index)
    {
        _toggles[index].Node.Destroy();
        _toggles.RemoveAt(index);
        Show();
    }

    public void Clear()
    {
        foreach (var toggle in _toggles) toggle.Node.Destroy();
        _toggles.Clear();
        SetSelected(-1);
        Show();
    }

    public void ShowPreview(int index, string playerName, string message)
    {
        if (index >= 0 && index < _toggles.Count) _toggles[index].ShowNotify();
    }

    public void SetSelected(int selected)
    {
        for (var i = 0; i < _toggles.Count; i++) _toggles[i].Selected = i == selected;
        privateOverlay.SetVisible(selected >= 0,
            selected < 0 ? 0 : 10 + 4 + 4 + selected * Step + 26 + avatarsScrollContainer.AnchoredPosition.X);
        OnVisiblePrivateOverlay?.Invoke(selected >= 0);
    }

    public void SetTextPane(string name, TextPane? pane) => privateOverlay.SetTextPane(name, pane);
}

/// <summary>One talk: whose it is, what was said, and the ways out of it.</summary>
public class PrivateOverlayView : RectTransformPanel
{
    const float Head = 43;

    Still ground = null!;
    Label labelPlayerName = null!;
    PictureLook playerIcon = null!;
    Button profileButton = null!, closeButton = null!;
    AutoScrollDown autoScrollDown = null!;
    ScrollView chatScroll = null!;
    PrivateMsgPanel _privateMsgPanel = null!;
    string _playerName = "";

    public static PrivateOverlayView On(Node parent)
    {
        var node = new Node("Talk", parent).Stretch(0, 0, 0, 72);
        var view = node.Add<PrivateOverlayView>();
        view.ground = Kit.Piece(node, "Ground", static (_, _) => { }).Inside(10, 12, 10, 2);
        var head = new Node("Head", view.ground.Node)
        { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), SizeDelta = new(0, Head) };
        view.playerIcon = Kit.Icon(head, "vip").At(12, 8, 28, 28);
        view.labelPlayerName = Kit.Text(head, "", Fonts.Heading, Hue.Cream, Align.Left).Inside(44, 0, 146);
        view.profileButton = Kit.Button(head, Text("LB_PLAYER_ACTION_PROFILE"), ButtonHue.Blue, size: 15);
        view.profileButton.Node.Dock(1, 1, -46, -5, 92, 36);
        view.closeButton = Kit.IconButton(head, "close", ButtonHue.Red, round: true, fill: .56f, name: "Close");
        view.closeButton.Node.Dock(1, 1, -6, -5, 35, 36).Add<EscapeKey>();
        var window = new Node("Lines", view.ground.Node).Stretch(0, 3, 0, Head + 2);
        view.autoScrollDown = window.Add<AutoScrollDown>();
        view.chatScroll = ScrollView.On(window);
        node.Active = false;
        return view;
    }

    public void Init(PrivateMsgPanel privateMsgPanel)
    {
        _privateMsgPanel = privateMsgPanel;
        profileButton.Clicked += () => _privateMsgPanel.ShowProfile(_playerName);
        closeButton.Clicked += () => _privateMsgPanel.CloseCurrent();
    }

    /// <param name="arrow">The place of the picture to which the talk belongs.</param>
    public void SetVisible(bool visible, float arrow)
    {
        Node.Active = visible;
        if (!visible) return;
        arrow = Math.Clamp(arrow - 10, 24, Math.Max(24, Node.Size.X - 44));
        ground.Show((c, r) => Orb.Game.Kit.Recipes.Chat.Talk(c, r, r.Left + arrow), 14, ("talk", arrow));
    }

    public void SetTextPane(string name, TextPane? pane)
    {
        (labelPlayerName.Text, _playerName) = (name, name);
        playerIcon.Source = "icons/" + (PrivateMsgPanel.Find(name) switch
        {
            { IsAdmin: true } or { IsEmployee: true } => "helm", { IsSVip: true } => "crown", { IsVip: true } => "vip",
            _ => "profile"
        });
        chatScroll.Show(pane, autoScrollDown);
    }
}

/// <summary>The picture of one with whom the player talks, with the number of lines that he hasn't read.</summary>
public class PrivateChatToggleView : RectTransformPanel
{
    Toggle _toggle = null!;
    BadgeLook _messageCounter = null!;
    int _unreadMessages;

    public static PrivateChatToggleView Create(Node parent, ChannelPrivate channel, PrivateMsgPanel presenter)
    {
        var node = new Node("Talk_" + channel.Name, parent);
        var ground = node.Add<Still>();
        ground.HitTarget = true;
        var view = node.Add<PrivateChatToggleView>();
        view._toggle = node.Add<Toggle>();
        view._toggle.LooksChanged += _ => Light();
        Kit.Avatar(node, "", shadow: false, name: "Avatar").Inside(4, 4, 4, 4).Show(channel.Name);
        view._messageCounter = Kit.Badge(node, "");
        view._messageCounter.Node.Dock(1, 1, 3, 2, 22, 22);
        view.HideNotify();
        view._toggle.Changed += on =>
        {
            presenter.SetChannelActive(channel, on);
            var index = presenter.Channels.IndexOf(channel);
            if (on || presenter.Selected == index) presenter.Select(index, on);
        };
        Light();
        return view;

        void Light()
        {
            var on = view._toggle.On;
            ground.Show((c, r) =>
            {
                if (on) Orb.Game.Kit.Recipes.Chat.Chosen(c, r);
            }, 12, ("talk chosen", on));
        }
    }

    public bool Selected
    {
        set
        {
            _toggle.SetWithoutEvent(value);
            if (value) HideNotify();
        }
    }

    public void ShowNotify()
    {
        _messageCounter.Text = (++_unreadMessages).ToString();
        _messageCounter.Node.Active = true;
    }

    void HideNotify()
    {
        _unreadMessages = 0;
        _messageCounter.Node.Active = false;
    }
}
