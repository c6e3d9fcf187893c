using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.BuyCards;

/// <summary>Buys what the player presses in the buy line.</summary>
public interface IBuyCardsManagerWeb : IBuyCardsManager;

public class BuyCardsManagerWeb(ISignalSubscriber signals) : BuyCardsManager(signals), IBuyCardsManagerWeb
{
    public override void BuyCards(int count)
    {
        if (count == -1)
        {
            Tracker.ButtonPressed(TrackingButton.BUTTON_BUYALL);
            Tracker.ButtonPressedBingo(TrackingButton.INGAME_BUTTON_BUYALL);
        }
        else
        {
            if (TrackingButton.RandomButtons.TryGetValue(count, out var button)) Tracker.ButtonPressed(button);
            var any = TrackingButton.INGAME_BUTTON_RANDOMX;
            Tracker.ButtonPressedBingoImpl(any.Name + count, any.Category, any.FirstTimeFlagId, Features.GameScreen.TrackerPhaseName, -1);
        }
        base.BuyCards(count);
    }
}
