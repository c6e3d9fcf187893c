using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Holding the spin button down spins on and on.</summary>
public sealed class ActivateAutoButton : Component, IPointerHold
{
    public event Action? onAutoActivated;
    public void Activate() => onAutoActivated?.Invoke();
    public void OnPointerHold(PointerEvent e)
    {
        if (Get<Button>() is { Interactable: true }) Activate();
    }
}

public class ControlPanelView : RectTransformPanel
{
    const float High = 82, Top = 17, Tall = 54;

    public Button spin = null!, spinAuto = null!, betDec = null!, betInc = null!, linesDec = null!, linesInc = null!;
    public Button? betMax;
    public Node? linesContainer;
    public Caption betAmount = null!;
    public Caption? linesAmount, totalBetAmount;
    public readonly List<Tween> lastLineTween = [];

    [ViewTemplate("Slots/common/hud_minigame")]
    static Node Build()
    {
        var node = new Node("SlotsHud") { AnchorMin = new(0, 0), AnchorMax = new(1, 0), Pivot = new(.5f, 0), SizeDelta = new(0, High) };
        var view = node.Add<ControlPanelView>();
        Kit.Counter(node, name: "Ground").At(0, 0, 1334, High);
        view.betDec = Kit.IconButton(node, "minus", name: "LessBet").At(15, Top, Tall, Tall);
        view.betAmount = Value(node, "LB_CASINO_BET_LABEL", "Bet", 76, 142);
        view.betInc = Kit.IconButton(node, "plus", name: "MoreBet").At(225, Top, Tall, Tall);
        view.betMax = Kit.Button(node, "", ButtonHue.DarkBlue, size: 17, name: "MaxBet").At(290, Top, 106, Tall);
        view.betMax.Caption().Localize("LB_CASINO_MAX_BET_BUTTON");
        var lines = view.linesContainer = Kit.Group(node, "Lines");
        view.linesDec = Kit.IconButton(lines, "minus", name: "LessLines").At(418, Top, Tall, Tall);
        view.linesAmount = Value(lines, "LB_CASINO_LINES_LABEL", "LineCount", 478, 104, "");
        view.linesInc = Kit.IconButton(lines, "plus", name: "MoreLines").At(588, Top, Tall, Tall);
        view.totalBetAmount = Value(lines, "LB_CASINO_TOTAL_BET_LABEL", "TotalBet", 658, 150);
        view.spin = Kit.Go(node, " ", " ", name: "Spin").At(986, Top - 2, 330, 56);
        view.spin.Node.FindDeep("Caption")!.Get<Caption>()!.Localize("LB_CASINO_SPIN_BUTTON");
        view.spin.Node.FindDeep("Hint")!.Get<Caption>()!.Localize("LB_CASINO_HOLD_AUTO_LABEL");
        view.spin.Node.Add<ActivateAutoButton>();
        view.spinAuto = Kit.Button(node, "", ButtonHue.Red, size: 24, name: "StopAuto").At(986, Top - 2, 330, 56);
        view.spinAuto.Caption().Localize("LB_CASINO_STOP_AUTO_LABEL");
        view.spinAuto.Node.Active = false;
        return node;
    }

    [ViewSample("Slots/common/hud_minigame")]
    static void Sample(Node node)
    {
        var view = node.Get<ControlPanelView>()!;
        (view.betAmount.Text, view.linesAmount!.Text, view.totalBetAmount!.Text) = ("25", "20", "500");
    }

    static Caption Value(Node parent, string label, string name, float x, float width, string icon = "coin")
    {
        var value = Kit.Value(parent, "", "", icon, name);
        value.Node.Parent!.Find("Label")!.Get<Label>()!.Localize(label);
        value.Node.Parent.At(x, Top, width, Tall);
        return value;
    }

    public void Wire(ControlPanel panel)
    {
        spin.Get<ActivateAutoButton>()!.onAutoActivated += panel.StartAutoMode;
        spin.Clicked += panel.OnSpinRegular;
        spinAuto.Clicked += panel.StopAutoMode;
        betDec.Clicked += panel.BetDec;
        betInc.Clicked += panel.BetInc;
        if (betMax != null) betMax.Clicked += panel.OnMaxBet;
        linesDec.Clicked += panel.LinesDec;
        linesInc.Clicked += panel.LineInc;
    }

    public void SetBet(string text) => betAmount.Text = text;
    public void SetLines(string text)
    {
        if (linesAmount != null) linesAmount.Text = text;
    }
    public void SetTotalAmount(string text)
    {
        if (totalBetAmount != null) totalBetAmount.Text = text;
    }
    public void SetUseLines(bool on)
    {
        if (linesContainer != null) linesContainer.Active = on;
    }
    public void SetEnabledSpinButton(bool on) => spin.Interactable = spinAuto.Interactable = on;
    public void SetEnabledDecBet(bool on) => betDec.Interactable = on;
    public void SetEnabledIncBet(bool on) => betInc.Interactable = on;
    public void SetEnabledMaxBetButton(bool on)
    {
        if (betMax != null) betMax.Interactable = on;
    }
    public void SetEnabledDecLines(bool on) => linesDec.Interactable = on;
    public void SetEnabledIncLines(bool on) => linesInc.Interactable = on;

    public void StartAutoMode() => (spin.Node.Active, spinAuto.Node.Active) = (false, true);
    public void StopAutoMode() => (spin.Node.Active, spinAuto.Node.Active) = (true, false);

    /// <summary>The lines that the player has chosen, for a moment.</summary>
    public void ShowCurrentLines(int count)
    {
        CleanWinLines();
        for (var line = count; line >= 1; line--) lastLineTween.Add(SlotsAnimations.winlineShow(line, null, line));
    }

    public void CleanWinLines()
    {
        for (var i = lastLineTween.Count - 1; i >= 0; i--) lastLineTween[i].Kill();
        lastLineTween.Clear();
        SlotsAnimations.ForceRemoveAllWinLines();
    }
}
