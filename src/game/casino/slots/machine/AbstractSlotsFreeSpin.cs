using Orb.Common.Util;
using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Free spins, to which three of their symbols lead.</summary>
public abstract class AbstractSlotsFreeSpin : Presenter<AbstractSlotsFreeSpinView>
{
    protected AbstractSlotsFreeSpin(AbstractSlotMachine machine, Node parent) => view = CreateViewFromResources(machine, parent);

    protected abstract AbstractSlotsFreeSpinView CreateViewFromResources(AbstractSlotMachine machine, Node parent);
    public bool InFreeSpin => view!.InFreeSpin;
    public void ModeFreespinsEnter() => view!.ModeFreespinsEnter();
    public void ModeFreespinsExit() => view!.ModeFreespinsExit();
}

public abstract class AbstractSlotsFreeSpinView : RectTransformPanel
{
    const string AMOUNT = "<amount>";

    public Node? freeSpinAnimation;
    public Label? freeSpinLabel;
    protected AbstractSlotMachine presenter = null!;

    public bool InFreeSpin { get; protected set; }

    public virtual void InitView(AbstractSlotMachine machine) => presenter = machine;

    public virtual void setFreeMode(bool on, int freeSpins)
    {
        if (!on)
        {
            SlotsAnimations.freespinsExit(() => presenter.setFreeMode(false));
            return;
        }
        presenter.View!.StartTransitionAnimations(ImageTransition.TransitionImages.FreeSpin);
        SlotsAnimations.freespinsEnter(() => presenter.setFreeMode(true));
        setFreeSpins(freeSpins);
    }

    public void setFreeSpins(int count) => SetText(freeSpinLabel, Text("LB_FREE_SPINS_LEFT").Replace(AMOUNT, $"{count}"));
    protected static void SetText(Label? text, string message)
    {
        if (text != null) text.Text = message;
    }

    public virtual void ModeFreespinsEnter() => presenter.View!.StartTransitionAnimations(ImageTransition.TransitionImages.FreeSpin);
    public virtual void ModeFreespinsExit() => presenter.View!.StopTransitionAnimations();
}
