using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.WheelOfFortune;

/// <summary>Spin once more, or take what was won.</summary>
public class WheelOfFortuneRespin : WheelPanel
{
    Label headerLabel = null!, orLabel = null!, collectLabel = null!;
    Button respinButton = null!, collectButton = null!;

    public static WheelOfFortuneRespin Build(Node parent)
    {
        var panel = Build<WheelOfFortuneRespin>(parent, "Respin");
        panel.headerLabel = Title(panel.plate, size: 40);
        Kit.Icon(panel.plate, "respin", shadow: true).Centred(Wide / 2, 178, 150);
        panel.respinButton = Press(panel.plate, "SpinAgain", ButtonHue.Green, 278);
        panel.orLabel = Kit.Text(panel.plate, "", Fonts.Strong, Hue.CreamSoft, name: "Or").At(Side, 347, Within, 26);
        (panel.collectButton, panel.collectLabel) = CoinButton(panel.plate, "Collect", ButtonHue.Blue, 386);
        return panel;
    }

    public void Init(WindowWheelOfFortuneView view)
    {
        SetCollectLabel(0);
        respinButton.SetText(Text("LB_WOF_RESPIN"));
        headerLabel.Text = Text("LB_WOF_FEEL_LUCKY");
        orLabel.Text = Text("LB_OR");
        respinButton.Clicked += () =>
        {
            view.ClickSpin();
            Hide();
        };
        collectButton.Clicked += () =>
        {
            view.FinishSpin(true);
            Hide();
        };
    }

    public void SetCollectLabel(long coinValue) => collectLabel.Text = CollectText(coinValue);

    public void Show(long coinValue)
    {
        UnLock();
        SetCollectLabel(coinValue);
        Appear();
    }

    public void Hide()
    {
        Lock();
        Leave();
    }

    public void Lock() => SetInteractable(false);
    public void UnLock() => SetInteractable(true);
    void SetInteractable(bool on) => respinButton.Interactable = collectButton.Interactable = on;
}
