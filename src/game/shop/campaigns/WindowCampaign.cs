using Orb.Bingo.Campaigns.Overlay;
using Orb.Common.CallToAction;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Campaigns;

public class WindowCampaignParameters : IWindowParameters
{
    public Sprite Image { get; set; } = null!;
    public OverlayFeature OverlayFeature { get; set; } = null!;
}

public class WindowCampaignModel : ParameterizedWindowModel<WindowCampaignParameters>;

/// <summary>A campaign's picture over the whole screen.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowCampaignController : WindowController<WindowCampaignView, WindowCampaignModel>
{
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly ICallToActionManager _callToActionManager = null!;

    /// <summary>Closed, or given up before anybody has seen it.</summary>
    public event Action? Gone;

    protected override void OnApplyView(WindowCampaignView view)
    {
        view.OnClose += Decline;
        view.OnProceed += Proceed;
    }

    protected override void OnDispose() => Gone?.Invoke();

    void Decline() => CampaignsOverlayManager.Report(_signalSender, Model.Parameters.OverlayFeature, TrackingLogType.Decline);

    void Proceed()
    {
        var overlay = Model.Parameters.OverlayFeature;
        Close();
        if (overlay.CallToAction != null) _callToActionManager.PerformAction(overlay.CallToAction.buttonAction);
        CampaignsOverlayManager.Report(_signalSender, overlay, TrackingLogType.Accept);
    }
}

public class WindowCampaignView : WindowView<WindowCampaignModel>
{
    const float Wide = 1334, High = 750, Fade = .25f;

    Orb.Engine.Picture picture = null!;
    Button proceedButton = null!;

    public event Action? OnClose, OnProceed;

    [ViewTemplate("CampaignWindow")]
    static Node Build()
    {
        var view = Build<WindowCampaignView>();
        view.picture = new Node("Picture", view.Node).Add<Orb.Engine.Picture>();
        view.picture.HitTarget = true;
        // Whatever the screen's shape, the picture fills it.
        var shape = view.picture.Node.Add<AspectFit>();
        (shape.Mode, shape.Ratio) = (AspectMode.AroundParent, Wide / High);
        view.proceedButton = Kit.Button(view.Node, "", ButtonHue.Green, size: 29, name: "Proceed");
        view.proceedButton.Node.Dock(.5f, 0, 0, 26, 320, 74);
        view.CloseWindowButton = Kit.IconButton(view.Node, "close", ButtonHue.Red, round: true, fill: .56f, name: "Close");
        view.CloseWindowButton.Node.Dock(1, 1, -14, -14, 52, 52);
        var motion = view.Node.Add<Animator>().Flag("Open", on: "Open", off: "Closed").Intro("Open");
        motion.RealTime = true;
        motion.State("Closed", Fade).Call(0, static () => Cue.Give("ui/window_close")).Fade(view.Node, 0, Ease.InQuad);
        motion.State("Open", Fade).Call(0, static () => Cue.Give("ui/window_open")).Fade(view.Node, Ease.OutQuad, (0, 0), (Fade, 1));
        view.Node.Add<AnimatorTransitionController>().Animator = motion;
        return view.Node;
    }

    protected override void OnApplyModel(WindowCampaignModel model)
    {
        var (image, text) = (model.Parameters.Image, model.Parameters.OverlayFeature.CallToAction?.buttonText);
        picture.Sprite = image;
        proceedButton.SetText(text ?? "");
        // A button without a word would lead nowhere that anybody knows.
        proceedButton.Node.Active = !string.IsNullOrEmpty(text);
        proceedButton.Clicked = () => OnProceed?.Invoke();
    }

    protected override void CloseButtonClickHandler()
    {
        OnClose?.Invoke();
        base.CloseButtonClickHandler();
    }

    [ViewSample("CampaignWindow")]
    static void Sample(Node node) => Show(node, new WindowCampaignParameters
    {
        Image = CampaignPictures.Lanterns, OverlayFeature = new() { CallToAction = new() { buttonText = Text("LB_CAMPAIGN_GO") } },
    });
}
