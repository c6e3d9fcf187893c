using Orb.Common.Util;
using Orb.Bingo.Coins;
using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Casino.Slots;

/// <summary>A game within the game, to which three bonus symbols lead.</summary>
public abstract class AbstractSlotsBonusGame : Presenter<AbstractSlotsBonusGameView>
{
    protected AbstractSlotsBonusGame(AbstractSlotMachine machine, Node parent) => view = CreateViewFromResources(machine, parent);

    protected abstract AbstractSlotsBonusGameView CreateViewFromResources(AbstractSlotMachine machine, Node parent);
    public virtual void SetBonus(int selected, long[] values) => view!.setBonus(selected, values);
    public virtual void ModeBonuspickerEnter() => view!.ModeBonuspickerEnter();
    public virtual void ModeBonuspickerExit() => view!.ModeBonusPickerExit();
    public void ModeBonuspickerResult(int index) => view!.ModeBonusPickerResult(index);
}

public abstract class AbstractSlotsBonusGameView : RectTransformPanel
{
    /// <summary>What can be picked.</summary>
    public Node[] bonusSymbols = [];
    public Label? bonusLabel;
    protected AbstractSlotMachine abstractSlotMachinePresenter = null!;

    public void InitView(AbstractSlotMachine machine)
    {
        abstractSlotMachinePresenter = machine;
        SetBonusLabelActive(false);
        foreach (var symbol in bonusSymbols)
            if (ButtonOf(symbol) is { } button)
                button.Interactable = false;
        InitializeViewImpl();
    }

    protected virtual void InitializeViewImpl() { }

    static Button? ButtonOf(Node symbol) => (symbol.Find("coin/btn_coin") ?? symbol).Get<Button>();

    public void setBonusMode(bool on)
    {
        if (!on)
        {
            SlotsAnimations.bonuspickerExit(null, abstractSlotMachinePresenter.getPickerType());
            return;
        }
        SlotsAnimations.bonuspickerEnter(() =>
        {
            for (var i = 0; i < abstractSlotMachinePresenter.getPickerLength() && !Destroyed; i++) createBonusButton(i);
        }, abstractSlotMachinePresenter.getPickerType());
        if (bonusLabel != null) bonusLabel.Text = getPickerText();
    }

    protected void createBonusButton(int index)
    {
        bonusSymbols[index].Active = true;
        var button = ButtonOf(bonusSymbols[index])!;
        button.Interactable = true;
        button.Clicked = () => abstractSlotMachinePresenter.selectBonus(index);
    }

    public virtual void setBonus(int selected, long[] values)
    {
        var type = abstractSlotMachinePresenter.getPickerType();
        SlotsAnimations.bonuspickerResult(selected, () => SlotsAnimations.bonuspickerExit(abstractSlotMachinePresenter.exitBonusMode, type),
            type);
        if (bonusLabel != null) bonusLabel.Text = getPickerText();
        for (var i = 0; i < abstractSlotMachinePresenter.getPickerLength(); i++)
            if (bonusSymbols[i].Find("coin/bonus/text")?.Get<Label>() is { } text)
                text.Text = CoinsExtensions.MoneyToString(values[i]);
        ButtonOf(bonusSymbols[selected])!.Clicked = null;
    }

    protected void SetBonusLabelActive(bool on)
    {
        if (bonusLabel != null) bonusLabel.Node.Active = on;
    }
    protected virtual string getPickerText() => Text("LB_SLOTS_PICK_ONE");

    public virtual void ModeBonuspickerEnter()
    {
        SetBonusLabelActive(true);
        abstractSlotMachinePresenter.View!.StartTransitionAnimations(ImageTransition.TransitionImages.Bonus);
    }

    public virtual void ModeBonusPickerResult(int index) { }

    public virtual void ModeBonusPickerExit()
    {
        SetBonusLabelActive(false);
        var machine = abstractSlotMachinePresenter;
        if (machine.FreeSpin is { InFreeSpin: true }) machine.View!.StartTransitionAnimations(ImageTransition.TransitionImages.FreeSpin);
        else machine.View!.StopTransitionAnimations();
    }
}
