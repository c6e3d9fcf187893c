using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.LiveBingo;

/// <summary>What the host has said, the newest last.</summary>
public class LiveNotificationView : RectTransformPanel
{
    const string Host = "Orbalt";

    Node backgroundImage = null!;
    Label contentLabel = null!;
    ScrollView scrollRect = null!;
    [NotCopied] ILiveBingoManager _liveBingoManager = null!;

    public static LiveNotificationView Build(Node parent)
    {
        var node = new Node("Notices", parent);
        var view = node.Add<LiveNotificationView>();
        view.backgroundImage = Kit.Piece(node, "Ground", static (c, r) => Orb.Game.Kit.Recipes.LiveStage.Notices(c, r), 22, "live notices")
            .Node;
        Kit.Icon(view.backgroundImage, "report", shadow: true).Centred(58, 58, 70);
        view.scrollRect = ScrollView.On(new Node("Scroll", view.backgroundImage).Stretch(112, 20, 18, 20));
        view.scrollRect.Content = new Node("Content", view.scrollRect.Node)
        { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), SizeDelta = default };
        view.contentLabel = Kit.Paragraph(view.scrollRect.Content, "", Fonts.Body.At(19), Hue.CreamSoft, name: "Said");
        (view.contentLabel.Rich, view.contentLabel.Upright) = (true, Upright.Middle);
        view.backgroundImage.Active = false;
        return view;
    }

    public void Init(ILiveBingoManager liveBingoManager)
    {
        _liveBingoManager = liveBingoManager;
        _liveBingoManager.OnAPIUpdated += Begin;
        _liveBingoManager.OnNotificationUpdated += Show;
        if (_liveBingoManager.LiveBingoResponse is { } response) Begin(response);
    }

    protected override void OnDestroy()
    {
        if (_liveBingoManager == null) return;
        _liveBingoManager.OnAPIUpdated -= Begin;
        _liveBingoManager.OnNotificationUpdated -= Show;
    }

    void Begin(LiveBingoResponse response) => Show(response.liveEventData?.notifications ?? []);

    public void Show(string[] notices)
    {
        backgroundImage.Active = notices.Length > 0;
        var colour = Hue.SunLight.ToString()[3..];
        contentLabel.Text = string.Join("<br>", notices.Select((text, i) =>
            $"<font=\"Extra\"><color=#{colour}>{Host}:</color></font> "
            + (i == notices.Length - 1 ? $"<font=\"Extra\"><color=#FFFFFF>{text}</color></font>" : text)));
        var content = scrollRect.Content!;
        content.Height = Math.Max(scrollRect.Node.Height, contentLabel.PreferredSize(Math.Max(100, scrollRect.Node.Width)).Y);
        Tween.Kill(content);
        Tween.To(() => scrollRect.VerticalPosition, v => scrollRect.VerticalPosition = v, 0, 1).Ease(Ease.OutCubic).RealTime().On(content);
    }
}
