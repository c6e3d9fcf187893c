using Orb.Common.SoundEngine;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Common.Gift;

/// <summary>The coins of a gift fly to where the player sees his own.</summary>
static class GiftCoins
{
    const int Count = 8;

    public static void Fly(Node from)
    {
        // A window that was given up has nothing to show.
        if (!from.ActiveInTree || !Lively.On || World.Current.Root.Find("Toasts") is not { } above) return;
        var to = GameScreen.IsVisible ? GameScreen.CoinsFlightPoint : Header.FlyTargetsComponent?.CoinsFlightTarget ?? default;
        if (to == default || Pictures.Get("icons/coin") is not { } coin) return;
        var sky = Kit.Group(above, "Coins");
        var left = Count;
        Kit.Flight(sky).Send(coin, from.ToWorld(from.Rect.Center), to, Count, () =>
        {
            if (--left == 0) Delay.Call(0, sky.Destroy);
        });
        Sounds.PlayGroupSound(AudioGroup.SfxMain, "ui/coin_burst");
    }
}
