using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Common.Util.support;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino.Slots;

public sealed class DuziViZovuverFreeSpin(AbstractSlotMachine machine, Node parent) : AbstractSlotsFreeSpin(machine, parent)
{
    protected override AbstractSlotsFreeSpinView CreateViewFromResources(AbstractSlotMachine machine, Node parent)
    {
        var made = Features.Service<DuziViZovuverFactory>().CreateFreeSpin(parent);
        made.InitView(machine);
        return made;
    }
}

/// <summary>Two dice say how many free spins there are; how many are left stands below the reels.</summary>
public sealed class DuziViZovuverFreeSpinView : AbstractSlotsFreeSpinView
{
    public Label multiplierTitleText = null!;
    public Node freespinsTitle = null!, multiplierTitle = null!;
    public Die[] freeSpinDices = [];

    [ViewTemplate("SlotsDuziViZovuver/FreeSpinFeature")]
    static Node Build()
    {
        var node = new Node("DiceFreeSpins").Stretch();
        var view = node.Add<DuziViZovuverFreeSpinView>();
        var window = SlotTheme.Window;
        view.freeSpinAnimation = Kit.Group(node, "Announcement").At(window.Left, window.Top, window.Width, window.Height);
        Kit.Piece(view.freeSpinAnimation, "Felt", static (c, r) => c.Round(r, 17, Hue.Hex(0x8E1A3C), Hue.Hex(0xE2463A)), 0,
            "free spins felt").HitTarget = true;
        Kit.Text(view.freeSpinAnimation, "", Fonts.Display.At(56),
                new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Sea950, EdgeWidth: 5), name: "Title")
            .At(0, 60, window.Width, 76)
            .Localize("LB_SLOTS_FREE_SPINS");
        view.freeSpinDices =
        [
            .. Enumerable.Range(0, 2).Select(i =>
            {
                var die = Die.Build(190);
                die.Node.SetParent(Kit.Group(view.freeSpinAnimation, $"Place{i}").At(window.Width / 2 - 220 + i * 250, 210, 190, 190));
                die.Node.Active = false;
                return die;
            })
        ];
        view.freespinsTitle = Title(node, "FreeSpins", 232, out view.freeSpinLabel);
        view.multiplierTitle = Title(node, "Multiplier", 716, out view.multiplierTitleText!);
        return node;
    }

    /// <summary>A sign on the cabinet's upper edge.</summary>
    internal static Node Title(Node parent, string name, float x, out Label? text)
    {
        var sign = Kit.Sign(parent, name, 20, bolts: false).At(x - 150, 82, 300, 42);
        text = Kit.Text(sign, "", Fonts.Heading, Hue.SunLight);
        text.Inside(14, 0, 14);
        return sign;
    }

    public override void InitView(AbstractSlotMachine machine)
    {
        base.InitView(machine);
        freeSpinAnimation!.Active = freespinsTitle.Active = multiplierTitle.Active = false;
    }

    public void showFreeSpinsMultiplier(string title)
    {
        multiplierTitle.Active = true;
        multiplierTitleText.Text = title;
    }

    public override void setFreeMode(bool on, int freeSpins)
    {
        base.setFreeMode(on, freeSpins);
        if (!on) return;
        var (a, b) = Split(freeSpins, Random.Shared.NextDouble());
        freeSpinDices[0].Show(a, true);
        freeSpinDices[1].Show(b, true);
    }

    /// <summary>Two faces that make up a number, as far as two dice can.</summary>
    public static (int, int) Split(int count, double chance)
    {
        if (count > 11) return (6, 6);
        if (count <= 2) return (1, 1);
        var first = Math.Max((int)(chance * Math.Min(count - 1, 5)) + 1, count - 5);
        return (first, Math.Min(count - first, 5));
    }

    public override void ModeFreespinsEnter()
    {
        InFreeSpin = true;
        freeSpinAnimation!.Active = true;
        TweenMax.delayedCall(5, () =>
        {
            if (!Destroyed && InFreeSpin) freespinsTitle.Active = true;
        });
        TweenMax.delayedCall(6.5, () =>
        {
            if (!Destroyed) freeSpinAnimation.Active = false;
        });
        SlotsAnimations.Fade(AudioGroup.MusicSlotMainNormal, 0, 4);
        SlotsAnimations.Fade(AudioGroup.MusicSlotMainFreeSpins, 1, 4);
        SlotsAnimations.PlayLater(0, AudioGroup.MusicSlotMainFreeSpins, "mus_orbalt_slots_free_spin_BGM", .6f, 999);
        SlotsAnimations.PlayLater(0, AudioGroup.SfxSlotMain, "sfx_duzi_vi_zovuver_bonus_dice_spin", .6f);
        SlotsAnimations.PlayLater(3.5, AudioGroup.SfxSlotMain, "sfx_duzi_vi_zovuver_bonus_dice_win", .6f);
        base.ModeFreespinsEnter();
    }

    public override void ModeFreespinsExit()
    {
        InFreeSpin = false;
        SlotsAnimations.Fade(AudioGroup.MusicSlotMainFreeSpins, 0, 4, stop: true);
        SlotsAnimations.Fade(AudioGroup.MusicSlotMainNormal, 1, 4, 2);
        freeSpinAnimation!.Active = freespinsTitle.Active = multiplierTitle.Active = false;
        foreach (var die in freeSpinDices) die.Node.Active = false;
        base.ModeFreespinsExit();
    }

    [ViewSample("SlotsDuziViZovuver/FreeSpinFeature")]
    static void Sample(Node node)
    {
        var view = node.Get<DuziViZovuverFreeSpinView>()!;
        view.setFreeSpins(10);
        view.showFreeSpinsMultiplier("3x");
        view.freeSpinDices[0].Show(6, false);
        view.freeSpinDices[1].Show(4, false);
    }
}
