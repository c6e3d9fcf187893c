using Orb.Bingo.Sounds;
using Orb.Common.WheelOfFortune;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Common.WheelOfFortune;

/// <summary>The player has won spins of another wheel.</summary>
public class WheelOfFortuneSpinwin : WheelPanel
{
    Label headerLabel = null!, totalCount = null!, freeSpin = null!;
    Button continueButton = null!;
    [Inject(Optional = true)] readonly AssetBundleBingoSounds? sounds = null;

    public static WheelOfFortuneSpinwin Build(Node parent)
    {
        var panel = Build<WheelOfFortuneSpinwin>(parent, "SpinWin");
        panel.headerLabel = Title(panel.plate);
        Kit.Icon(panel.plate, "wheel", shadow: true).Centred(Wide / 2, 182, 164);
        panel.totalCount = Kit.Text(panel.plate, "", Fonts.Display.At(46), new Ink(Hue.SunLight, Edge: Hue.Sea950, EdgeWidth: 5), name: "TotalCount")
            .At(Wide / 2 + 20, 216, 130, 60);
        var sign = Kit.Sign(panel.plate, "Words", 18, bolts: false).At(Side, 284, Within, 80);
        panel.freeSpin = Kit.Paragraph(sign, "", Fonts.Heading, Hue.SunLight, Align.Center, "FreeSpin").Inside(14, 6, 14, 6);
        panel.freeSpin.Upright = Upright.Middle;
        panel.continueButton = Press(panel.plate, "Continue", ButtonHue.Green, 386);
        return panel;
    }

    public void Init(WindowWheelOfFortuneView view)
    {
        headerLabel.Text = Text("LB_WHEEL_OF_FORTUNE_RESULTS_TITLE");
        (totalCount.Text, freeSpin.Text) = ("", "");
        continueButton.SetText(Text("LB_CONTINUE"));
        continueButton.Clicked += () =>
        {
            continueButton.Interactable = false;
            view.FinishSpin(true);
            Hide();
        };
        Node.Active = false;
    }

    public void Show(string? wheelName, int amount)
    {
        continueButton.Interactable = true;
        totalCount.Text = "X" + amount;
        freeSpin.Text = Text("LB_WOF_FREE_SPIN").Replace("<wheel>", wheelName switch
        {
            nameof(WoFType.diamond) => Text("LB_WOF_DIAMOND"),
            nameof(WoFType.silver) => Text("LB_WOF_SILVER"),
            nameof(WoFType.golden) => Text("LB_WOF_GOLDEN"),
            _ => "",
        });
        Appear();
        PlayAnimationSound("result");
    }

    public void Hide() => Leave();
    public void PlayAnimationSound(string soundName) => sounds?.PlayWofSound(soundName);
}
