using Orb.Common.SoundEngine;
using Orb.Common.Util.support;

namespace Orb.Bingo.Casino.Slots;

// What symbols do. Each may have children that stand in for its picture for a while; it does without those that are missing.
public static partial class SlotsAnimations
{
    const string Activate = "symbolActivate";

    public static void CheckAndSetVisible(Node child, bool visible, Action? action)
    {
        action?.Invoke();
        child.Active = visible;
    }

    /// <summary>Shows a child in place of the symbol's own picture, or the picture again.</summary>
    static void Show(Node symbol, string child, bool visible)
    {
        if (symbol.Find(child) is { } found) CheckAndSetVisible(found, visible, () => symbol.Get<Picture>()!.Enabled = !visible);
    }

    public static void symbolActivate(Node symbol)
    {
        Show(symbol, "animation_activate", true);
        TweenMax.delayedCall(1, () =>
        {
            if (!symbol.Exists()) return;
            Show(symbol, "animation_activate", false);
            Show(symbol, "animation_activateIdle", true);
        }).Id(Activate);
    }

    static bool EndActivation(Node symbol)
    {
        Tween.Kill(Activate, complete: true);
        var idle = symbol.Find("animation_activateIdle") is { Active: true };
        Show(symbol, "animation_activateIdle", false);
        return idle;
    }

    public static Tween symbolDeactivate(Node symbol, Action? completed)
    {
        if (EndActivation(symbol)) Show(symbol, "animation_deactivate", true);
        return After(symbol, .5, () => Show(symbol, "animation_deactivate", false), completed);
    }

    public static Tween symbolEnterMode(Node symbol, Action? completed)
    {
        EndActivation(symbol);
        Show(symbol, "animation_win", true);
        return After(symbol, 2, () => Show(symbol, "animation_win", false), completed);
    }

    public static Tween symbolWin(Node symbol, Action? completed)
    {
        TweenMax.delayedCallSound(.01, () => SoundManager.PlayGroupSound(AudioGroup.SfxSlotSymbol, CasinoConfig.SF_SPIN_SYMBOL, .4f, 1, 1));
        var view = slotMachine!.View!;
        var sparkle = symbol.Find("winline_sparkle") ?? view.GetSparkle();
        sparkle.SetParent(symbol);
        sparkle.Dock(.5f, .5f);
        Show(symbol, "animation_win", true);
        sparkle.Active = true;
        sparkle.Get<Particles>()?.Play(1.2);
        return After(symbol, 2, () =>
        {
            sparkle.Active = false;
            view.ReturnSparkle(sparkle);
            Show(symbol, "animation_win", false);
        }, completed);
    }

    public static Tween symbolTransform(Node symbol, Action? completed)
    {
        Show(symbol, "animation_transform", true);
        return After(symbol, 0, () => Show(symbol, "animation_transform", false), completed);
    }

    static Tween After(Node symbol, double seconds, Action hide, Action? completed) => Tween.Call(seconds, () =>
    {
        if (symbol.Exists()) hide();
        completed?.Invoke();
    });
}
