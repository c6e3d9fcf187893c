using System.Collections;
using Orb.Bingo.Coins;
using Orb.Bingo.Sounds;
using Orb.Common.Util;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.WheelOfFortune;

/// <summary>What a spin has brought, perhaps nothing.</summary>
public class WheelOfFortuneResults : WheelPanel
{
    const float countUpTime = .9f;
    const int countUpSteps = 18;

    Node won = null!, lost = null!;
    Label totalLabel = null!, lossTitle = null!;
    Caption totalCount = null!;
    Button collect = null!, lossContinueBtn = null!;
    Particles confetti = null!;
    [NotCopied] Routine? counting, hiding;
    [Inject(Optional = true)] readonly AssetBundleBingoSounds? sounds = null;

    public event Action? OnHideClickedEvent;

    public static WheelOfFortuneResults Build(Node parent)
    {
        var panel = Build<WheelOfFortuneResults>(parent, "Results");
        panel.won = Kit.Group(panel.plate, "Won");
        panel.totalLabel = Title(panel.won, size: 50);
        Kit.Art(panel.won, "coins-4").At(65, 96, 250, 196);
        var sign = Kit.Sign(panel.won, "Amount", 18, bolts: false).At(Side, 276, Within, 86);
        panel.totalCount = Kit.Caption(sign, "coin", "", Fonts.Amount.At(50), Hue.SunLight, iconSize: 58, gap: 11, name: "TotalCount")
            .Inside(12, 0, 12);
        panel.collect = Press(panel.won, "Collect", ButtonHue.Green, 386);
        panel.lost = Kit.Piece(panel.plate, "Lost", static (c, r) => FortuneWheel.Plate(c, r, rays: false), 92, "plain wheel plate").Node;
        panel.lossTitle = Kit.Paragraph(panel.lost, "", Fonts.Title.At(32), new Ink(Hue.Cream, Drop: 2, DropColor: Hue.Sea950), Align.Center,
            "LossTitle").At(24, 26, Wide - 48, 92);
        panel.lossTitle.Upright = Upright.Middle;
        Kit.Icon(panel.lost, "wheel", shadow: true).Centred(Wide / 2, 244, 176);
        panel.lossContinueBtn = Press(panel.lost, "Continue", ButtonHue.Green, 386);
        panel.confetti = Kit.Confetti(panel.Node);
        return panel;
    }

    public void Init()
    {
        totalLabel.Text = Text("LB_WHEEL_OF_FORTUNE_RESULTS_TITLE");
        collect.SetText(Text("LB_COLLECT"));
        lossTitle.Text = Text("LB_WHEEL_OF_FORTUNE_LOSS_TITLE");
        lossContinueBtn.SetText(Text("LB_CONTINUE"));
        Node.Active = false;
    }

    /// <param name="forceShowResults">The player has asked for it himself.</param>
    public void Show(long coinValue, bool forceShowResults)
    {
        counting?.Stop();
        hiding?.Stop();
        (won.Active, lost.Active) = (coinValue >= 1, coinValue < 1);
        if (coinValue >= 1)
        {
            collect.SetText(Text(forceShowResults ? "LB_THANKS" : "LB_COLLECT"));
            counting = Routines.Run(CountUpToValue(coinValue));
            PlayAnimationSound("result");
        }
        Listen(false);
        Listen(true);
        Appear();
        if (coinValue >= 1) confetti.Celebrate(90);
    }

    void Listen(bool on)
    {
        foreach (var button in new[] { collect, lossContinueBtn })
            if (on) button.Clicked += OnHideClicked;
            else button.Clicked -= OnHideClicked;
    }

    void OnHideClicked() => OnHideClickedEvent?.Invoke();

    IEnumerator CountUpToValue(long amount)
    {
        for (var step = 0; step < countUpSteps; step++)
        {
            totalCount.Text = CoinsExtensions.MoneyToString(amount / countUpSteps * step);
            yield return Wait.RealSeconds(countUpTime / countUpSteps);
        }
        totalCount.Text = CoinsExtensions.MoneyToString(amount);
        totalCount.Node.Hop();
    }

    public void Hide()
    {
        Listen(false);
        if (Node.Active) hiding = Routines.Run(HideAnimated());
    }

    IEnumerator HideAnimated()
    {
        animator.Trigger("hide");
        yield return null;
        yield return animator.Over;
        if (!Destroyed) Node.Active = false;
    }

    public void PlayAnimationSound(string soundName) => sounds?.PlayWofSound(soundName);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        counting?.Stop();
        hiding?.Stop();
    }
}
