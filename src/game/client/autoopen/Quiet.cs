using Orb.Bingo.Campaigns.Overlay;
using Orb.Bingo.Toast;
using Orb.Common.Promotions;

namespace Orb.Bingo.AutoOpen;

/// <summary>Keeps away what comes up by itself, as long as anybody wants it so.</summary>
public sealed class Quiet(IToastManager toasts, ICampaignsOverlayManager campaigns, IPromotionsManager promotions)
{
    readonly HashSet<object> keepers = [];

    public void Keep(object keeper, bool quiet)
    {
        if (!(quiet ? keepers.Add(keeper) : keepers.Remove(keeper)) || keepers.Count > (quiet ? 1 : 0)) return;
        if (quiet) toasts.DisableToasters();
        else toasts.EnableToasters();
        campaigns.EnableDisableCampaignsWindow(!quiet);
        promotions.CanShowOverlay = !quiet;
    }
}
