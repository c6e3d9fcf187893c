using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;

namespace Orb.Common.Client.content;

/// <summary>The top of all screens. What lies behind it can't be clicked.</summary>
public class ContentPaneView : RectTransformPanel
{
    public static T Create<T>() where T : ContentPaneView, new()
    {
        var view = new Node("ContentPane").Stretch().Add<T>();
        view.Init();
        OrbLog.Log(Bingo.Client.Logger.OrbLogType.Ui, "ContentPane created");
        return view;
    }

    public virtual void Init() => Layer("Ground").Add<HitArea>();

    public void AddChild(RectTransformPanel view) => Node.AddChild(view);

    /// <summary>A live stream that plays beside the screens.</summary>
    public virtual void SetLiveStreamFrame(Node frame) => Node.AddChild(frame);

    protected Node Layer(string name) => new Node(name, Node).Stretch();
}

/// <summary>The phone's layers: chat, gift and live stream lie beside the screens.</summary>
public class ContentPaneMobileView : ContentPaneView
{
    /// <summary>The share of the width that the chat leaves free.</summary>
    const float BesideChat = .6f;
    const int LiveStreamOrder = 11000;

    public Node chatPanel = null!, collectGiftPanel = null!, _liveStreamPanel = null!, TutorialLayer = null!;

    public override void Init()
    {
        base.Init();
        (chatPanel, collectGiftPanel, _liveStreamPanel) = (Layer("ChatPanel"), Layer("CollectGiftPanel"), Layer("LiveStreamPanel"));
        // Above everything, wherever it hangs. The pointer passes through where no stream is.
        _liveStreamPanel.Add<Canvas>().Sort("Default", LiveStreamOrder);
        TutorialLayer = Layer("TutorialLayer");
    }

    public virtual void SetChat(Node chat)
    {
        chat.Pivot = Pivot2.Right;
        chatPanel.AddChild(chat, AnchorVertical.Stretch, AnchorHorizontal.Right);
        chat.AnchorMin = new(BesideChat, 0);
        SetChatVisible(false);
    }

    public void SetChatVisible(bool visible)
    {
        chatPanel.Active = visible;
        foreach (var child in chatPanel.Children) child.Active = true;
        if (visible && chatPanel.GetInChildren<Canvas>(true) is { } canvas) canvas.OverrideSorting = true;
    }

    public void SetCollectGiftPopup(Node view)
    {
        collectGiftPanel.AddChild(view);
        view.AnchoredPosition = default;
    }

    public override void SetLiveStreamFrame(Node frame) => _liveStreamPanel.AddChild(frame);
}
