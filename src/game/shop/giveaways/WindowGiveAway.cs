using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.GiveAway;

public class WindowGiveAwayParameters : IWindowParameters
{
    public string TopMessage { get; set; } = "";
    public string PrizeText { get; set; } = "";

    /// <summary>The name of a picture.</summary>
    public string PrizeImage { get; set; } = "";
}

public class WindowGiveAwayModel : ParameterizedWindowModel<WindowGiveAwayParameters>;

[WindowLayer(WindowLayer.PopUp)]
public class WindowGiveAwayController : WindowController<WindowGiveAwayView, WindowGiveAwayModel>;

public class WindowGiveAwayView : WindowView<WindowGiveAwayModel>
{
    const string DEFAULT_PRIZE_IMAGE = "icons/gift";
    const float Width = 384, StageHeight = 230;

    Label _description = null!, _prizeText = null!;
    Node _stage = null!;
    Picture _prizeImage = null!;
    Button _okButton = null!;
    Particles _confetti = null!;

    [ViewTemplate("dialog_giveAway")]
    static Node Build()
    {
        var view = Build<WindowGiveAwayView>("", Width + 36, 430, good: true);
        var body = view.Look.Content;
        view._description = Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, Align.Center, "Message");
        view._stage = Kit.Stage(body);
        view._prizeImage = Kit.Group(view._stage, "Prize").At(122, 22, 140, 140).Add<Picture>();
        view._prizeImage.KeepAspect = true;
        view._prizeText = Kit.Text(view._stage, "", Fonts.Heading, new Ink(Hue.SunLight, Edge: Hue.Sea950, EdgeWidth: 3))
            .At(16, 176, Width - 32, 40);
        view._confetti = Kit.Confetti(view._stage);
        view._okButton = Kit.Button(body, "", ButtonHue.Green, view.InitiateWindowClosing, size: 23);
        return view.Node;
    }

    protected override void OnApplyModel(WindowGiveAwayModel model)
    {
        var texts = LocalizationManager.Instance;
        var news = model.Parameters;
        Look.Title = texts.GetTextValue("LB_CONGRATULATIONS");
        _okButton.SetText(texts.GetTextValue("LB_THANKS"));
        (_description.Text, _prizeText.Text) = (news.TopMessage, news.PrizeText);
        var name = news.PrizeImage.Replace("_v2", "");
        _prizeImage.Sprite = (name == "" ? null : Pictures.Get("icons/" + name) ?? Pictures.Get("art/" + name))
            ?? Pictures.Get(DEFAULT_PRIZE_IMAGE);
        Arrange();
    }

    /// <summary>The window is as tall as its message needs.</summary>
    void Arrange()
    {
        var y = _description.Text == "" ? 0 : _description.PreferredSize(Width - 12).Y + 14;
        _description.At(0, 2, Width - 12, y);
        _stage.At(-6, y + 2, Width, StageHeight);
        _okButton.At(64, y + StageHeight + 20, Width - 140, 56);
        Look.Node.SizeDelta = new(Width + 36, y + StageHeight + 166);
    }

    protected override void OnShowEndEvent() => _confetti.Celebrate();

    [ViewSample("dialog_giveAway")]
    static void Sample(Node node) => Show(node,
        new WindowGiveAwayParameters
        { TopMessage = Text("LB_SERVER_GIFT_SURPRISE_TEXT"), PrizeText = Text("LB_SERVER_GIFT_SURPRISE_NAME"), PrizeImage = "gift" });
}
