using System.Collections;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Interstitials;

public class WindowInterstitialsParameters : IWindowParameters
{
    /// <summary>Sent once, when the time is over or the player doesn't want to wait.</summary>
    public Framework.Advertising.ShowRestrictedInterstitialSignal? SignalOnClose { get; set; }
}

public class WindowInterstitialsModel : ParameterizedWindowModel<WindowInterstitialsParameters>
{
    public int Seconds { get; set; } = 4;
}

/// <summary>Announces an advert.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowInterstitialsController : WindowController<WindowInterstitialsView, WindowInterstitialsModel>
{
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly InterstitialsConfig _config = null!;

    protected override void OnPrepareModel(WindowInterstitialsModel model) => model.Seconds = _config.IntroWindowTimer;

    protected override void OnCloseView(WindowInterstitialsView view)
    {
        if (Model.Parameters.SignalOnClose is { } signal) _signalSender.Send(signal);
        Model.Parameters.SignalOnClose = null;
    }
}

public class WindowInterstitialsView : WindowView<WindowInterstitialsModel>
{
    Label _timerText = null!;

    [ViewTemplate("InterstitialAD")]
    static Node Build()
    {
        const float width = 400;
        var view = Build<WindowInterstitialsView>("", width + 48, 396, close: false);
        var body = view.Look.Content;
        Kit.Icon(body, "video", shadow: true).Centred(width / 2, 44, 84);
        var text = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink, Align.Center).At(10, 98, width - 20, 50);
        text.Localize("LB_AD_INTRO_SCREEN_DESC");
        view._timerText = Kit.Text(body, "", Fonts.Amount.At(46), Hue.Ink, name: "Timer").At(0, 152, width, 56);
        view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Skip").At(width / 2 - 110, 232, 220, 56);
        return view.Node;
    }

    protected override void OnApplyModel(WindowInterstitialsModel model)
    {
        Look.Title = Text("LB_AD_INTRO_SCREEN_TITLE");
        CloseWindowButton!.SetText(Text("LB_OK"));
        Show(model.Seconds);
    }

    protected override void OnStartEvent() => StartRoutine(CountDown());

    IEnumerator CountDown()
    {
        for (var left = Model.Seconds; left > 0; left--)
        {
            Show(left);
            yield return Wait.Seconds(1);
        }
        InitiateWindowClosing();
    }

    void Show(int seconds) => _timerText.Text = seconds > 0 ? $"{seconds:00}" : "";

    [ViewSample("InterstitialAD")]
    static void Sample(Node node) => Show(node, new WindowInterstitialsParameters());
}
