/*
 * Announces the free spins with a large title, shows the counter and changes the music for as long
 * as they last. The presenter only creates the view through the factory and initialises it. The
 * view starts hidden, ModeFreespinsEnter switches it on and ModeFreespinsExit hides it again, each
 * setting InFreeSpin before it calls its base method.
 */
using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Common.Util.support;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino.Slots;

public sealed class ZuvoDudeFreeSpin(AbstractSlotMachine machine, Node parent) : AbstractSlotsFreeSpin(machine, parent)
{
    protected override AbstractSlotsFreeSpinView CreateViewFromResources(AbstractSlotMachine machine, Node parent)
    {
        var made = Features.Service<ZuvoDudeFactory>().CreateFreeSpin(parent);
        made.InitView(machine);
        return made;
    }
}

public sealed class ZuvoDudeFreeSpinView : AbstractSlotsFreeSpinView
{
    /// <summary>
    /// The title is shown only for the announcement; the container with the counter takes over and
    /// stays until the exit.
    /// </summary>
    public Node freespinsTitle = null!, freeSpinsLabelContainer = null!;
    public float titleAnimationDuration = 1.23f;

    [ViewTemplate("SlotsZuvoDude/FreeSpinFeature")]
    static Node Build()
    {
        var node = new Node("EggFreeSpins").Stretch();
        var view = node.Add<ZuvoDudeFreeSpinView>();
        var window = SlotTheme.Window;
        view.freespinsTitle = Kit.Group(node, "Announcement").At(window.Left, window.MidY - 50, window.Width, 100);
        Kit.Text(view.freespinsTitle, "", Fonts.Display.At(68),
            new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x7A1220), EdgeWidth: 5, Drop: 5, DropColor: Hue.Sea950),
            name: "Title").Localize("LB_SLOTS_FREE_SPINS");
        // The shared title builder also hands back the label for the count, which goes into the
        // field of the base class.
        view.freeSpinsLabelContainer = DuziViZovuverFreeSpinView.Title(node, "FreeSpins", 474, out view.freeSpinLabel);
        return node;
    }

    public override void InitView(AbstractSlotMachine machine)
    {
        base.InitView(machine);
        // The parts are switched off one by one as well as the root, so that switching on the root
        // alone doesn't reveal the counter.
        Node.Active = freespinsTitle.Active = freeSpinsLabelContainer.Active = false;
    }

    public override void ModeFreespinsEnter()
    {
        Node.Active = freespinsTitle.Active = true;
        // Grows from a fifth of its size. With the default 1.23 seconds the counter appears when
        // the growth ends, and the title disappears at 2.03 seconds.
        freespinsTitle.ScaleTo(1, titleAnimationDuration).From(new(.2f)).Ease(Ease.OutElastic);
        TweenMax.delayedCall(titleAnimationDuration, () =>
        {
            // The delayed calls can outlive the view, so both check that it still exists before
            // they touch a node.
            if (!Destroyed) freeSpinsLabelContainer.Active = true;
        });
        // It may not hide the reels for which it calls.
        TweenMax.delayedCall(titleAnimationDuration + .8, () =>
        {
            if (!Destroyed) freespinsTitle.Active = false;
        });
        // The main music is only faded, not stopped, and the exit fades it up again. The free spin
        // music is stopped there, since it is started anew at each entry.
        SlotsAnimations.Fade(AudioGroup.MusicSlotMain, 0, 4);
        SlotsAnimations.Fade(AudioGroup.MusicSlotMainFreeSpins, 1, 4);
        SlotsAnimations.Play(AudioGroup.MusicSlotMainFreeSpins, "mus_zuvodude_bg_freespins_lp", .6f, 999, 1);
        InFreeSpin = true;
        base.ModeFreespinsEnter();
    }

    public override void ModeFreespinsExit()
    {
        Node.Active = freespinsTitle.Active = freeSpinsLabelContainer.Active = false;
        SlotsAnimations.Fade(AudioGroup.MusicSlotMainFreeSpins, 0, 4, stop: true);
        SlotsAnimations.Fade(AudioGroup.MusicSlotMain, 1, 4, 2);
        InFreeSpin = false;
        base.ModeFreespinsExit();
    }

    [ViewSample("SlotsZuvoDude/FreeSpinFeature")]
    static void Sample(Node node) => node.Get<ZuvoDudeFreeSpinView>()!.setFreeSpins(10);
}
